/*
 * Packs pictures onto pages once and keeps the result in a file for later starts. Open computes a
 * stamp of the pictures and tries Read; if that fails, Pack builds places, pages and pixels, and
 * Write stores them under the stamp. From then on ReadRows takes pixels from images_ if they are
 * still in memory, otherwise from the file. Places stand in the order of the pictures given.
 */
#include "engine/render/atlas_file.h"

#include <algorithm>
#include <cstring>
#include <fstream>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb/stb_rect_pack.h>
#pragma GCC diagnostic pop

#include "engine/core/log.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

constexpr std::uint32_t FORMAT = 0x314b4150;  // changes with the layout of the file

fs::path FilePath() { return Resources::root() / ".cache" / "pictures"; }

// Another number whenever a picture comes, goes or changes.
std::uint64_t StampOf(const std::vector<ContentFile>& pictures) {
    std::uint64_t stamp = 14695981039346656037u;
    const auto add = [&](const void* data, std::size_t size) {
        for (std::size_t i = 0; i < size; ++i) {
            stamp = (stamp ^ static_cast<const unsigned char*>(data)[i]) * 1099511628211u;
        }
    };
    for (const ContentFile& picture : pictures) {
        std::error_code error;
        const fs::path path = Resources::root() / picture.path;
        // With an error code these calls do not throw. A file that cannot be reached gives fixed
        // values instead, so the stamp differs once it is there.
        const auto size = fs::file_size(path, error);
        const auto changed = fs::last_write_time(path, error).time_since_epoch().count();
        add(picture.path.data(), picture.path.size() + 1);
        add(&size, sizeof size);
        add(&changed, sizeof changed);
    }
    return stamp;
}

template <class T>
void Put(std::string& bytes, const T& value) {
    // Copies the bytes as they lie in memory, so T must be a plain value without pointers.
    // Source::Take is the counterpart.
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

// Takes values off the front of the file; `fine` turns false when it ends too early.
struct Source {
    std::ifstream& in;
    bool fine = true;

    template <class T>
    T Take() {
        T value{};
        // After the first failure nothing more is read, and further values are zero. Callers may
        // therefore take several values and look at `fine` once.
        fine = fine && in.read(reinterpret_cast<char*>(&value), sizeof value);
        return value;
    }
    std::string TakeText(std::size_t size) {
        // A damaged length must not lead to a huge allocation, so 4096 and more count as a
        // failure.
        std::string text(size < 4096 ? size : 0, '\0');
        fine = fine && size < 4096 && in.read(text.data(), static_cast<std::streamsize>(size));
        return text;
    }
};

// Copies a picture onto a page and repeats its border once, so that its neighbours never shine through.
void Paste(const Image& picture, Image& page, glm::ivec2 corner) {
    // Runs one pixel beyond the picture on each side, so the corner needs a free ring around it;
    // Pack reserves that with its width + 2 and height + 2.
    for (int y = -1; y <= picture.height; ++y) {
        for (int x = -1; x <= picture.width; ++x) {
            page.At(corner.x + x, corner.y + y) =
                picture.At(std::clamp(x, 0, picture.width - 1), std::clamp(y, 0, picture.height - 1));
        }
    }
}

}  // namespace

AtlasFile AtlasFile::Open(const std::vector<ContentFile>& pictures) {
    const std::uint64_t stamp = StampOf(pictures);
    AtlasFile atlas;
    // A failed Read may leave some places and pages behind; Pack clears them before it begins.
    if (!atlas.Read(stamp)) {
        atlas.Pack(pictures);
        atlas.Write(stamp);
    }
    for (const Place& place : atlas.places_) {
        if (place.size.x == 0) LogError("content/", place.path, " is no picture");
    }
    return atlas;
}

void AtlasFile::Pack(const std::vector<ContentFile>& pictures) {
    std::vector<Image> images;
    std::vector<stbrp_rect> waiting;
    places_.clear();
    pages_.clear();
    for (const ContentFile& picture : pictures) {
        Image image = DecodeImage(picture.Read());
        image.Premultiply();
        // A file that cannot be decoded gets a place too. Thus the index in images, which becomes
        // the id of the rectangle, is also the index in places_.
        places_.push_back({picture.path, 0, {}, {image.width, image.height}});
        if (image)
            waiting.push_back({static_cast<int>(images.size()), image.width + 2, image.height + 2, 0, 0, 0});
        images.push_back(std::move(image));
    }
    while (!waiting.empty()) {
        int side = PAGE_SIZE;
        // A page grows with its largest picture, so that at least one fits on each round and the
        // loop ends. A picture 3000 wide makes the side 3002.
        for (const stbrp_rect& rect : waiting) side = std::max({side, rect.w, rect.h});
        // One node for each column lets the packer work with exact widths.
        std::vector<stbrp_node> nodes(side);
        stbrp_context context;
        stbrp_init_target(&context, side, side, nodes.data(), side);
        stbrp_pack_rects(&context, waiting.data(), static_cast<int>(waiting.size()));
        glm::ivec2 used(0);
        for (const stbrp_rect& rect : waiting) {
            if (rect.was_packed) used = glm::max(used, glm::ivec2(rect.x + rect.w, rect.y + rect.h));
        }
        // The page is only as large as what was placed on it: a lone picture of 100 x 50 makes a
        // page of 102 x 52, with its corner at (1, 1).
        Image page(used.x, used.y);
        for (const stbrp_rect& rect : waiting) {
            if (!rect.was_packed) continue;
            places_[rect.id].page = static_cast<int>(pages_.size());
            places_[rect.id].corner = {rect.x + 1, rect.y + 1};
            Paste(images[rect.id], page, places_[rect.id].corner);
        }
        // What found no room waits for the next page.
        std::erase_if(waiting, [](const stbrp_rect& rect) { return rect.was_packed; });
        pages_.push_back(used);
        images_.push_back(std::move(page));
    }
}

// The order of the values must match Read. The pixels of all pages follow the head without a gap,
// four bytes each.
void AtlasFile::Write(std::uint64_t stamp) {
    std::string head;
    Put(head, FORMAT);
    Put(head, stamp);
    Put(head, static_cast<std::uint32_t>(pages_.size()));
    for (const glm::ivec2& page : pages_) Put(head, page);
    Put(head, static_cast<std::uint32_t>(places_.size()));
    for (const Place& place : places_) {
        Put(head, static_cast<std::uint32_t>(place.path.size()));
        head += place.path;
        Put(head, place.page);
        Put(head, place.corner);
        Put(head, place.size);
    }
    std::error_code error;
    // Written under another name and renamed when complete, so that a start cut short leaves no
    // half file under the real one.
    const fs::path path = FilePath(), draft = path.string() + "." + std::to_string(stamp) + ".tmp";
    fs::create_directories(path.parent_path(), error);
    std::ofstream out(draft, std::ios::binary);
    out << head;
    for (const Image& image : images_) {
        out.write(reinterpret_cast<const char*>(image.pixels.data()),
                  static_cast<std::streamsize>(image.pixels.size() * 4));
    }
    // Closing writes what is still buffered, so a full disk shows in `out` before the rename.
    out.close();
    // Where nothing can be written, the game packs at each start and keeps the pages in memory.
    if (out) fs::rename(draft, path, error);
    if (!out || error) {
        fs::remove(draft, error);
        return;
    }
    images_.clear();
    pixels_at_ = head.size();
}

bool AtlasFile::Read(std::uint64_t stamp) {
    std::ifstream in(FilePath(), std::ios::binary);
    Source source{in};
    // Without a file the first value is 0, which is not FORMAT, and Open packs anew.
    if (source.Take<std::uint32_t>() != FORMAT || source.Take<std::uint64_t>() != stamp) return false;
    std::size_t pixels = 0;
    for (auto count = source.Take<std::uint32_t>(); count && source.fine; --count) {
        pages_.push_back(source.Take<glm::ivec2>());
        pixels += std::size_t(pages_.back().x) * pages_.back().y;
    }
    for (auto count = source.Take<std::uint32_t>(); count && source.fine; --count) {
        Place place;
        place.path = source.TakeText(source.Take<std::uint32_t>());
        place.page = source.Take<int>();
        place.corner = source.Take<glm::ivec2>();
        place.size = source.Take<glm::ivec2>();
        places_.push_back(std::move(place));
    }
    pixels_at_ = source.fine ? static_cast<std::size_t>(in.tellg()) : 0;
    std::error_code error;
    // The length must match to the byte, which rejects a file that was cut off. One page of 102 x
    // 52 needs 5304 * 4 = 21216 bytes after the head.
    return source.fine && fs::file_size(FilePath(), error) == pixels_at_ + pixels * 4;
}

// The rows must lie within the page: in the file the next page follows directly, and reading on
// would return its pixels.
Image AtlasFile::ReadRows(int page, int first, int count) const {
    Image image(pages_.at(page).x, count);
    const std::size_t above = std::size_t(image.width) * first;
    if (!images_.empty()) {
        std::copy_n(images_.at(page).pixels.begin() + above, image.pixels.size(), image.pixels.begin());
        return image;
    }
    std::size_t start = pixels_at_ + above * 4;
    // Skips the pages in front. With a first page of 100 x 50, the second begins 20000 bytes after
    // pixels_at_.
    for (int i = 0; i < page; ++i) start += std::size_t(pages_[i].x) * pages_[i].y * 4;
    std::ifstream in(FilePath(), std::ios::binary);
    in.seekg(static_cast<std::streamoff>(start));
    in.read(reinterpret_cast<char*>(image.pixels.data()),
            static_cast<std::streamsize>(image.pixels.size() * 4));
    if (!in) LogError("the packed pictures are gone: ", FilePath().string());
    return image;
}

}  // namespace engine
