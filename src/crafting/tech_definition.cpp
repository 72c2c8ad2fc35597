/*
 * Links technologies into a tree and answers what state each is in and what it unlocks. LinkTechs
 * turns the parent ids into pointers both ways and fills the unlock lists; the state checks then
 * walk up through those parents. Links and unlock lists are mutable caches, which is why const
 * methods can fill them.
 */
#include "crafting/tech_definition.h"

#include <algorithm>

#include "data/definitions/game_balance.h"
#include "foundation/lists.h"
#include "game/main_game.h"
#include "game/saves/game_save.h"

void TechDefinition::LinkTechs() {
    for (const Def<TechDefinition>& tech : GameBalance::me()->techs_data) {
        // The mark is set before the work, so calling this again skips techs that are already
        // linked.
        if (std::exchange(tech->_initialized, true)) continue;
        tech->InitParentsAndChildren();
        tech->GetUnlocksList();
    }
}

void TechDefinition::InitParentsAndChildren() const {
    for (const std::string& parent_id : _parents) {
        if (parent_id.empty()) continue;
        const auto parent = GameBalance::me()->GetData<TechDefinition>(parent_id);
        // The check for descent includes the tech itself, so naming itself as its parent is
        // refused too. Keeping loops out matters because DescendsFrom and IsHidden climb the
        // parents recursively and would not end in one.
        if (!parent) {
            LogError("no tech definition with id: ", parent_id);
        } else if (parent->DescendsFrom(*this)) {
            LogError("tech ", id, " would be its own ancestor by the parent ", parent_id);
        } else {
            parent->AddChild(*this);
            AddParent(*parent);
        }
    }
}

bool TechDefinition::DescendsFrom(const TechDefinition& tech) const {
    return this == &tech || std::ranges::any_of(parents, [&](const TechDefinition* parent) {
               return parent->DescendsFrom(tech);
           });
}

void TechDefinition::AddParent(const TechDefinition& tech) const {
    if (!Contains(parents, &tech)) parents.push_back(&tech);
}

void TechDefinition::AddChild(const TechDefinition& tech) const {
    if (!Contains(children, &tech)) children.push_back(&tech);
}

bool TechDefinition::IsHidden() const {
    // Being revealed lifts only this tech's own hidden flag; a hidden ancestor still hides it.
    if (hidden && !Contains(MainGame::me->save->revealed_techs, id)) return true;
    return std::ranges::any_of(parents, &TechDefinition::IsHidden);
}

TechDefinition::TechState TechDefinition::GetState() const {
    // Hidden is tested first, so even an unlocked tech reports Hidden while an ancestor is.
    if (IsHidden()) return TechState::Hidden;
    const GameSave& save = *MainGame::me->save;
    if (Contains(save.unlocked_techs, id)) return TechState::Purchased;
    return save.CanBuyTech(id) ? TechState::AvailableForPurchase : TechState::Unavailable;
}

const std::vector<Shared<TechUnlock>>& TechDefinition::GetUnlocksList() const {
    // Built on first use and kept. A tech without unlocks finds the list empty and runs through
    // its empty id lists again, with the same outcome.
    if (!_unlocks_list.empty()) return _unlocks_list;
    using enum TechUnlock::TechUnlockType;
    const auto add = [&](const auto& ids, TechUnlock::TechUnlockType type) {
        for (const std::string& unlocked : ids)
            _unlocks_list.push_back(Shared<TechUnlock>::Make(unlocked, type));
    };
    add(crafts, Craft);
    add(works, Work);
    add(phrases, Phrase);
    add(perks, Perk);
    return _unlocks_list;
}

std::vector<Shared<TechUnlock>> TechDefinition::GetVisibleUnlocksList() const {
    std::vector<Shared<TechUnlock>> shown;
    for (const Shared<TechUnlock>& unlock : GetUnlocksList()) {
        if (!unlock->visible) continue;
        // Tested before adding, so exactly three visible unlocks pass without an error; a fourth
        // is logged and ends the list. Invisible ones do not count.
        if (shown.size() == MAX_VISIBLE_UNLOCKS) {
            LogError("Can't draw more than ", MAX_VISIBLE_UNLOCKS,
                     " tech unlocks (MAX_VISIBLE_UNLOCKS const), tech_id = ", id);
            break;
        }
        shown.push_back(unlock);
    }
    return shown;
}

void TechDefinition::ApplyTech() const {
    for (const Shared<TechUnlock>& unlock : GetUnlocksList()) {
        if (unlock->type != TechUnlock::TechUnlockType::Perk || unlock->id.empty()) continue;
        MainGame::me->save->UnlockPerk(unlock->id);
    }
}

void TechDefinition::ResetLanguageCache() const {
    // Goes over the stored list directly, so that a reset does not build one.
    for (const Shared<TechUnlock>& unlock : _unlocks_list) unlock->ResetLanguageCache();
}
