#pragma once

#include <optional>
#include <string>

#include "foundation/text/engine_words.h"

namespace engine {
class Sprite;
}

class Tooltip;

// One thing that a technology unlocks, and how the tech tree shows it.
class TechUnlock {
public:
    enum class TechUnlockType : int { Craft, Work, Phrase, Perk };

    struct TechUnlockData {
        Shared<engine::Sprite> sprite;
        Shared<engine::Sprite> quality_icon;
        std::string name;  // "Recipe: Plank", in the player's language
        std::string description;
    };

    TechUnlockType type = TechUnlockType::Craft;
    std::string id;
    bool visible = true;

    TechUnlock() = default;
    // An "@" before the id makes it invisible. An empty id is an error, and gives one that is never shown.
    TechUnlock(std::string unlock_id, TechUnlockType unlock_type);

    const TechUnlockData& GetData() const;
    // Adds its name and what it is good for to a tooltip.
    void GetTooltip(const Ref<Tooltip>& tooltip) const;
    void ResetLanguageCache() const { _data.reset(); }

private:
    mutable std::optional<TechUnlockData> _data;
};
