#include "engine/render/drawing.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/render/graphics.h"
#include "engine/render/texture.h"

namespace engine {

Drawing::~Drawing() {
    if (buffer_ && session_ == Graphics::session()) glDeleteBuffers(1, &buffer_);
}

void Drawing::Clear() {
    vertices_.clear();
    parts_.clear();
}

void Drawing::Draw(const Texture& texture, std::span<const Batch::Corner> corners) {
    changed_ = true;
    for (; corners.size() >= 4; corners = corners.subspan(4)) {
        Part* part = parts_.empty() ? nullptr : &parts_.back();
        std::size_t slot = part ? std::ranges::find(part->textures, &texture) - part->textures.begin() : 0;
        if (!part || slot == Batch::SLOTS || part->count == Batch::MOST_QUADS * 4) {
            part = &parts_.emplace_back(vertices_.size(), 0);
            slot = 0;
        }
        if (slot == part->textures.size()) part->textures.push_back(&texture);
        for (const Batch::Corner& corner : corners.first(4)) {
            vertices_.push_back({corner.position, corner.uv, corner.color, 0, static_cast<std::uint8_t>(slot),
                                 false, texture.alpha_only(), 0});
        }
        part->count += 4;
    }
}

unsigned Drawing::Buffer() const {
    if (session_ != Graphics::session()) {
        session_ = Graphics::session();
        glGenBuffers(1, &buffer_);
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
