// What is declared and not built yet.
// clang-format off
#include "data/vendor.h"

#include <stdexcept>

#include "engine/core/log.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

Vendor::Vendor(Shared<MultiInventory> vendor_inventories, Def<VendorDefinition> vendor_definition, ItemPtr data) {}
auto Vendor::cur_money() const -> float { PENDING("Vendor::cur_money"); return {}; }
// TradeWithBank calls this after each unit it buys and checks cur_money before the next one. It
// relies on the new amount showing at once, or the same money would be spent twice.
auto Vendor::set_cur_money(float value) -> void { PENDING("Vendor::set_cur_money"); }
// The economy code counts tiers from 1: LevelUpCost takes the entry at cur_tier() - 1. The tier is
// also part of the name under which the level-up bar is stored.
auto Vendor::cur_tier() const -> int { PENDING("Vendor::cur_tier"); return {}; }
// TryLevelUpVendor raises the tier by one through this and reads it back for its event. A new tier
// also means another bar parameter, so progress is measured afresh.
auto Vendor::set_cur_tier(int value) -> void { PENDING("Vendor::set_cur_tier"); }
auto Vendor::CanTradeItemType(const std::vector<std::string>& item_types) const -> bool { PENDING("Vendor::CanTradeItemType"); return {}; }
auto Vendor::CanTradeItem(const Def<ItemDefinition>& item_def) const -> bool { PENDING("Vendor::CanTradeItem"); return {}; }
auto Vendor::CanSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const -> bool { PENDING("Vendor::CanSellItem"); return {}; }
auto Vendor::CanSellItem(const ItemPtr& item, bool check_tier) const -> bool { PENDING("Vendor::CanSellItem"); return {}; }
auto Vendor::CanBuyItem(const Def<ItemDefinition>& item_def, bool check_tier) const -> bool { PENDING("Vendor::CanBuyItem"); return {}; }
auto Vendor::CanBuyItem(const ItemPtr& item, bool check_tier) const -> bool { PENDING("Vendor::CanBuyItem"); return {}; }
auto Vendor::CanBuyOrSellItem(const Def<ItemDefinition>& item_def, bool check_tier) const -> bool { PENDING("Vendor::CanBuyOrSellItem"); return {}; }
// This count is a divisor in the bank trade. CalcPurchaseAtTheEndOfDay skips its tolerance check
// unless it is above 0, and DailyQuantity trades nothing when it is 0.
auto Vendor::GetModifiedBaseCount(const Def<ItemDefinition>& item_def) const -> int { PENDING("Vendor::GetModifiedBaseCount"); return {}; }
// The result is compared directly with base counts and multiplied by unit prices, so callers treat
// it as a number of units.
auto Vendor::GetItemsCount(const std::string& item_id) const -> int { PENDING("Vendor::GetItemsCount"); return {}; }
// DailyQuantity reads the result against the item's base_price: lower means sell, higher means
// buy, and a difference under 0.01 moves a single unit.
auto Vendor::GetSingleItemPrice(const Def<ItemDefinition>& item_def, int items_count ) const -> float { PENDING("Vendor::GetSingleItemPrice"); return {}; }
auto Vendor::GetSingleItemPrice(const ItemPtr& item, int items_count ) const -> float { PENDING("Vendor::GetSingleItemPrice"); return {}; }
auto Vendor::FillVendorInventory() -> void { PENDING("Vendor::FillVendorInventory"); }
auto Vendor::FillDrawingMultiInventory() -> void { PENDING("Vendor::FillDrawingMultiInventory"); }
auto Vendor::OnEndOfDay() -> void { PENDING("Vendor::OnEndOfDay"); }
auto Vendor::TradeWithBank() -> void { PENDING("Vendor::TradeWithBank"); }
auto Vendor::CalcPurchaseAtTheEndOfDay(const Def<ItemDefinition>& item_def) const -> int { PENDING("Vendor::CalcPurchaseAtTheEndOfDay"); return {}; }
auto Vendor::TryLevelUpVendor() -> bool { PENDING("Vendor::TryLevelUpVendor"); return {}; }
auto Vendor::GetTotalGoods() const -> float { PENDING("Vendor::GetTotalGoods"); return {}; }
auto Vendor::GetTotalGoodsOnNextTier() const -> float { PENDING("Vendor::GetTotalGoodsOnNextTier"); return {}; }
auto Vendor::GetLevelUpBar() -> float { PENDING("Vendor::GetLevelUpBar"); return {}; }
auto Vendor::CalculateLevelUpBar() -> void { PENDING("Vendor::CalculateLevelUpBar"); }
auto Vendor::GetVendorLevelupProgress() -> float { PENDING("Vendor::GetVendorLevelupProgress"); return {}; }
auto Vendor::GetMoneyNeededForVendorLevelUp() const -> float { PENDING("Vendor::GetMoneyNeededForVendorLevelUp"); return {}; }
auto Vendor::Trades(const Def<ItemDefinition>& item_def, bool check_tier, const Exclusions& exclusions) const -> bool { PENDING("Vendor::Trades"); return {}; }
// The tier is a parameter because the level-up sums ask about the tier after the current one.
auto Vendor::BaseCountAt(const ItemDefinition& item_def, int tier) const -> int { PENDING("Vendor::BaseCountAt"); return {}; }
// Callers go through the result once and trade or add up each entry, so a kind listed twice would
// be traded and counted twice.
auto Vendor::TradedAt(int tier, bool check_tier ) const -> Kinds { PENDING("Vendor::TradedAt"); return {}; }
auto Vendor::LevelUpCost() const -> float { PENDING("Vendor::LevelUpCost"); return {}; }
auto RoundToHundredths(float money) -> float { PENDING("RoundToHundredths"); return {}; }
