#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "crafting/tech_unlock.h"
#include "data/definitions/balance_base_object.h"
#include "data/definitions/id.h"
#include "data/game_res.h"

// A technology that the player can buy with tech points, and what it unlocks. An id with "@" before it is
// unlocked without a word.
class TechDefinition : public BalanceBaseObject {
public:
    static constexpr int MAX_VISIBLE_UNLOCKS = 3;
    // The ids of the tech points.
    static constexpr std::array<std::string_view, 4> TECH_POINTS{"r", "g", "b", "v"};
    static constexpr bool IsTechPoint(std::string_view id) {
        for (const std::string_view point : TECH_POINTS) {
            if (point == id) return true;
        }
        return false;
    }

    enum class TechState : int { Purchased, Unavailable, AvailableForPurchase, Hidden };
    // Links within the tree. They belong to the definitions store, and live as long as it does.
    using Techs = std::vector<const TechDefinition*>;

    int branch_type = 0;
    GameRes price;
    std::vector<Id<Named::Recipe>> crafts;
    std::vector<Id<Named::Work>> works;
    std::vector<std::string> phrases;
    std::vector<Id<Named::Perk>> perks;
    std::vector<Id<Named::Tech>> _parents;
    int x = 0;  // its place in the tree
    float y = 0;
    Id<Named::Picture> icon;
    bool hidden = false;

    // ---- The tree ----

    mutable Techs parents;
    mutable Techs children;

    // Links all techs of the store; those that are linked stay as they are.
    static void LinkTechs();
    // A parent that is missing, or that descends from this tech, is logged and left out.
    void InitParentsAndChildren() const;
    void AddParent(const TechDefinition& tech) const;
    void AddChild(const TechDefinition& tech) const;
    // In the game that is being played. It is hidden as long as an ancestor is.
    TechState GetState() const;

    // ---- What it gives ----

    // Crafts, works, phrases and perks, in this order.
    const std::vector<Shared<TechUnlock>>& GetUnlocksList() const;
    // Those that its cell shows.
    std::vector<Shared<TechUnlock>> GetVisibleUnlocksList() const;
    // Gives its perks; the save has noted all else.
    void ApplyTech() const;
    void ResetLanguageCache() const;

private:
    bool IsHidden() const;
    bool DescendsFrom(const TechDefinition& tech) const;

    mutable std::vector<Shared<TechUnlock>> _unlocks_list;
    mutable bool _initialized = false;

    FIELDS(TechDefinition, branch_type, price, crafts, works, phrases, perks, _parents, x, y, icon, hidden)
};
ENUM(TechDefinition::TechState, Purchased, Unavailable, AvailableForPurchase, Hidden);
