#pragma once

#include <string>

#include "foundation/text/engine_words.h"

class SmartRes;
class WorldGameObject;
struct AnswerVisualData;

// What an answer in a dialogue asks and gives. Each of the three may be absent.
struct AnswerData {
    Shared<SmartRes> d_lock;    // the player has to own it, and keeps it
    Shared<SmartRes> d_price;   // is taken from him
    Shared<SmartRes> d_reward;  // is given to him

    // Fills in the pictures and amounts, and whether the player can afford it. Values such as a relation are
    // those of the linked object.
    void FillVisualData(AnswerVisualData& vis_data, Ref<WorldGameObject> linked_wgo) const;
    bool HasAnyReward() const;
};

// One answer as its bubble draws it.
struct AnswerVisualData {
    std::string id;  // of its text; reported when it is chosen
    std::string icon_price;
    std::string icon_lock;
    std::string icon_reward;
    std::string translation;  // filled in by the bubble
    bool can_be_picked = true;
    bool inside_price_is_red = false;
    std::string price_txt;  // "owned/needed", when an item is the price and the answer can't be picked
    std::string icon_price_quality;
    std::string icon_reward_quality;
    std::string icon_lock_quality;
    int n_price = 0;
    int n_reward = 0;
    int n_lock = 0;
    Shared<AnswerData> link_to_answer_data;

    // Whether it shows more than its text.
    bool IsDetailed() const { return !icon_price.empty() || !icon_lock.empty() || !icon_reward.empty(); }
};
