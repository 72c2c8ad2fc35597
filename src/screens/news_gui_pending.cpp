// What is declared and not built yet.
// clang-format off
#include "screens/news_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

auto NewsItemData::ReadAll(const std::string& document) -> std::vector<NewsItemData> { PENDING("NewsItemData::ReadAll"); return {}; }
auto NewsItemGUI::Draw(const NewsItemData& data) -> void { PENDING("NewsItemGUI::Draw"); }
auto NewsGUI::Hide() -> void { PENDING("NewsGUI::Hide"); }
