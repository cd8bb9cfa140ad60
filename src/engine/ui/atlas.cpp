#include "engine/ui/atlas.h"

#include <map>
#include <set>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/render/renderer.h"
#include "engine/text/font.h"
#include "engine/ui/paint.h"

namespace engine::ui {

namespace {

constexpr int largest = 2048;  // what every OpenGL ES 3 device has

struct Shelf {
    int y, height, used;
};

struct Atlas {
    std::vector<Shelf> shelves;
    int bottom = 0;
    std::uint32_t state = 1;
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    std::map<std::string, SpriteImage, std::less<>> sprites;
    std::set<std::string, std::less<>> unknown;
    SpriteSource authored;
    SpriteSource source = [](std::string_view, std::string_view name) { return std::optional(standIn(name)); };
    Rect white;

    void empty() {
        shelves.clear();
        bottom = 0;
        glyphs.clear();
        for (auto& [name, image] : sprites) image.pixels[0] = image.pixels[1] = {};
        white = {};
        ++state;
    }

    // A free place with a border of one pixel; false: the atlas is full.
    bool find(int width, int height, int& x, int& y) {
        const Texture& texture = *uiAtlas();
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves)
            if (shelf.height >= height && shelf.height <= height + 4 + height / 3 &&
                shelf.used + width <= texture.width && (!best || shelf.height < best->height))
                best = &shelf;
        if (!best) {
            if (bottom + height > texture.height || width > texture.width) return false;
            best = &shelves.emplace_back(Shelf{bottom, height, 0});
            bottom += height;
        }
        x = best->used;
        y = best->y;
        best->used += width;
        return true;
    }

    void grow() {
        Texture& texture = *uiAtlas();
        if (texture.width >= largest) return empty();
        std::vector<std::uint8_t> pixels(std::size_t(texture.width) * std::size_t(texture.height) * 16);
        const std::size_t row = std::size_t(texture.width) * 4;
        for (std::size_t y = 0; y < std::size_t(texture.height); ++y)
            std::copy_n(texture.pixels.begin() + std::ptrdiff_t(y * row), row,
                        pixels.begin() + std::ptrdiff_t(y * row * 2));
        texture.pixels = std::move(pixels);
        texture.width *= 2;
        texture.height *= 2;
        for (auto& [key, glyph] : glyphs) glyph.uv *= 0.5f;
        ++state;
    }

    Rect pack(int width, int height, const std::function<void(std::uint8_t* to, int x, int y)>& pixel) {
        if (width <= 0 || height <= 0 || width + 2 > largest || height + 2 > largest) return {};
        int x = 0, y = 0;
        while (!find(width + 2, height + 2, x, y)) grow();
        Texture& texture = *uiAtlas();
        const auto at = [&](int px, int py) {
            return texture.pixels.data() + (std::size_t(py) * std::size_t(texture.width) + std::size_t(px)) * 4;
        };
        // The border repeats the edge, so that neighbours never shine through.
        for (int row = -1; row <= height; ++row)
            for (int column = -1; column <= width; ++column)
                pixel(at(x + 1 + column, y + 1 + row), std::clamp(column, 0, width - 1),
                      std::clamp(row, 0, height - 1));
        ++texture.version;
        return {float(x + 1), float(y + 1), float(width), float(height)};
    }

    Rect pack(const Texture& picture, bool grey) {
        if (picture.pixels.size() < std::size_t(picture.width) * std::size_t(picture.height) * 4) return {};
        return pack(picture.width, picture.height, [&](std::uint8_t* to, int x, int y) {
            const std::uint8_t* from =
                picture.pixels.data() + (std::size_t(y) * std::size_t(picture.width) + std::size_t(x)) * 4;
            std::copy_n(from, 4, to);
            if (grey) to[0] = to[1] = to[2] = std::uint8_t((from[0] * 30 + from[1] * 59 + from[2] * 11) / 125);
        });
    }

    static Vec4 uv(const Rect& pixels) {
        const Texture& texture = *uiAtlas();
        const float w = 1 / float(texture.width), h = 1 / float(texture.height);
        return {pixels.x * w, (pixels.y + pixels.height) * h, (pixels.x + pixels.width) * w, pixels.y * h};
    }
};

Atlas& atlas() {
    static Atlas one;
    return one;
}

}  // namespace

SpritePicture spriteOf(std::shared_ptr<const Texture> picture, Vec4 border) {
    const int width = picture->width, height = picture->height;
    return {width, height, border, [picture = std::move(picture)] { return *picture; }};
}

void setAtlasSource(SpriteSource source) {
    atlas().authored = std::move(source);
    forgetSprites();
}

void setSpriteSource(SpriteSource source) {
    atlas().source = std::move(source);
    forgetSprites();
}

void forgetSprites() {
    atlas().sprites.clear();
    atlas().unknown.clear();
    atlas().empty();
}

const SpriteImage* findSprite(std::string_view atlasName, std::string_view name) {
    if (name.empty()) return nullptr;
    Atlas& all = atlas();
    thread_local std::string key;
    key.assign(atlasName).append("/").append(name);
    if (const auto found = all.sprites.find(key); found != all.sprites.end()) return &found->second;
    if (all.unknown.contains(key)) return nullptr;
    std::optional<SpritePicture> picture = all.authored ? all.authored(atlasName, name) : std::nullopt;
    if (!picture) picture = themePicture(name);
    if (!picture && all.source) picture = all.source(atlasName, name);
    if (!picture) {
        warn("no sprite ", name, atlasName.empty() ? "" : " in ", atlasName);
        all.unknown.insert(key);
        return nullptr;
    }
    SpriteImage image{picture->width, picture->height, picture->border, std::move(*picture), {}};
    return &all.sprites.emplace(key, std::move(image)).first->second;
}

Vec4 uvOf(const SpriteImage& image, bool grey) {
    Rect& place = const_cast<SpriteImage&>(image).pixels[grey];
    if (place.width <= 0 && image.picture.draw) {
        const Rect packed = atlas().pack(image.picture.draw(), grey);
        place = packed;  // packing may have emptied all places
    }
    return Atlas::uv(place);
}

Vec4 whiteUv() {
    Rect& white = atlas().white;
    if (white.width <= 0) {
        const Rect packed = atlas().pack(2, 2, [](std::uint8_t* to, int, int) { std::fill_n(to, 4, 255); });
        white = packed;
    }
    const Vec4 uv = Atlas::uv(white);
    const Vec4 middle((uv.x + uv.z) / 2, (uv.y + uv.w) / 2, (uv.x + uv.z) / 2, (uv.y + uv.w) / 2);
    return middle;
}

const Glyph& glyph(char32_t letter, int pixels, bool bold) {
    Atlas& all = atlas();
    const std::uint64_t key = std::uint64_t(letter) << 16 | std::uint64_t(pixels) << 1 | std::uint64_t(bold);
    if (const auto found = all.glyphs.find(key); found != all.glyphs.end()) return found->second;
    const text::Shape shape = text::draw(letter, pixels, bold);
    const Rect place = all.pack(shape.width, shape.height, [&](std::uint8_t* to, int x, int y) {
        to[0] = to[1] = to[2] = 255;
        to[3] = shape.alpha[std::size_t(y) * std::size_t(shape.width) + std::size_t(x)];
    });
    const Glyph made{place.width > 0 ? Atlas::uv(place) : Vec4(0), float(shape.left), float(shape.top),
                     float(shape.width), float(shape.height)};
    return all.glyphs.emplace(key, made).first->second;
}

std::uint32_t atlasState() { return atlas().state; }
void renewAtlas() { atlas().empty(); }

}  // namespace engine::ui
