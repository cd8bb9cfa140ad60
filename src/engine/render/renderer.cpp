/*
 * Runs the cameras of a frame with their components' hooks around each drawing, and holds the
 * state shared by the whole program: the renderer in use, the interface's frame, its atlas and the
 * atlas rows still to be uploaded. These are made on first use.
 */
#include "engine/render/renderer.h"

#include "engine/render/changed_rows.h"
#include "engine/scene/inside.h"
#include "engine/scene/visuals.h"

namespace engine {

void Renderer::resize(int width, int height) {
    width_ = width;
    height_ = height;
}

void Renderer::frame() {
    // Handles in a list of our own, as hooks may destroy cameras or add some during the loop; an
    // emptied handle is skipped.
    std::vector<Handle<Camera>> cameras(Camera::all().begin(), Camera::all().end());
    std::stable_sort(cameras.begin(), cameras.end(), [](const auto& a, const auto& b) {
        // Pictures for widgets before what may show them.
        return std::pair(!a->target, a->order) < std::pair(!b->target, b->order);
    });
    for (const auto& camera : cameras)
        if (camera) render(*camera);
}

void Renderer::render(Camera& camera) {
    const Handle<Camera> still = &camera;
    const std::vector<Component*> parts = camera.object().components();
    for (Component* part : parts)
        if (part->working()) guarded(*part, "onBeforeRender", [part] { part->onBeforeRender(); });
    // A hook may have destroyed the camera, and then neither drawing nor the later hooks may run.
    if (!still) return;
    draw(camera);
    for (Component* part : parts)
        if (part->working()) guarded(*part, "onAfterRender", [part] { part->onAfterRender(); });
}

static Texture blank(int width, int height) {
    Texture picture;
    picture.width = width;
    picture.height = height;
    // Opaque white.
    picture.pixels.assign(std::size_t(width) * std::size_t(height) * 4, 255);
    return picture;
}
Texture Renderer::capture() { return blank(width_, height_); }
Texture Renderer::read(const RenderTarget& target) { return blank(target.texture->width, target.texture->height); }

std::unique_ptr<Renderer> makeNullRenderer() { return std::make_unique<Renderer>(); }

static std::unique_ptr<Renderer>& current() {
    static std::unique_ptr<Renderer> one = makeNullRenderer();
    return one;
}
Renderer& renderer() { return *current(); }
// Replacing destroys the previous renderer, so references from renderer() must not be kept across
// this call. Null brings the null twin back.
void setRenderer(std::unique_ptr<Renderer> one) { current() = one ? std::move(one) : makeNullRenderer(); }

UiFrame& uiFrame() {
    static UiFrame one;
    return one;
}

ChangedRows& changedAtlasRows() {
    static ChangedRows rows;
    return rows;
}

// The same object on every call, which the texture cache relies on to recognise the atlas. It
// starts with a size but no pixels set here.
std::shared_ptr<Texture> uiAtlas() {
    static const auto one = [] {
        auto atlas = std::make_shared<Texture>();
        atlas->name = "interface atlas";
        atlas->width = atlas->height = atlasSize;
        return atlas;
    }();
    return one;
}

}  // namespace engine
