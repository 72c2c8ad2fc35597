/*
 * Keeps pixels in memory, or a reader that can fetch them, and brings them to the card when
 * Handle() is first asked for in a graphics session. A texture has its bytes, a reader for rows,
 * or neither, as a canvas does; Handle() treats the three alike up to the point of filling.
 * SetPixel works on the bytes in memory alone.
 */
#include "engine/render/texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

#include "engine/core/log.h"
#include "engine/render/graphics.h"
#include "engine/resources/resources.h"

namespace engine {
namespace {

// Bounds the memory for one step: on a page 2048 wide, 64 rows take 512 KB.
constexpr int ROWS_AT_A_TIME = 64;

Shared<Asset> ReadTexture(const ContentFile& file, const RecordType*) {
    Image image = DecodeImage(file.Read());
    if (!image) {
        LogError("content/", file.path, " is no picture");
        return nullptr;
    }
    // With premultiplied pixels, smooth filtering does not bleed the colour of clear pixels into
    // the edges.
    image.Premultiply();
    return Shared<Texture>::Make(std::move(image), Texture::Filter::Smooth);
}

const AssetKind textures(typeid(Texture), "textures", ".png", ReadTexture);

}  // namespace

Texture::Texture(int width, int height, Format format, Filter filter)
    : width_(width),
      height_(height),
      format_(format),
      filter_(filter),
      bytes_(std::size_t(width) * height * (format == Format::Alpha ? 1 : 4)) {}

Texture::Texture(Image image, Filter filter)
    : width_(image.width), height_(image.height), format_(Format::Rgba), filter_(filter) {
    bytes_.resize(image.pixels.size() * 4);
    std::memcpy(bytes_.data(), image.pixels.data(), bytes_.size());
}

Texture::Texture(int width, int height, RowReader read, Filter filter)
    : width_(width), height_(height), format_(Format::Rgba), filter_(filter), read_(std::move(read)) {}

Shared<Texture> Texture::Canvas(int width, int height, Filter filter) {
    // With neither bytes nor a reader, Handle() only reserves the room on the card.
    return Shared<Texture>::Make(width, height, nullptr, filter);
}

const Texture& Texture::White() {
    static const Texture white = [] {
        Image pixel(1, 1);
        pixel.pixels[0] = Color().Packed();
        return Texture(std::move(pixel));
    }();
    return white;
}

Texture::~Texture() {
    if (handle_ && session_ == Graphics::session()) glDeleteTextures(1, &handle_);
}

void Texture::SetPixel(int x, int y, const Color& color) {
    // Canvases and textures with a reader hold no bytes, so for them this does nothing, as for
    // places outside.
    if (x < 0 || y < 0 || x >= width_ || y >= height_ || bytes_.empty()) return;
    const std::size_t place = std::size_t(y) * width_ + x;
    const std::uint32_t packed = color.Packed();
    if (format_ == Format::Alpha) {
        bytes_[place] = packed >> 24;
        return;
    }
    Image pixel(1, 1);
    pixel.pixels[0] = packed;
    pixel.Premultiply();
    // In a texture 10 wide, (3, 2) is pixel 23 and takes bytes 92 to 95.
    std::memcpy(&bytes_[place * 4], pixel.pixels.data(), 4);
}

unsigned Texture::Handle() const {
    // A handle from an earlier session means nothing now, so the texture is made and filled again.
    if (session_ != Graphics::session()) {
        handle_ = 0;
        changed_ = true;
    }
    // Nothing is bound on this path, so callers bind the handle themselves.
    if (!changed_) return handle_;
    if (!handle_) {
        session_ = Graphics::session();
        glGenTextures(1, &handle_);
        glBindTexture(GL_TEXTURE_2D, handle_);
        const GLint filter = filter_ == Filter::Smooth ? GL_LINEAR : GL_NEAREST;
        // GL's default for shrinking expects mipmaps, and without them the texture would not be
        // complete.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
        if (alpha_only()) {
            // Its one byte reads as premultiplied white.
            for (const GLenum channel : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
                glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
            }
        }
    }
    glBindTexture(GL_TEXTURE_2D, handle_);
    // GL otherwise expects rows to start at multiples of 4 bytes and would read an Alpha row of 5
    // as 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const void* pixels = bytes_.empty() ? nullptr : bytes_.data();
    if (format_ == Format::Alpha) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, width_, height_, 0, GL_RED, GL_UNSIGNED_BYTE, pixels);
    } else {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width_, height_, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    }
    // The call above has reserved the room, as glTexSubImage2D needs. 150 rows come as 64, 64 and
    // 22, and no copy is kept, so a new session reads them again.
    for (int first = 0; read_ && first < height_; first += ROWS_AT_A_TIME) {
        const Image rows = read_(first, std::min(ROWS_AT_A_TIME, height_ - first));
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, rows.width, rows.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        rows.pixels.data());
    }
    changed_ = false;
    return handle_;
}

}  // namespace engine
