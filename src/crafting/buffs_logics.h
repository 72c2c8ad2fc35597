#pragma once

#include <optional>
#include <string>

#include "foundation/text/engine_words.h"

class BuffDefinition;
struct PlayerBuff;

// Gives the player buffs, lets them tick and takes them away when their time is over. Those that work on the
// player are records in the save, one for each id at most.
class BuffsLogics {
public:
    // The length is in minutes of play; left out, it is the buff's own. A buff that works already begins its
    // time anew, or lasts so much longer.
    static void AddBuff(const std::string& buff_id, std::optional<float> length = std::nullopt,
                        bool add_time_if_buff_exists = false);
    static void RemoveBuff(const std::string& buff_id);
    // None unless it works on the player now.
    static Shared<PlayerBuff> FindBuffByID(const std::string& buff_id);
    static void GiveBuffIfNotExists(const BuffDefinition& buff);

    // Ticks and ends; in every frame of a game, paused or not.
    static void RecalculateBuffs();
    // Looks at the conditions once a second; in every frame in which the world goes on.
    static void UpdateEveryFrame();
    // Gives every buff whose condition the player meets. Cheap enough to be called after any change.
    static void CheckBuffsGiveConditions();
};
