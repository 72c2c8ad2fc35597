/*
 * Gathers the corners of lasting pictures in memory and copies them to a buffer on the card. Draw
 * splits them into parts of at most 16 textures and 16384 quads; Buffer uploads them again only
 * after a change or in a new session.
 */
#include "engine/render/drawing.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/render/graphics.h"
#include "engine/render/texture.h"

namespace engine {

Drawing::~Drawing() {
    // In a later context the old number may belong to another buffer.
    if (buffer_ && session_ == Graphics::session()) glDeleteBuffers(1, &buffer_);
}

void Drawing::Clear() {
    vertices_.clear();
    parts_.clear();
}

void Drawing::Draw(const Texture& texture, std::span<const Batch::Corner> corners) {
    changed_ = true;
    for (; corners.size() >= 4; corners = corners.subspan(4)) {
        // Comes before the corners are put: a new part takes the present size of vertices_ as its
        // start.
        const std::uint32_t kind = Batch::KindOf(SlotOf(texture), false);
        parts_.back().count += 4;
        for (const Batch::Corner& corner : corners.first(4)) Batch::Put(vertices_, corner, 0, kind);
    }
}

std::uint8_t Drawing::SlotOf(const Texture& texture) {
    if (parts_.empty() || parts_.back().count == Batch::MOST_QUADS * 4) {
        parts_.emplace_back(vertices_.size(), 0);
    }
    std::vector<const Texture*>* textures = &parts_.back().textures;
    auto slot = static_cast<std::size_t>(std::ranges::find(*textures, &texture) - textures->begin());
    // With sixteen other textures in the part, find gives 16: a new part begins and this texture
    // gets slot 0.
    if (slot == Batch::SLOTS) {
        textures = &parts_.emplace_back(vertices_.size(), 0).textures;
        slot = 0;
    }
    if (slot == textures->size()) textures->push_back(&texture);
    return static_cast<std::uint8_t>(slot);
}

unsigned Drawing::Buffer() const {
    if (session_ != Graphics::session()) {
        session_ = Graphics::session();
        glGenBuffers(1, &buffer_);
        // The new buffer is empty, even if the vertices stayed the same.
        changed_ = true;
    }
    if (changed_) {
        glBindBuffer(GL_ARRAY_BUFFER, buffer_);
        glBufferData(GL_ARRAY_BUFFER, vertices_.size() * sizeof(Batch::Vertex), vertices_.data(),
                     GL_STATIC_DRAW);
        changed_ = false;
    }
    return buffer_;
}

}  // namespace engine
