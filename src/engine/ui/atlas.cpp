#include "engine/ui/atlas.h"

#include <cmath>
#include <map>
#include <set>
#include <unordered_map>

#include "engine/base/log.h"
#include "engine/render/changed_rows.h"
#include "engine/render/renderer.h"
#include "engine/text/font.h"
#include "engine/ui/paint.h"

namespace engine::ui {

namespace {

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
    // A full atlas begins anew. What is still seen moves over, which takes far less time than drawing it.
    struct {
        std::vector<std::uint8_t> pixels;
        std::unordered_map<std::uint64_t, Glyph> glyphs;
    } former;

    void empty() {
        former = {};
        shelves.clear();
        bottom = 0;
        glyphs.clear();
        for (auto& [name, image] : sprites)
            for (const int grey : {0, 1}) image.former[grey] = std::exchange(image.pixels[grey], {});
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

    static constexpr std::size_t step = std::size_t(atlasSize) * 4;  // bytes from row to row
    static void takeRows(std::size_t count) {
        std::vector<std::uint8_t>& pixels = uiAtlas()->pixels;
        pixels.reserve(step * atlasSize);
        pixels.resize(std::clamp(step * count, pixels.size(), step * atlasSize));
    }

    void beginAnew() {
        auto drawn = std::move(glyphs);
        empty();
        former = {std::exchange(uiAtlas()->pixels, {}), std::move(drawn)};
    }

    // `draw` fills one row of the place. The border repeats the edge, so that neighbours never shine through.
    template <class Draw> Rect pack(int width, int height, Draw draw) {
        if (width <= 0 || height <= 0 || width + 2 > atlasSize || height + 2 > atlasSize) return {};
        int x = 0, y = 0;
        while (!find(width + 2, height + 2, x, y)) beginAnew();
        Texture& texture = *uiAtlas();
        const std::size_t wide = std::size_t(width + 2) * 4;
        takeRows(std::size_t(bottom));
        std::uint8_t* const corner = texture.pixels.data() + std::size_t(y) * step + std::size_t(x) * 4;
        std::uint8_t* to = corner;
        for (int row = 0; row < height; ++row) {
            to += step;
            draw(to + 4, row);
            std::copy_n(to + 4, 4, to);
            std::copy_n(to + wide - 8, 4, to + wide - 4);
        }
        std::copy_n(corner + step, wide, corner);
        std::copy_n(to, wide, to + step);
        changedAtlasRows().add(y, y + height + 2);
        ++texture.version;
        return {float(x + 1), float(y + 1), float(width), float(height)};
    }

    Rect pack(const Texture& picture, bool grey) {
        const std::size_t row = std::size_t(picture.width) * 4;
        if (picture.pixels.size() < row * std::size_t(picture.height)) return {};
        return pack(picture.width, picture.height, [&](std::uint8_t* to, int y) {
            const std::uint8_t* from = picture.pixels.data() + std::size_t(y) * row;
            std::copy_n(from, row, to);
            if (!grey) return;
            for (std::size_t i = 0; i < row; i += 4)
                to[i] = to[i + 1] = to[i + 2] =
                    std::uint8_t((from[i] * 30 + from[i + 1] * 59 + from[i + 2] * 11) / 125);
        });
    }

    // Moves what stood at a place before the atlas began anew. None, if it is gone.
    Rect packAgain(const Rect& from) {
        if (from.width <= 0 || former.pixels.empty()) return {};
        const std::size_t width = std::size_t(from.width);
        const std::size_t first = std::size_t(from.y) * step + std::size_t(from.x) * 4;
        const std::uint32_t now = state;
        const Rect place = pack(int(from.width), int(from.height), [&](std::uint8_t* to, int y) {
            if (state == now) std::copy_n(former.pixels.data() + first + std::size_t(y) * step, width * 4, to);
        });
        return state == now ? place : Rect{};  // else it was full once more
    }

    static Vec4 uv(const Rect& pixels) {
        const Texture& texture = *uiAtlas();
        const float w = 1 / float(texture.width), h = 1 / float(texture.height);
        return {pixels.x * w, (pixels.y + pixels.height) * h, (pixels.x + pixels.width) * w, pixels.y * h};
    }
    static Rect placeOf(const Glyph& glyph) {
        const Texture& texture = *uiAtlas();
        return {std::round(glyph.uv.x * float(texture.width)), std::round(glyph.uv.w * float(texture.height)),
                glyph.width, glyph.height};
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
        Rect packed = atlas().packAgain(Rect(image.former[grey]));
        if (packed.width <= 0) packed = atlas().pack(image.picture.draw(), grey);
        place = packed;  // packing may have emptied all places
    }
    return Atlas::uv(place);
}

Vec4 whiteUv() {
    Rect& white = atlas().white;
    if (white.width <= 0) {
        const Rect packed = atlas().pack(2, 2, [](std::uint8_t* to, int) { std::fill_n(to, 8, 255); });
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
    if (const auto found = all.former.glyphs.find(key); found != all.former.glyphs.end()) {
        Glyph moved = found->second;
        const Rect place = all.packAgain(Atlas::placeOf(moved));
        if (place.width > 0) {
            moved.uv = Atlas::uv(place);
            return all.glyphs.emplace(key, moved).first->second;
        }
    }
    const text::Shape shape = text::draw(letter, pixels, bold);
    const Rect place = all.pack(shape.width, shape.height, [&](std::uint8_t* to, int y) {
        const std::uint8_t* alpha = shape.alpha.data() + std::size_t(y) * std::size_t(shape.width);
        for (int x = 0; x < shape.width; ++x, to += 4) {
            to[0] = to[1] = to[2] = 255;
            to[3] = alpha[x];
        }
    });
    const Glyph made{place.width > 0 ? Atlas::uv(place) : Vec4(0), float(shape.left), float(shape.top),
                     float(shape.width), float(shape.height)};
    return all.glyphs.emplace(key, made).first->second;
}

std::uint32_t atlasState() { return atlas().state; }
void renewAtlas() { atlas().empty(); }
void settleAtlas() {
    if (!atlas().former.pixels.empty()) atlas().former = {};
    // Memory for the next window's pictures, a little in every frame: that of a whole shelf would be felt.
    constexpr std::size_t more = 32, ahead = 512;
    if (const auto used = std::size_t(atlas().bottom))
        Atlas::takeRows(std::min(uiAtlas()->pixels.size() / Atlas::step + more, used + ahead));
}

}  // namespace engine::ui
