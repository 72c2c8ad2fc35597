#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "engine/render/image.h"
#include "engine/resources/resources.h"

namespace engine {

// All pictures of the game, packed onto a few large pages. It is made anew whenever a picture has changed,
// and kept in a file below the content folder that nobody has to look at.
class AtlasFile {
public:
    struct Place {
        std::string path;  // of the PNG file, below content
        int page = 0;
        glm::ivec2 corner{0};  // top left, in pixels
        glm::ivec2 size{0};    // zero for a file that is no picture
    };

    // The packing of these PNG files: the kept one if it still fits them, else a new one.
    static AtlasFile Open(const std::vector<ContentFile>& pictures);

    const std::vector<Place>& places() const { return places_; }
    const std::vector<glm::ivec2>& pages() const { return pages_; }
    // Some rows of a page, with premultiplied colours.
    Image ReadRows(int page, int first, int count) const;

private:
    static constexpr int PAGE_SIZE = 2048;

    bool Read(std::uint64_t stamp);
    void Pack(const std::vector<ContentFile>& pictures);
    void Write(std::uint64_t stamp);

    std::vector<Place> places_;
    std::vector<glm::ivec2> pages_;
    std::vector<Image> images_;  // only while there is no file to read them from
    std::size_t pixels_at_ = 0;  // where they begin in the file
};

}  // namespace engine
