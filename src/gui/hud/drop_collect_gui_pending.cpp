// What is declared and not built yet.
// clang-format off
#include "gui/hud/drop_collect_gui.h"

#include <stdexcept>

#include "engine/core/log.h"
#include "gui/widgets.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// These bodies of DropCollectItem and DropCollectGUI hold a single call each, PENDING with the
// name of the method. They read no argument and change neither the list nor a line, so here `_me`
// is not set by Start(). Each string repeats class and method and has to follow a renaming.
auto DropCollectItem::Draw(const Item& i) -> void { PENDING("DropCollectItem::Draw"); }
auto DropCollectItem::AddMoreItems(int amount) -> void { PENDING("DropCollectItem::AddMoreItems"); }
auto DropCollectItem::Redraw() -> void { PENDING("DropCollectItem::Redraw"); }
auto DropCollectItem::Update() -> void { PENDING("DropCollectItem::Update"); }
auto DropCollectGUI::OnDropCollected(const ItemPtr& item) -> void { PENDING("DropCollectGUI::OnDropCollected"); }
auto DropCollectGUI::OnMoneyCollected(float money) -> void { PENDING("DropCollectGUI::OnMoneyCollected"); }
auto DropCollectGUI::Despawn(DropCollectItem& i) -> void { PENDING("DropCollectGUI::Despawn"); }
auto DropCollectGUI::RemoveAll() -> void { PENDING("DropCollectGUI::RemoveAll"); }
auto DropCollectGUI::Start() -> void { PENDING("DropCollectGUI::Start"); }
