#pragma once

#include <algorithm>

// How far a world object has come in its life. That goes one way, so a step that comes late or twice changes
// nothing; only what is replaced by something else begins anew, and the player, who gets up again.
//
//     Lifeless → Alive → Dying → GivingWay → Removed, or anew
class LifeStage {
public:
    // It has hit points. What never had any can't die of having none.
    void ComeAlive() { Reach(Stage::Alive); }
    // It lies down, and its animator plays that.
    void Die() { Reach(Stage::Dying); }
    // It is dead, and what it turns into will stand here once its old look has gone: a tree falls.
    void GiveWay() { Reach(Stage::GivingWay); }
    // It leaves the world, from which nobody returns.
    void Leave() { Reach(Stage::Removed); }
    void BeginAnew() {
        if (!is_removed()) _stage = Stage::Lifeless;
    }

    bool is_alive() const { return _stage == Stage::Alive; }
    bool is_dying() const { return _stage == Stage::Dying; }
    bool is_giving_way() const { return _stage == Stage::GivingWay; }
    bool is_removed() const { return _stage == Stage::Removed; }
    // From its death on.
    bool is_over() const { return _stage >= Stage::Dying; }

private:
    enum class Stage : int { Lifeless, Alive, Dying, GivingWay, Removed };

    void Reach(Stage next) { _stage = std::max(_stage, next); }

    Stage _stage = Stage::Lifeless;
};
