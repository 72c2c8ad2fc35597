#pragma once

#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/core/text.h"
#include "engine/core/tracked.h"

namespace engine {
class SceneObject;
}

// Small helpers that belong nowhere else: numbers as texts, a clock that stands while the program rests, and
// the finding of objects by name.
namespace KwCommons {

// 1 to 10 as a Roman number, with the letter that stands for one; others in digits.
std::string GetRomeNumber(int n, std::string_view one_char = "I");
// Thousands set apart by spaces, between apostrophes from 1000 on.
std::string FormatNumber(int n);
// The game time in the log's markup.
std::string GetTimeDebug();
template <class List>
std::string ListToString(const List& list) {
    std::string text = "[List of <" + engine::ReadableName(typeid(typename List::value_type).name()) + ">: ";
    std::string_view separator;
    for (const auto& item : list) {
        text += separator;
        engine::Append(text, item);
        separator = ", ";
    }
    return text + "]";
}

// Seconds of real time since the first call, without those in which the program rested. Setting the clock of
// the device does not move it.
float GetTicksInSeconds();
void OnApplicationPaused();
void OnApplicationUnpaused();
// Seconds since the first of January 2000, 8 o'clock.
int GetDateTicksInSeconds();

// One decimal.
float RoundFloatXX(float a);
// Whether there are as many opening brackets as closing ones.
bool BracketValidator(std::string_view s);
bool IsStringOnlyNumbers(std::string_view s);
// Joins words that were parted at the end of a line.
std::string RemoveLineDashes(std::string s);
// The text as a part of an address.
std::string MyEscape(std::string_view a);
// Opens a new mail in the program that writes mails.
void SendEmail(std::string_view addr, std::string_view subject, std::string_view body);
// Of the screen, in inches.
float GetDialonalSize();

// The first object of this name, inactive ones below active roots included; with a parent's name only below
// that one.
engine::Ref<engine::SceneObject> GameObjectHardFind(std::string_view str, std::string_view parent = {});
// The object itself, or the first of this name among its children from this one on and all below them.
engine::Ref<engine::SceneObject> GameObjectHardFind(engine::SceneObject& item, std::string_view str,
                                                    std::size_t index = 0);
// Where the main camera is.
glm::vec3 main_camera_pos();

}  // namespace KwCommons
