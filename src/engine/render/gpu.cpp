/*
 * Fills OpenGL objects from meshes and textures and refills them when their version differs from
 * the one last seen. GpuCache looks up an entry by address, compares versions, and hands the
 * object to one of the upload functions; target() builds on texture() by adding a framebuffer and
 * depth storage. Entries hold weak pointers, so the cache keeps nothing alive, and sweep() drops
 * entries whose object is gone. An OpenGL context must be current throughout, also when entries
 * are destroyed.
 */
#include "engine/render/gpu.h"

#include <cstddef>
#include <stdexcept>

#include "engine/render/changed_rows.h"
#include "engine/render/renderer.h"

namespace engine {

namespace {

// One vertex as it lies in the buffer, 36 bytes. The attribute pointers in upload() describe the
// same types and sizes, so change both together. The fourth byte of the normal only keeps uv on a
// four-byte boundary.
struct Corner {
    Vec3 position;
    std::int8_t normal[4];
    Vec2 uv;
    std::uint8_t color[4];
    std::uint8_t bone[4], weight[4];
};

// Adding a half rounds to the nearest step: 0.5 gives 127.5 + 0.5 = 128.
std::uint8_t byte(float part) { return std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

std::vector<Corner> corners(const Mesh& mesh) {
    std::vector<Corner> all(mesh.vertices.size());
    for (std::size_t i = 0; i < all.size(); ++i) {
        Corner& to = all[i];
        to.position = mesh.vertices[i];
        // Lists shorter than the vertices are filled with defaults, here a normal that points up.
        const Vec3 n = i < mesh.normals.size() ? mesh.normals[i] : Vec3(0, 1, 0);
        for (int axis = 0; axis < 3; ++axis) to.normal[axis] = std::int8_t(std::clamp(n[axis], -1.f, 1.f) * 127);
        to.normal[3] = 0;
        to.uv = i < mesh.uv.size() ? mesh.uv[i] : Vec2(0);
        const Color c = i < mesh.colors.size() ? mesh.colors[i] : Color{};
        to.color[0] = byte(c.r), to.color[1] = byte(c.g), to.color[2] = byte(c.b), to.color[3] = byte(c.a);
        for (std::size_t k = 0; k < 4; ++k) {
            // A mesh with weights has four bones for each vertex, one without has a single bone.
            // Slot 1 of vertex 2 is entry 9 in the first case; in the second only slot 0 reads the
            // list, at entry 2, and gets the full weight of 255.
            const std::size_t each = mesh.weights.empty() ? 1 : 4, place = i * each + k;
            to.bone[k] = k < each && place < mesh.bones.size() ? mesh.bones[place] : 0;
            to.weight[k] = mesh.weights.empty() ? (k ? 0 : 255) : place < mesh.weights.size() ? mesh.weights[place] : 0;
        }
    }
    return all;
}

// The farthest corner from the mesh's origin, or from the bones that move it.
float reachOf(const Mesh& mesh, const std::vector<Corner>& corners) {
    float reach = 0;
    for (const Corner& corner : corners)
        for (std::size_t k = 0; k < 4 && corner.weight[k]; ++k) {
            // A bone without a bind matrix falls back to the distance from the mesh's origin.
            const bool bound = corner.bone[k] < mesh.binds.size();
            const Vec3 at = bound ? Vec3(mesh.binds[corner.bone[k]] * Vec4(corner.position, 1)) : corner.position;
            reach = std::max(reach, glm::length(at));
        }
    return reach;
}

// With a buffer bound, OpenGL reads the pointer argument as a byte offset into it.
const void* at(std::size_t offset) { return reinterpret_cast<const void*>(offset); }

void upload(const Mesh& mesh, GpuMesh& to) {
    const std::vector<Corner> all = corners(mesh);
    // The vertex array must be bound first: it remembers the index buffer and, for each attribute,
    // the vertex buffer bound at the time of the call.
    glBindVertexArray(to.shape());
    glBindBuffer(GL_ARRAY_BUFFER, to.vertices());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(all.size() * sizeof(Corner)), all.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, to.indices());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.triangles.size() * sizeof(std::uint32_t)),
                 mesh.triangles.data(), GL_STATIC_DRAW);
    constexpr GLsizei step = sizeof(Corner);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, step, at(offsetof(Corner, position)));
    glVertexAttribPointer(1, 3, GL_BYTE, GL_TRUE, step, at(offsetof(Corner, normal)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, step, at(offsetof(Corner, uv)));
    glVertexAttribPointer(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, step, at(offsetof(Corner, color)));
    glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, step, at(offsetof(Corner, bone)));
    glVertexAttribPointer(5, 4, GL_UNSIGNED_BYTE, GL_TRUE, step, at(offsetof(Corner, weight)));
    for (GLuint i = 0; i < 6; ++i) glEnableVertexAttribArray(i);
    // Unbinding keeps a later index buffer binding from landing in this mesh's vertex array.
    glBindVertexArray(0);
    to.indexCount = GLsizei(mesh.triangles.size());
    to.reach = reachOf(mesh, all);
}

// Triangles that point outside their mesh would crash some drivers.
bool sound(const Mesh& mesh) {
    return std::all_of(mesh.triangles.begin(), mesh.triangles.end(),
                       [&](std::uint32_t i) { return i < mesh.vertices.size(); });
}

void upload(const Texture& texture, GpuTexture& to) {
    // With the size unchanged the storage is reused, and a texture without enough pixels keeps
    // what was drawn into it. Another size allocates anew, from the pixels or from zeros.
    const bool same = to.width == texture.width && to.height == texture.height;
    const std::size_t size = std::size_t(texture.width) * std::size_t(texture.height) * 4;
    const bool drawnInto = texture.pixels.size() < size;
    // Nothing to see until a camera draws into it; what a new texture holds by itself differs between drivers.
    const std::vector<std::uint8_t> blank(drawnInto && !same ? size : 0);
    const void* pixels = drawnInto ? (same ? nullptr : blank.data()) : texture.pixels.data();
    glBindTexture(GL_TEXTURE_2D, to.texture());
    if (same && pixels)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, texture.width, texture.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    else if (!same)
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.width, texture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    to.width = texture.width;
    to.height = texture.height;
    // Only level 0 is filled, and OpenGL's default filter wants mipmaps, without which the texture
    // would be incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    const GLint wrap = texture.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

// Its pixels end with the last row in use.
void uploadAtlas(const Texture& atlas, GpuTexture& to) {
    const std::size_t row = std::size_t(atlas.width) * 4;
    // Taking the rows also resets the shared record, so the next upload sends only what changes
    // from here on.
    ChangedRows rows = std::exchange(changedAtlasRows(), {});
    // A new entry first gets zeroed storage of the full size, since the pixels may cover only its
    // upper rows of data; then all rows present are sent, whatever the record said.
    if (to.width != atlas.width) {
        upload({.width = atlas.width, .height = atlas.height}, to);
        rows = {0, int(atlas.pixels.size() / row)};
    }
    glBindTexture(GL_TEXTURE_2D, to.texture());
    // For a width of 256 a row is 1024 bytes, so rows 3 up to but not including 5 start at byte
    // 3072 and make two rows.
    if (rows.end > rows.first)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, atlas.width, rows.end - rows.first, GL_RGBA, GL_UNSIGNED_BYTE,
                        atlas.pixels.data() + std::size_t(rows.first) * row);
}

// The entry of an object; a new one when another object has taken the address of one that is gone.
template <class Entry, class Thing>
Entry& entryOf(std::unordered_map<const void*, Entry>& all, const std::shared_ptr<Thing>& thing) {
    // A key seen for the first time gets an entry with an empty weak pointer, which counts as
    // expired, so new and stale entries take the same path.
    Entry& entry = all[thing.get()];
    if (entry.of.expired()) {
        // Move assignment swaps the OpenGL names into the temporary, whose destructor deletes
        // them.
        entry = Entry{};
        entry.of = thing;
    }
    return entry;
}

}  // namespace

GpuMesh& GpuCache::mesh(const std::shared_ptr<Mesh>& mesh) {
    GpuMesh& entry = entryOf(meshes_, mesh);
    if (entry.version != mesh->version) {
        // Noted before the check, so a mesh that fails it is not checked again until its version
        // changes; its index count of 0 leaves nothing to draw.
        entry.version = mesh->version;
        if (sound(*mesh))
            upload(*mesh, entry);
        else
            entry.indexCount = 0;
    }
    return entry;
}

GpuTexture& GpuCache::texture(const std::shared_ptr<Texture>& texture) {
    GpuTexture& entry = entryOf(textures_, texture);
    if (entry.version != texture->version) {
        entry.version = texture->version;
        // The atlas is told apart by identity and sends only its changed rows.
        texture == uiAtlas() ? uploadAtlas(*texture, entry) : upload(*texture, entry);
    }
    return entry;
}

GpuTexture& GpuCache::target(const std::shared_ptr<Texture>& texture) {
    // Comes first because it allocates the colour storage and sets the width and height that the
    // depth buffer copies.
    GpuTexture& entry = this->texture(texture);
    // The attachments are made once for each entry. This return binds no framebuffer while the
    // first call leaves one bound, so callers can't count on either.
    if (entry.target) return entry;
    entry.target = true;
    glBindRenderbuffer(GL_RENDERBUFFER, entry.depth());
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, entry.width, entry.height);
    glBindFramebuffer(GL_FRAMEBUFFER, entry.framebuffer());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, entry.texture(), 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, entry.depth());
    return entry;
}

// Colour and depth need the same sample count, or the framebuffer is incomplete. When this throws,
// the members already built are destroyed and free their names. On success the new framebuffer
// stays bound.
Canvas::Canvas(int width, int height, int samples) {
    glBindRenderbuffer(GL_RENDERBUFFER, color());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
    glBindRenderbuffer(GL_RENDERBUFFER, depth());
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, color());
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth());
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("The graphics driver can't draw into a picture of this size");
}

// Erasing an entry deletes its OpenGL objects. References handed out earlier hold only as long as
// their mesh or texture is alive or no sweep has run.
void GpuCache::sweep() {
    std::erase_if(meshes_, [](const auto& one) { return one.second.of.expired(); });
    std::erase_if(textures_, [](const auto& one) { return one.second.of.expired(); });
}

}  // namespace engine
