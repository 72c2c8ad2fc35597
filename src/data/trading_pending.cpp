// What is declared and not built yet.
// clang-format off
#include "data/trading.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

// Gives members of Trading bodies that price nothing and move no goods. Each method hands its own
// qualified name to PENDING, and those with a result then return a value-initialised one. The
// constructor reads nothing from the object and leaves the members as their defaults make them.
// The signatures are the same as in trading.cpp, so one program can't link both definitions.
Trading::Trading(Ref<WorldGameObject> wgo) {}
auto Trading::player_money() const -> float { PENDING("Trading::player_money"); return {}; }
auto Trading::set_player_money(float value) -> void { PENDING("Trading::set_player_money"); }
// The empty braces give the enumerator whose value is 0, so the result depends on how
// ItemFilterResult is declared.
auto Trading::SellableItemsFilter(const ItemPtr& item) const -> ItemFilterResult { PENDING("Trading::SellableItemsFilter"); return {}; }
auto Trading::BuyableItemsFilter(const ItemPtr& item) const -> ItemFilterResult { PENDING("Trading::BuyableItemsFilter"); return {}; }
auto Trading::FilterItem(const ItemPtr& item) const -> ItemFilterResult { PENDING("Trading::FilterItem"); return {}; }
auto Trading::IsUsableItem(const ItemPtr& item) const -> bool { PENDING("Trading::IsUsableItem"); return {}; }
// The default argument stands in the header alone, as repeating it here would not compile.
auto Trading::GetSingleItemCostInTraderInventory(const ItemPtr& item, int count_modificator ) const -> float { PENDING("Trading::GetSingleItemCostInTraderInventory"); return {}; }
auto Trading::GetSingleItemCostInTraderInventory(const std::string& item_id, int count_modificator ) const -> float { PENDING("Trading::GetSingleItemCostInTraderInventory"); return {}; }
auto Trading::GetSingleItemCostInPlayerInventory(const ItemPtr& item, int count_modificator ) const -> float { PENDING("Trading::GetSingleItemCostInPlayerInventory"); return {}; }
auto Trading::GetSingleItemCostInPlayerInventory(const std::string& item_id, int count_modificator ) const -> float { PENDING("Trading::GetSingleItemCostInPlayerInventory"); return {}; }
auto Trading::SumCostsInTraderInventory(const std::string& item_id, int first, int last) const -> float { PENDING("Trading::SumCostsInTraderInventory"); return {}; }
auto Trading::SumCostsInPlayerInventory(const std::string& item_id, int first, int last) const -> float { PENDING("Trading::SumCostsInPlayerInventory"); return {}; }
auto Trading::GetTotalBalance() const -> float { PENDING("Trading::GetTotalBalance"); return {}; }
// The braces give false, which a caller must read as a refusal.
auto Trading::CanAcceptOffer() const -> bool { PENDING("Trading::CanAcceptOffer"); return {}; }
auto Trading::DoAcceptOffer(bool need_check ) -> void { PENDING("Trading::DoAcceptOffer"); }
// A static member, though the keyword may stand only in the class.
auto Trading::DrawMoneyOnLabel(Ref<engine::Label> label, float price, bool print_zero ) -> void { PENDING("Trading::DrawMoneyOnLabel"); }
