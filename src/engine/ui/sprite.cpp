#include "engine/ui/sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/material.h"
#include "engine/ui/atlas.h"

namespace engine::ui {

DEFINE_COMPONENT(Sprite)
DEFINE_COMPONENT(Picture)

namespace {

Color opaque(Color color) { return {color.r, color.g, color.b, 1}; }

// Places and texture coordinates of a quad, cut to a part of it.
struct Patch {
    Rect at;
    Vec4 uv;
    Vec2 uvAt(Vec2 p) const {
        const Vec2 share((p.x - at.x) / at.width, (p.y - at.y) / at.height);
        return {uv.x + (uv.z - uv.x) * share.x, uv.y + (uv.w - uv.y) * share.y};
    }
    Patch part(float left, float bottom, float right, float top) const {
        const Vec2 low(at.x + at.width * left, at.y + at.height * bottom);
        const Vec2 high(at.x + at.width * right, at.y + at.height * top);
        const Vec2 a = uvAt(low), b = uvAt(high);
        return {{low.x, low.y, high.x - low.x, high.y - low.y}, {a.x, a.y, b.x, b.y}};
    }
};

// A pie from the top, clockwise; each eighth is a triangle from the middle.
void fillRadial(Geometry& into, const Patch& patch, float amount, bool inverted, Color color) {
    const Vec2 middle(patch.at.x + patch.at.width / 2, patch.at.y + patch.at.height / 2);
    const Vec2 half(patch.at.width / 2, patch.at.height / 2);
    const auto rim = [&](float eighths) {
        const float angle = eighths * 0.785398163f;
        const Vec2 way(std::sin(angle) * (inverted ? -1.0f : 1.0f), std::cos(angle));
        return middle + way / std::max(std::abs(way.x), std::abs(way.y)) * half;
    };
    const float end = amount * 8;
    for (float from = 0; from < end - 1e-4f; from += 1) {
        const std::array<Vec2, 4> at{middle, rim(from), rim(std::min(from + 1, end)), rim(std::min(from + 1, end))};
        into.quad(at, {patch.uvAt(at[0]), patch.uvAt(at[1]), patch.uvAt(at[2]), patch.uvAt(at[3])},
                  {color, color, color, color});
    }
}

}  // namespace

void Sprite::setSprite(std::string name) {
    if (name == name_) return;
    name_ = std::move(name);
    if (lock_ != AspectLock::Free) setSize(width(), height());
    markChanged();
}

void Sprite::setAtlas(std::string name) {
    if (name == atlas_) return;
    atlas_ = std::move(name);
    markChanged();
}

void Sprite::setType(Type type) {
    type_ = type;
    markChanged();
}

void Sprite::setFillDirection(Fill direction) {
    if (direction == direction_) return;
    direction_ = direction;
    markChanged();
}

void Sprite::setFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (amount == amount_) return;
    amount_ = amount;
    markChanged();
}

void Sprite::setFillInverted(bool inverted) {
    if (inverted == inverted_) return;
    inverted_ = inverted;
    markChanged();
}

void Sprite::setAspectLock(AspectLock lock) {
    lock_ = lock;
    setSize(width(), height());
}

const SpriteImage* Sprite::image() const { return findSprite(atlas_, name_); }

void Sprite::setSize(int width, int height) {
    if (const SpriteImage* found = lock_ == AspectLock::Free ? nullptr : image();
        found && found->width && found->height) {
        if (lock_ == AspectLock::ByWidth)
            height = int(std::round(float(width) * float(found->height) / float(found->width)));
        else
            width = int(std::round(float(height) * float(found->width) / float(found->height)));
    }
    Widget::setSize(width, height);
}

void Sprite::setNaturalSize() {
    if (const SpriteImage* found = image()) setSize(found->width, found->height);
}

void Sprite::fill(Geometry& into) {
    if (const SpriteImage* found = image())
        fillWith(into, *found, uvOf(*found, isBlack()), isBlack() ? Color{} : opaque(color()));
}

void Sprite::fillWith(Geometry& into, const SpriteImage& image, Vec4 uv, Color color) const {
    const Patch all{drawingRect(), uv};
    if (all.at.width <= 0 || all.at.height <= 0) return;
    switch (type_) {
        case Type::Simple: into.quad(all.at, uv, color); break;
        case Type::Sliced: {
            const Vec2 natural(image.width, image.height);
            // Borders keep their size; a widget smaller than both of them squeezes them.
            const float x = std::min(1.0f, all.at.width / std::max(image.border.x + image.border.z, 1.0f));
            const float y = std::min(1.0f, all.at.height / std::max(image.border.y + image.border.w, 1.0f));
            const float squeeze = std::min(x, y);
            const std::array<float, 4> atX{0, image.border.x * squeeze, all.at.width - image.border.z * squeeze,
                                           all.at.width};
            const std::array<float, 4> atY{0, image.border.y * squeeze, all.at.height - image.border.w * squeeze,
                                           all.at.height};
            const std::array<float, 4> u{0, image.border.x / natural.x, 1 - image.border.z / natural.x, 1};
            const std::array<float, 4> v{0, image.border.y / natural.y, 1 - image.border.w / natural.y, 1};
            for (std::size_t row = 0; row < 3; ++row)
                for (std::size_t column = 0; column < 3; ++column) {
                    const Rect at{all.at.x + atX[column], all.at.y + atY[row], atX[column + 1] - atX[column],
                                  atY[row + 1] - atY[row]};
                    if (at.width > 0.01f && at.height > 0.01f)
                        into.quad(at,
                                  {uv.x + (uv.z - uv.x) * u[column], uv.y + (uv.w - uv.y) * v[row],
                                   uv.x + (uv.z - uv.x) * u[column + 1], uv.y + (uv.w - uv.y) * v[row + 1]},
                                  color);
                }
            break;
        }
        case Type::Tiled: {
            constexpr float mostTiles = 256;  // along a side
            const Vec2 step = glm::max(Vec2(std::max(image.width, 1), std::max(image.height, 1)),
                                       Vec2(all.at.width, all.at.height) / mostTiles);
            for (float y = 0; y < all.at.height; y += step.y)
                for (float x = 0; x < all.at.width; x += step.x) {
                    const Patch tile{{all.at.x + x, all.at.y + y, step.x, step.y}, uv};
                    const Patch seen = tile.part(0, 0, std::min(1.0f, (all.at.width - x) / step.x),
                                                 std::min(1.0f, (all.at.height - y) / step.y));
                    into.quad(seen.at, seen.uv, color);
                }
            break;
        }
        case Type::Filled: {
            if (amount_ <= 0) break;
            if (direction_ == Fill::Radial) return fillRadial(into, all, amount_, inverted_, color);
            const float from = inverted_ ? 1 - amount_ : 0, to = inverted_ ? 1 : amount_;
            const Patch part = direction_ == Fill::Horizontal ? all.part(from, 0, to, 1) : all.part(0, from, 1, to);
            into.quad(part.at, part.uv, color);
            break;
        }
    }
}

// ---- Picture

void Picture::setTexture(std::shared_ptr<Texture> texture) {
    if (texture == texture_) return;
    texture_ = std::move(texture);
    markChanged();
}

void Picture::setUv(Rect part) {
    if (part == uv_) return;
    uv_ = part;
    markChanged();
}

void Picture::setNaturalSize() {
    if (texture_) setSize(texture_->width, texture_->height);
}

void Picture::fill(Geometry& into) {
    if (texture_)
        into.quad(drawingRect(), {uv_.x, 1 - uv_.y, uv_.x + uv_.width, 1 - uv_.y - uv_.height},
                  isBlack() ? Color{} : opaque(color()));
}

}  // namespace engine::ui
