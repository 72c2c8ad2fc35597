#pragma once

#include <string>
#include <string_view>
#include <vector>

// A room lies apart from its house, and its door is two objects: "tp_<room>_a" stands before the house and
// "tp_<room>_b" in the room. All that is read out of these tags is read here.
struct DoorTag {
    // "tp", the room and the side. Empty when it is no tag of a door.
    static std::vector<std::string> Parts(std::string_view tag);
    // What quests wait for when somebody goes through: "tp_<room>". Empty when it is no tag of a door.
    static std::string QuestKey(std::string_view tag);

    static bool IsInRoom(std::string_view tag) { return tag.ends_with("_b"); }
    // Of the side before the house, from that in the room.
    static std::string Outside(std::string tag);
};
