#pragma once

#include <string>

#include "engine/core/fields.h"

// Reads a record from JSON. What its ids name may come later.
void ReadRecord(const std::string& json, void* record, const engine::RecordType& type);
