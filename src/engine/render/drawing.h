#pragma once

#include <span>
#include <vector>

#include "engine/render/batch.h"

namespace engine {

// Pictures that stay the same over many frames. The card keeps them, so that showing them again costs next to
// nothing, however many there are: Batch::Draw. Their textures have to live as long.
class Drawing {
public:
    Drawing() = default;
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;
    ~Drawing();

    void Clear();
    // Draws pictures over what is there, as Batch does.
    void Draw(const Texture& texture, std::span<const Batch::Corner> corners);
    bool empty() const { return parts_.empty(); }

private:
    friend class Batch;

    // What goes out in one call.
    struct Part {
        std::size_t first;
        std::size_t count;
        std::vector<const Texture*> textures;
    };

    std::uint8_t SlotOf(const Texture& texture);
    unsigned Buffer() const;

    std::vector<Batch::Vertex> vertices_;
    std::vector<Part> parts_;
    mutable bool changed_ = false;
    mutable unsigned buffer_ = 0;
    mutable unsigned session_ = 0;
};

}  // namespace engine
