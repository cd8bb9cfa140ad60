// Draws everything into a framebuffer of its own, so that pictures are the same whatever window shows them.
#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/base/clock.h"
#include "engine/render/brush.h"
#include "engine/render/lines.h"
#include "engine/render/shadow_map.h"
#include "engine/render/ui_painter.h"
#include "engine/scene/visuals.h"

namespace engine {

namespace {

constexpr float smallOnScreen = 130;  // pixels from a figure's middle to its farthest point
constexpr int transparent = 3000;     // the first queue of what can be seen through
constexpr int portion = 4000;         // triangles that a software driver gets at a time

// One thing to draw: a mesh with one of its materials, or a range of the stream. The raw pointers
// reach into renderers and materials, so items hold only within the draw call that collected them.
// mesh points at the renderer's own member, which lets drawMesh tell the plain mesh by its
// address.
struct Item {
    const MeshRenderer* renderer = nullptr;  // none: a part of the stream
    const std::shared_ptr<Mesh>* mesh = nullptr;
    const Material* material = nullptr;
    ShaderFamily family;
    int first = 0, count = 0;
    std::shared_ptr<Texture> texture;
    bool additive = false;
    int queue = transparent, order = 0;
    float distance = 0;
};

template <class Map, class T> T valueOf(const Map& map, std::string_view name, T otherwise) {
    const auto found = map.find(name);
    return found == map.end() ? otherwise : found->second;
}

Vec4 vec(Color c) { return {c.r, c.g, c.b, c.a}; }

bool sees(const Camera& camera, const Component& part) { return camera.layers >> part.object().layer & 1; }

// The radius of a sphere that holds the whole figure, wherever its bones are.
float reachOf(const MeshRenderer& renderer, const GpuMesh& mesh) {
    const Vec3 scale = glm::abs(renderer.object().worldScale());
    float farthest = 0;
    for (const auto& bone : renderer.bones)
        if (bone) farthest = std::max(farthest, glm::distance(bone->position(), renderer.object().position()));
    // A bound rather than the exact size: mesh reach 1 at scale 2 with a bone 0.5 away gives 2.5.
    // Too large only costs a draw; too small would make figures vanish at the edge of the picture.
    return mesh.reach * std::max({scale.x, scale.y, scale.z}) + farthest;
}

bool inside(const std::array<Vec4, 6>& planes, Vec3 center, float radius) {
    return std::all_of(planes.begin(), planes.end(),
                       [&](const Vec4& p) { return glm::dot(Vec3(p), center) + p.w >= -radius; });
}

ViewBlock lightOf(const Camera& camera) {
    const Environment& around = environment();
    ViewBlock view{};
    view.eye = Vec4(camera.object().position(), 1);
    view.sky = vec(around.ambientSky);
    view.ground = vec(around.ambientGround);
    view.fogColor = vec(around.fogColor);
    // Fog from 20 to 70 is stored as 20 and 0.02. When the end isn't beyond the start the range
    // stays zero, which also avoids dividing by zero.
    if (around.fogEnd > around.fogStart) view.fogRange = {around.fogStart, 1 / (around.fogEnd - around.fogStart), 0, 0};
    int lamps = 0;
    for (const Light* light : Light::all()) {
        if (!sees(camera, *light)) continue;
        const Vec4 color = vec(light->color) * light->intensity;
        if (!light->directional && lamps < maxLamps) {
            // The inverse range is above 0 for a lamp and 0 in unused places, which is how draw
            // knows whether there are lamps at all. Those beyond maxLamps are left out.
            view.lampPlace[lamps] = Vec4(light->object().position(), 1 / std::max(light->range, 0.01f));
            view.lampColor[lamps++] = color;
        } else if (light->directional && view.sunColor == Vec4(0)) {  // the first is the sun
            view.sunDirection = Vec4(-light->object().forward(), light->shadowStrength);
            view.sunColor = color;
        }
    }
    return view;
}

// Runs a frame from moving particles to the finished picture. Each camera collects items, sorts
// them and draws them into scene() or its own target; then the smooth canvas, if used, is copied
// to frame_ and the interface painted on top. capture and present read frame_, so they show the
// last finished frame.
class GlRenderer final : public Renderer {
public:
    GlRenderer() {
        const auto* driver = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
        // llvmpipe draws on the processor, so smoothing starts switched off there. setSmooth also
        // makes the canvases, through resize, so the constructor can't do without it.
        software_ = std::string_view(driver ? driver : "").starts_with("llvmpipe");
        setSmooth(!software_);
    }

    void resize(int width, int height) override {
        Renderer::resize(std::max(width, 1), std::max(height, 1));
        frame_ = Canvas(width_, height_, 0);
        smoothFrame_ = smooth_ ? Canvas(width_, height_, 4) : Canvas();
    }

    void setSmooth(bool smooth) override {
        smooth_ = smooth;
        shadows_.setSmooth(smooth);
        resize(width_, height_);
    }

    void frame() override {
        brush_.counts = {};
        // Once a frame and before any camera draws, so that several cameras show the same moment
        // and time doesn't run faster with each.
        advanceParticles(clock().deltaTime());
        advanceLines(clock().deltaTime());
        fresh_ = false;
        Renderer::frame();
        // No camera drew into the picture, so the last frame would still show.
        if (!fresh_) clearScene();
        if (smooth_) copy(smoothFrame_.framebuffer(), frame_.framebuffer(), width_, height_);
        // The interface comes after the copy, which would otherwise overwrite it.
        glBindFramebuffer(GL_FRAMEBUFFER, frame_.framebuffer());
        painter_.draw(brush_, uiFrame(), width_, height_);
        if (clock().frameCount() % 64 == 0) brush_.cache.sweep();
    }

    void present(int width, int height) override { copy(frame_.framebuffer(), 0, width, height); }

    Texture capture() override {
        Texture picture;
        picture.width = width_;
        picture.height = height_;
        const std::size_t row = std::size_t(width_) * 4, rows = std::size_t(height_);
        std::vector<std::uint8_t> fromBelow(row * rows);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, frame_.framebuffer());
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, fromBelow.data());
        picture.pixels.resize(fromBelow.size());
        // OpenGL hands over the bottom row first: of 3 rows, row 0 comes from row 2.
        for (std::size_t y = 0; y < rows; ++y)
            std::copy_n(fromBelow.data() + (rows - 1 - y) * row, row, picture.pixels.data() + y * row);
        // Whatever alpha clearing and blending have left, the picture is made solid.
        for (std::size_t i = 3; i < picture.pixels.size(); i += 4) picture.pixels[i] = 255;
        return picture;
    }

    Texture read(const RenderTarget& target) override {
        Texture picture = Renderer::read(target);
        // No rows are reversed as in capture, since draw has already turned what goes into a
        // target.
        glBindFramebuffer(GL_READ_FRAMEBUFFER, brush_.cache.target(target.texture).framebuffer());
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
        return picture;
    }

    RenderCounts counts() const override { return brush_.counts; }

protected:
    void draw(Camera& camera) override {
        const Place place = placeOf(camera);
        if (place.width <= 0 || place.height <= 0) return;
        // Must come before collectStream: it empties items_, and the other only adds to it.
        collectMeshes(camera);
        collectStream(camera);
        // Solid items at 5 and 20 are drawn 5 first, so the depth test can spare hidden pixels;
        // see-through ones 20 first. Being stable, the sort keeps the materials of a mesh in their
        // order.
        std::stable_sort(items_.begin(), items_.end(), [](const Item& a, const Item& b) {
            if (a.queue != b.queue) return a.queue < b.queue;
            if (a.order != b.order) return a.order < b.order;
            // The near ones hide the far ones; those that can be seen through are laid over them.
            return a.queue < transparent ? a.distance < b.distance : a.distance > b.distance;
        });

        ViewBlock view = lightOf(camera);
        // Textures are read from the top row down, so what is drawn into one stands on its head.
        const Mat4 turned = glm::scale(Mat4(1), {1, camera.target ? -1 : 1, 1});
        view.viewProjection = turned * camera.projection() * camera.view();
        const bool shaded = view.sunDirection.w > 0 && environment().quality > 0 && !casters_.empty() &&
                            shadows_.draw(brush_, camera, casters_, view);

        // A camera on the left half clears only its half; without clearScene the right half would
        // keep the last frame. One that clears the whole picture saves that extra clear.
        const bool all = camera.clears && !place.x && !place.y && place.width == width_ && place.height == height_;
        if (!camera.target && !fresh_ && !all) clearScene();
        fresh_ = fresh_ || !camera.target;
        glBindFramebuffer(GL_FRAMEBUFFER, place.framebuffer);
        glViewport(place.x, place.y, place.width, place.height);
        // glClear ignores the viewport but heeds the scissor, so this keeps a camera from wiping
        // its neighbours.
        glEnable(GL_SCISSOR_TEST);
        glScissor(place.x, place.y, place.width, place.height);
        // Before glClear, because clearing depth has no effect while depth writing is off, as a
        // see-through item leaves it.
        setBlend(Blend::Opaque);
        glClearColor(camera.clearColor.r, camera.clearColor.g, camera.clearColor.b, camera.clearColor.a);
        // Depth goes even when colour stays, so this camera's things lie over those of earlier
        // cameras.
        glClear(GL_DEPTH_BUFFER_BIT | (camera.clears ? GL_COLOR_BUFFER_BIT : 0u));

        brush_.setView(view);
        brush_.upload(stream_);
        glEnable(GL_DEPTH_TEST);
        // Turning the picture upside down also reverses the winding of its triangles; without the
        // switch the wrong sides would be culled.
        glFrontFace(camera.target ? GL_CCW : GL_CW);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, shadows_.texture());
        glActiveTexture(GL_TEXTURE0);
        // Starts at the present count, which already holds the triangles of earlier cameras in
        // this frame. Only meshes count: drawStream adds a draw call but no triangles.
        int handedOver = brush_.counts.triangles;
        for (const Item& item : items_) {
            // It fills no pixel before it is told to; then it does so while the next meshes are prepared. A graphics
            // chip would only lose time by it.
            if (software_ && brush_.counts.triangles - handedOver > portion) {
                glFlush();
                handedOver = brush_.counts.triangles;
            }
            if (item.renderer) {
                glEnable(GL_CULL_FACE);
                drawMesh(item, shaded, view.lampPlace[0].w > 0);
            } else {
                glDisable(GL_CULL_FACE);
                brush_.drawStream(item.first, item.count, item.texture, item.additive);
            }
        }
        glDisable(GL_CULL_FACE);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_SCISSOR_TEST);
    }

private:
    struct Place {
        GLuint framebuffer;
        int x, y, width, height;
    };

    void clearScene() {
        glBindFramebuffer(GL_FRAMEBUFFER, scene().framebuffer());
        glDisable(GL_SCISSOR_TEST);
        setBlend(Blend::Opaque);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }

    const Canvas& scene() const { return smooth_ ? smoothFrame_ : frame_; }

    void copy(GLuint from, GLuint to, int width, int height) const {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
        glDisable(GL_SCISSOR_TEST);
        const bool same = width == width_ && height == height_;
        glBlitFramebuffer(0, 0, width_, height_, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                          same ? GL_NEAREST : GL_LINEAR);
    }

    Place placeOf(const Camera& camera) {
        GLuint framebuffer = scene().framebuffer();
        int width = width_, height = height_;
        if (camera.target && camera.target->texture) {
            const GpuTexture& texture = brush_.cache.target(camera.target->texture);
            framebuffer = texture.framebuffer();
            width = texture.width;
            height = texture.height;
        }
        const auto pixel = [](float part, int size) { return int(std::lround(part * float(size))); };
        const Rect& part = camera.viewport;
        // Edges are rounded, not widths, so neighbours meet without gap or overlap: at 101 pixels
        // two halves run from 0 to 51 and from 51 to 101.
        const int x = pixel(part.x, width), y = pixel(part.y, height);
        return {framebuffer, x, y, pixel(part.x + part.width, width) - x, pixel(part.y + part.height, height) - y};
    }

    void collectMeshes(const Camera& camera) {
        items_.clear();
        casters_.clear();
        const std::array<Vec4, 6> planes = camera.planes();
        const Vec3 eye = camera.object().position();
        // How many pixels a unit covers at distance 1: height 720 and 60 degrees give about 624. A
        // figure of reach 1 then takes its plain mesh beyond 4.8 units, which is 624 / 130.
        const float pixelsPerUnit = float(camera.pixelHeight()) / (2 * std::tan(glm::radians(camera.fieldOfView) / 2));
        for (const MeshRenderer* one : MeshRenderer::all()) {
            if (!one->mesh || one->mesh->triangles.empty() || !sees(camera, *one)) continue;
            const Vec3 center = one->object().position();
            const float reach = reachOf(*one, brush_.cache.mesh(one->mesh)), distance = glm::distance(eye, center);
            // Before the check against the planes, since a figure out of view can throw its shadow
            // into it.
            if (one->castsShadow) casters_.push_back({one, center, reach});
            if (!inside(planes, center, reach)) continue;
            const bool small = one->plainMesh && reach * pixelsPerUnit < smallOnScreen * distance;
            for (const auto& material : one->sharedMaterials()) {
                if (!material) continue;
                Item& item = items_.emplace_back();
                item.renderer = one;
                item.mesh = small ? &one->plainMesh : &one->mesh;
                item.material = material.get();
                item.family = shaderFamily(material->shader);
                const bool solid = item.family.blend == Blend::Opaque;
                // A see-through material with queue 2000 is lifted to 3000, among the items that
                // are sorted from far to near.
                item.queue = solid ? material->renderQueue : std::max(material->renderQueue, transparent);
                item.order = one->sortingOrder;
                item.distance = distance;
            }
        }
    }

    // Particles, trails, bolts.
    void collectStream(const Camera& camera) {
        stream_.clear();
        const Object& eye = camera.object();
        const ViewAxes axes{eye.position(), eye.right(), eye.up()};
        // Appends one part's triangles and makes an item of the range, or returns null when the
        // camera doesn't see the part or nothing was added. The pointer holds only until the next
        // item is added, as items_ may then move.
        const auto add = [&](const Component& part, const auto& append) -> Item* {
            const std::size_t first = stream_.size();
            if (!sees(camera, part)) return nullptr;
            append();
            if (stream_.size() == first) return nullptr;
            Item& item = items_.emplace_back();
            item.first = int(first);
            item.count = int(stream_.size() - first);
            item.distance = glm::distance(axes.eye, part.object().position());
            return &item;
        };
        for (const ParticleSystem* one : ParticleSystem::all()) {
            if (!one->rendered) continue;
            if (Item* item = add(*one, [&] { append(*one, axes, stream_); })) {
                item->texture = one->texture;
                item->additive = one->additive;
                item->order = one->sortingOrder;
            }
        }
        for (const Lines* one : Lines::all())
            if (Item* item = add(*one, [&] { one->append(axes, stream_); })) item->additive = one->additive;
    }

    void drawMesh(const Item& item, bool shaded, bool lamps) {
        const Material& material = *item.material;
        unsigned parts = item.family.parts;
        const bool plain = item.mesh == &item.renderer->plainMesh;  // shadows on it would be a few pixels
        if (!shaded || plain || !item.renderer->receivesShadow) parts &= ~Shadowed;
        const auto texture = valueOf(material.textures, "_MainTex", std::shared_ptr<Texture>());
        if (texture) parts |= Textured;
        if (const auto mask = valueOf(material.textures, "_MaskTex", std::shared_ptr<Texture>())) {
            parts |= Masked;
            const GLuint uploaded = brush_.cache.texture(mask).texture();
            // Unit 2 is where Program looks for the mask. Unit 0 is made active again because the
            // main texture is bound below without naming a unit.
            glActiveTexture(GL_TEXTURE2);
            glBindTexture(GL_TEXTURE_2D, uploaded);
            glActiveTexture(GL_TEXTURE0);
        }
        if (lamps && (parts & Lit)) parts |= Lamps;
        // Each combination of parts has its own program, so a bit set after this line would go
        // unnoticed. use must precede the glUniform calls, which act on the current program.
        const Program& program = brush_.meshProgram(parts);
        program.use();
        setBlend(item.family.blend);
        const auto color = [&](const char* name) { return valueOf(material.colors, name, Color{}); };
        const Color tint = color("_Color") * color("_TintColor") * color("_AmbientColor"), rim = color("_RimColor");
        glUniform4f(program.tint, tint.r, tint.g, tint.b, tint.a);
        glUniform4f(program.rim, rim.r, rim.g, rim.b, rim.a);
        if (texture) {
            const Vec4 area = valueOf(material.vectors, "_MainTex_ST", Vec4(1, 1, 0, 0));  // size and offset
            glUniform4f(program.uvArea, area.x, area.y, area.z, area.w);
            glBindTexture(GL_TEXTURE_2D, brush_.cache.texture(texture).texture());
        }
        brush_.drawMesh(*item.renderer, *item.mesh, program);
    }

    Brush brush_;
    ShadowMap shadows_;
    UiPainter painter_;
    Canvas frame_, smoothFrame_;
    bool smooth_ = false, software_ = false;
    bool fresh_ = false;  // nothing of the last frame is left; a camera that fills the picture sees to that itself
    std::vector<Item> items_;
    std::vector<Caster> casters_;
    Stream stream_;
};

}  // namespace

std::unique_ptr<Renderer> makeRenderer() {
    // Stays 0 when the context is too old to know this query, so such a driver is refused as well.
    // A context must be current before the call.
    GLint major = 0;
    glGetIntegerv(GL_MAJOR_VERSION, &major);
    if (major < 3) throw std::runtime_error("The graphics driver offers no OpenGL ES 3");
    return std::make_unique<GlRenderer>();
}

}  // namespace engine
