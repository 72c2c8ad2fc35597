/*
 * Finds the sprite for an icon's name by turning the name into a file name and looking that up.
 * The first search fills the table from the icon atlas; its shared references keep the sprites
 * alive behind the plain pointers that are handed out.
 */
#include "engine/gui/text/text_icon.h"

#include <cctype>
#include <map>
#include <string>

#include "engine/core/per_run.h"
#include "engine/render/sprite.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

struct Icons {
    bool loaded = false;
    std::map<std::string, Shared<Sprite>, std::less<>> by_name;
};
PerRun<Icons> icons;

std::string FileName(std::string_view name) {
    // The name must not be empty, as its first letter is read; SetText asks only for words with
    // letters. "A" gives "pad_a", "hp" stays "hp".
    std::string file = std::isupper(static_cast<unsigned char>(name[0])) ? "pad_" : "";
    for (const char letter : name) {
        switch (letter) {
            case '*':
                file += "star";
                break;
            case '+':
                file += "plus";
                break;
            case '-':
                file += "minus";
                break;
            default:
                file += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        }
    }
    return file;
}

}  // namespace

TextIcon FindTextIcon(std::string_view name) {
    // The flag is set before loading, so a missing atlas is tried only once.
    if (!std::exchange(icons->loaded, true)) {
        if (const auto atlas = Resources::Load<SpriteAtlas>("icons")) {
            for (const Shared<Sprite>& sprite : atlas->sprites) icons->by_name.emplace(sprite->name, sprite);
        }
    }
    const auto found = icons->by_name.find(FileName(name));
    return found == icons->by_name.end() ? TextIcon() : TextIcon{found->second.get(), found->second->size()};
}

}  // namespace engine
