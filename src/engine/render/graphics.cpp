/*
 * Directs drawing to the window or to a texture, and numbers the contexts in which it happens.
 * Session 0 stands for no context: calls to the card are then skipped, but the target is still
 * remembered, so that sizes stay right. One frame buffer serves all textures; SetTarget attaches
 * the one to paint on.
 */
#include "engine/render/graphics.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <array>

#include "engine/render/screen.h"

namespace engine {
namespace {

unsigned canvas = 0;  // the frame buffer through which textures are painted on

std::string CardText(GLenum what) {
    const auto* text = reinterpret_cast<const char*>(Graphics::ready() ? glGetString(what) : nullptr);
    return text ? text : "none";
}

}  // namespace

void Graphics::Start() {
    // Counts on across Stop, so that a new context does not get the number of an earlier one.
    static unsigned sessions = 0;
    session_ = ++sessions;
    target_ = nullptr;
    glGenFramebuffers(1, &canvas);
}

void Graphics::Stop() { session_ = 0; }

std::string Graphics::device_name() { return CardText(GL_RENDERER); }

bool Graphics::draws_in_software() {
    const std::string name = device_name();
    return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "SwiftShader", "Software"},
                               [&](const char* driver) { return name.find(driver) != std::string::npos; });
}

std::string Graphics::device_version() { return CardText(GL_VERSION); }

void Graphics::SetTarget(const Texture* texture) {
    // Set ahead of the check and of glViewport, because width() and height() read it.
    target_ = texture;
    if (!ready()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, texture ? canvas : 0);
    if (texture) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture->Handle(), 0);
    }
    glViewport(0, 0, width(), height());
}

int Graphics::width() { return target_ ? target_->width() : Screen::width(); }
int Graphics::height() { return target_ ? target_->height() : Screen::height(); }

void Graphics::Clear(const Color& color) {
    if (!ready()) return;
    // The picture holds colours multiplied by their opacity: (1, 0.5, 0, 0.5) clears to (0.5,
    // 0.25, 0, 0.5).
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

Image Graphics::ReadPixels() {
    if (!ready()) return {};
    Image image(width(), height());
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    if (target_) return image;
    // The window's rows arrive bottom first. At a height of 5, rows 0 and 1 change places with 4
    // and 3, and row 2 stays.
    for (int y = 0; y < image.height / 2; ++y) {
        const auto row = image.pixels.begin() + std::ptrdiff_t(y) * image.width;
        std::swap_ranges(row, row + image.width, image.pixels.end() - std::ptrdiff_t(y + 1) * image.width);
    }
    return image;
}

}  // namespace engine
