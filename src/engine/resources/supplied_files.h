#pragma once

#include <string>

namespace engine {

// Until the game ends, this text is the file at that path below content, whether there is such a file or not.
// What has been loaded stays as it is.
void SupplyFile(const std::string& path, std::string text);

}  // namespace engine
