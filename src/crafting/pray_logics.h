#pragma once

#include <string>
#include <vector>

#include "foundation/text/engine_words.h"

namespace engine {
class SceneObject;
}

class CraftDefinition;
class WorldGameObject;

// What comes of a sermon: who listens and where, whether it succeeds, and what the people leave. Nothing of
// it is saved; the script of the sermon asks for one thing after the other.
class PrayLogics {
public:
    struct PrayResult {
        int people = 0;
        int faith = 0;
        int faith_bonus = 0;
        float money = 0;  // in silver
        float money_bonus = 0;
        bool success = false;
        std::string pray_craft_id;
        std::string pray_event_id;
        int success_percent = 0;
    };

    // Draws the outcome of the sermon that is chosen in the sermon window, and keeps it. An unknown event, or
    // no sermon, is logged and gives an empty one.
    static PrayResult CalculatePray(const std::string& pray_event_id);
    // The same for any sermon in a church of this quality.
    static PrayResult CalculatePray(const std::string& pray_event_id, const Def<CraftDefinition>& sermon,
                                    float church_quality);
    static const PrayResult& last_pray_result();
    // How well a church carries a sermon, from 0 to 1.
    static float SuccessChance(const CraftDefinition& sermon, float church_quality);
    // Lets what the last sermon has earned besides faith and money pop up, one piece after the other.
    static void DropPrayItems();

    // Frees all places in the church.
    static void InitPrayPlacesList();
    // One of the best free places; when all are taken, always the same one at the back, or none.
    static Ref<engine::SceneObject> GetPrayPlace();

    // Both add to the listeners' own parameters, "_faith" and "_money". Those who are gone leave the list.
    static void SpreadFaithIncome(std::vector<Ref<WorldGameObject>>& prayers, int faith);
    // Each listener gives with this chance in a hundred; those who do share the sum to the last hundredth.
    static void SpreadMoneyIncome(const std::vector<Ref<WorldGameObject>>& prayers, float money,
                                  float success_percent);
};
