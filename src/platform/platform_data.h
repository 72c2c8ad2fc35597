#pragma once

#include <string>
#include <vector>

#include "engine/resources/asset.h"

// What a store or a game service knows this game by: content/data/platform.json.
class PlatformData : public engine::Asset {
public:
    struct AchievementId {
        std::string id;
        std::string service_id;

        FIELDS(AchievementId, id, service_id)
    };

    // The identifier of the program is appended to these two.
    std::string store_app_link;
    std::string store_web_link;
    std::string REVIEW_EMAIL;
    std::string forum_address;
    std::vector<AchievementId> achievements;

    // All is empty when the file is missing.
    static PlatformData& me();
    // What the game service calls an achievement, or "".
    std::string ServiceIdOf(const std::string& achievement_id) const;

    FIELDS(PlatformData, store_app_link, store_web_link, REVIEW_EMAIL, forum_address, achievements)
};
