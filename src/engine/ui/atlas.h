// Icons and letters in one texture, so that the interface is drawn in few steps. Each is packed when first drawn.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scene/material.h"
#include "engine/ui/fwd.h"

namespace engine::ui {

// A picture for sprites, as a source delivers it. Its size counts at once; it is drawn only when it is seen.
struct SpritePicture {
    int width = 0, height = 0;      // local units
    Vec4 border{0};                 // left, bottom, right, top: parts that sliced sprites don't stretch
    std::function<Texture()> draw;  // at any resolution
};
// From a picture as artists deliver it: a pixel is a unit.
SpritePicture spriteOf(std::shared_ptr<const Texture> picture, Vec4 border = Vec4(0));
// Finds a sprite by the name of its atlas (often empty) and its own.
using SpriteSource = std::function<std::optional<SpritePicture>(std::string_view atlas, std::string_view name)>;
// The artists' own sprites: asked first, so they also replace those of the theme.
void setAtlasSource(SpriteSource source);
// Asked for every name that neither has. Until one is set, stand-ins answer for all names.
void setSpriteSource(SpriteSource source);
// Forgets what sources told, for when an atlas arrives later or is let go.
void forgetSprites();

struct SpriteImage {
    int width, height;  // local units
    Vec4 border;
    SpritePicture picture;
    Rect pixels[2];  // in the atlas: as it is, and in grey; width 0: not packed
    Rect former[2];  // where they were before the atlas began anew
};
const SpriteImage* findSprite(std::string_view atlas, std::string_view name);  // none: unknown, logged once
Vec4 uvOf(const SpriteImage& image, bool grey = false);  // left, bottom, right, top; packs it if need be
Vec4 whiteUv();

struct Glyph {
    Vec4 uv{0};
    float left = 0, top = 0, width = 0, height = 0;  // pixels, from the pen
};
const Glyph& glyph(char32_t letter, int pixels, bool bold);

// Grows when what was packed before has moved, so that everything must be drawn anew.
std::uint32_t atlasState();
void renewAtlas();
void settleAtlas();  // all that is seen has been drawn: nothing more is taken over from before the atlas began anew

}  // namespace engine::ui
