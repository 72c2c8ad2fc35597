#pragma once

#include <span>

#include "expressions/language/expression_tree.h"

// The functions that every formula knows, by family.
std::span<const ExpressionFunction> DateFunctions();
std::span<const ExpressionFunction> MathFunctions();
std::span<const ExpressionFunction> ListFunctions();
std::span<const ExpressionFunction> TextFunctions();
