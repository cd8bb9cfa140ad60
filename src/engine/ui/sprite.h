// Icons and frames from the common atlas, and pictures with a texture of their own.
#pragma once
#include <string>

#include "engine/ui/widget.h"

namespace engine::ui {

struct SpriteImage;

class Sprite : public Widget {
public:
    DECLARE_COMPONENT(Sprite)

    const std::string& spriteName() const { return name_; }
    // Empty: nothing is drawn. An unknown name too; it is logged once.
    void setSprite(std::string name);
    const std::string& atlasName() const { return atlas_; }
    void setAtlas(std::string name);

    enum class Type : std::uint8_t { Simple, Sliced, Tiled, Filled };
    Type type() const { return type_; }
    void setType(Type type);
    enum class Fill : std::uint8_t { Horizontal, Vertical, Radial };
    Fill fillDirection() const { return direction_; }
    void setFillDirection(Fill direction);
    float fillAmount() const { return amount_; }
    void setFillAmount(float amount);  // 0 to 1
    bool fillInverted() const { return inverted_; }
    void setFillInverted(bool inverted);
    // Keeps width to height as in the picture when one of them is set.
    enum class AspectLock : std::uint8_t { Free, ByWidth, ByHeight };
    void setAspectLock(AspectLock lock);

    void setSize(int width, int height) override;
    void setNaturalSize() override;
    void fill(Geometry&) override;

protected:
    // The picture behind the name in the atlas, or none. Good until the next frame.
    const SpriteImage* image() const;
    // By type; uv: the part of the atlas, left, bottom, right, top.
    void fillWith(Geometry& into, const SpriteImage& image, Vec4 uv, Color color) const;

private:
    std::string name_, atlas_;
    Type type_ = Type::Simple;
    Fill direction_ = Fill::Horizontal;
    AspectLock lock_ = AspectLock::Free;
    float amount_ = 1;
    bool inverted_ = false;
};

// A texture of its own: large pictures loaded by name, and live previews of cameras.
class Picture : public Widget {
public:
    DECLARE_COMPONENT(Picture)
    std::shared_ptr<Texture> texture() const override { return texture_; }
    void setTexture(std::shared_ptr<Texture> texture);  // none: nothing is drawn
    Rect uv() const { return uv_; }
    void setUv(Rect part);
    void setNaturalSize() override;
    void fill(Geometry&) override;

private:
    std::shared_ptr<Texture> texture_;
    Rect uv_{0, 0, 1, 1};
};

}  // namespace engine::ui
