/*
 * Turns the bytes of a binary glTF file into objects, meshes, materials and clips, either below a
 * given root or as the roots of a scene. The views are checked against their buffers before
 * tinygltf parses the bytes. A Reader then builds the nodes depth first, runs the work that had to
 * wait for all objects, makes the clips and at last fills in the values from the extras. Points
 * and rotations are mirrored in x as they come in, and triangles are turned over to match. Trouble
 * on the way is thrown, the Reader destroys the top objects it made, and readInto logs the reason,
 * after which readModel or buildScene puts something plain in its place.
 */
#include "engine/assets/model.h"

#include <array>
#include <cmath>
#include <fstream>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <set>
#include <stdexcept>

#include "engine/assets/authored.h"
#include "engine/assets/gltf/gltf.h"
#include "engine/assets/picture.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/render/shaders.h"

namespace engine {
namespace {

using tinygltf::Accessor;

// A model's x points to its left, ours to its right.
Vec3 mirrored(Vec3 at) { return {-at.x, at.y, at.z}; }
// Mirroring in x reverses turns about y and z and keeps those about x: a quarter turn about y,
// (0.7, 0, 0.7, 0), becomes (0.7, 0, -0.7, 0).
Quat mirrored(Quat turn) { return {turn.w, turn.x, -turn.y, -turn.z}; }

// The file's cameras and lights look along -z, ours along z: such a node is turned round, and its children back.
const Quat halfTurn(0, 0, 1, 0);
// build and placed both ask this, so that the turn given to a node and the one taken from its
// children cancel out. Two half turns multiply to minus the identity quaternion, which is the same
// rotation as none.
bool looksBack(const tinygltf::Node& node) { return node.camera >= 0 || node.extensions.count("KHR_lights_punctual"); }

// tinygltf leaves the list empty when the file gives no value, so the fallback is the default that
// the caller wants.
Vec3 vectorOf(const std::vector<double>& numbers, Vec3 otherwise) {
    return numbers.size() == 3 ? Vec3(float(numbers[0]), float(numbers[1]), float(numbers[2])) : otherwise;
}

// Good for one call of read: a second would find its nodes already built and throw. It refers to
// the tinygltf model, which must outlive it, and the maps of pictures and meshes use addresses
// inside that model as keys.
class Reader {
public:
    Reader(const tinygltf::Model& model, std::string_view file) : model_(model), name_(file) {}
    // Below that root, or as the roots of a scene. Nothing of it is left when it throws.
    std::vector<std::shared_ptr<const Clip>> read(Object* root);

private:
    // All values of an accessor as floats, so many a value; integers count as fractions when it says so.
    std::vector<float> floats(int accessor, int width) const;
    std::vector<Vec3> points(int accessor) const;
    void build(int node, Object* parent, bool parentLooksBack, int depth);
    void place(Object& object, int node) const;
    Vec3 placed(int node, Vec3 position) const;
    Quat placed(int node, Quat rotation) const;
    void addCamera(Object& object, const tinygltf::Camera& from) const;
    void addLight(Object& object, const tinygltf::Light& from) const;
    Object* find(std::string_view path) const;
    std::shared_ptr<Texture> picture(const tinygltf::Image& image, bool repeats);
    std::shared_ptr<Texture> picture(std::string_view name);
    Object& playerOf(const tinygltf::Animation& animation) const;
    void show(Object& object, const tinygltf::Primitive& primitive, int skin);
    std::shared_ptr<Mesh> mesh(const tinygltf::Primitive& primitive, int skin) const;
    void bind(Mesh& mesh, const tinygltf::Primitive& primitive, const tinygltf::Skin& skin) const;
    std::shared_ptr<Material> material(int index);
    std::shared_ptr<const Clip> clip(const tinygltf::Animation& animation, const Object& player) const;
    std::string pathOf(int node, const Object& player) const;
    void take(std::size_t bytes) const;  // throws when there is no room left

    const tinygltf::Model& model_;
    std::string name_;
    // Bytes still to be spent on numbers, pixels and objects, 268,435,456 at the start. It is
    // mutable because const methods draw on it through take.
    mutable std::size_t room_ = 256 << 20;  // a small file can show the same numbers and pictures again and again
    // Null while a scene is read. build compares parents with it, so top nodes are recognised in
    // both cases.
    Object* root_ = nullptr;
    std::vector<Object*> tops_;
    // An entry is null until build reaches its node, so it also tells whether a node has been used
    // already.
    std::vector<Object*> objects_;  // one a node
    std::set<int> turnedBack_;      // the children of nodes that look back
    // The lookups hold a pointer to this Reader, so it must not be copied or moved while they are
    // in use.
    AuthoredValues values_{{[this](std::string_view path) { return find(path); },
                            [this](std::string_view name) { return picture(name); }}};
    // By index in the file; -1 stands for primitives without a material.
    std::map<int, std::shared_ptr<Material>> materials_;
    std::map<std::pair<const tinygltf::Image*, bool>, std::shared_ptr<Texture>> pictures_;  // with whether they repeat
    // A primitive shown with two skins needs two meshes, because bind writes the skin's bind
    // matrices into the mesh.
    std::map<std::pair<const tinygltf::Primitive*, int>, std::shared_ptr<Mesh>> meshes_;    // with the skin
    std::vector<std::function<void()>> later_;                                              // what needs all objects
};

// Compares before it subtracts, as the unsigned remainder would otherwise wrap round to a huge
// one.
void Reader::take(std::size_t bytes) const {
    if (bytes > room_) throw std::runtime_error("it would take too much memory");
    room_ -= bytes;
}

// Checks an accessor against its buffer, then copies it number by number into a dense list of
// count times width floats, whatever the stride in the file.
std::vector<float> Reader::floats(int index, int width) const {
    // A negative index turns into a huge one here and makes at() throw std::out_of_range, which
    // readInto reports. The other lookups with at() count on this too.
    const Accessor& accessor = model_.accessors.at(std::size_t(index));
    if (accessor.sparse.isSparse) throw std::runtime_error("it has sparse accessors: switch them off in the exporter");
    const auto& view = model_.bufferViews.at(std::size_t(accessor.bufferView));
    const auto& buffer = model_.buffers.at(std::size_t(view.buffer)).data;
    const int size = tinygltf::GetComponentSizeInBytes(std::uint32_t(accessor.componentType));
    const int stride = accessor.ByteStride(view);
    // Callers step through the result in values of their width, so an accessor of pairs must not
    // pass where triples are asked for.
    if (tinygltf::GetNumComponentsInType(std::uint32_t(accessor.type)) != width || size <= 0 || stride <= 0)
        throw std::runtime_error(join("accessor ", index, " can't be read"));
    const std::size_t start = view.byteOffset + accessor.byteOffset, element = std::size_t(size * width);
    // The last value needs its own bytes but no full stride: 48 bytes with stride 16 and values of
    // 12 hold (48 - 12) / 16 + 1 = 3 values. Subtracting and dividing keeps a huge count from
    // overflowing. An empty accessor reads nothing and skips the test.
    if (accessor.count && (start < view.byteOffset || start > buffer.size() || buffer.size() - start < element ||
                           accessor.count - 1 > (buffer.size() - start - element) / std::size_t(stride)))
        throw std::runtime_error(join("accessor ", index, " reaches beyond its buffer"));
    std::vector<float> all;
    // Paid before the memory is reserved. A byte in the file becomes a float of four, so the
    // result can be larger than its source.
    take(accessor.count * std::size_t(width) * sizeof(float));
    all.reserve(accessor.count * std::size_t(width));
    for (std::size_t i = 0; i < accessor.count; ++i)
        for (int part = 0; part < width; ++part) {
            const unsigned char* at = buffer.data() + start + i * std::size_t(stride) + std::size_t(part * size);
            // The argument serves to pick the type, and its value is overwritten. A normalized
            // byte of 51 gives 51 / 255 = 0.2, a plain one 51. The copy by memcpy works at
            // addresses that aren't aligned for the type.
            const auto value = [&]<class T>(T number) {
                std::memcpy(&number, at, sizeof number);
                return accessor.normalized ? float(number) / float(std::numeric_limits<T>::max()) : float(number);
            };
            switch (accessor.componentType) {
                // Floats are taken as they stand, even when the accessor is marked as normalized.
                case TINYGLTF_COMPONENT_TYPE_FLOAT: {
                    float number;
                    std::memcpy(&number, at, sizeof number);
                    all.push_back(number);
                    break;
                }
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: all.push_back(value(std::uint8_t())); break;
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: all.push_back(value(std::uint16_t())); break;
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: all.push_back(value(std::uint32_t())); break;
                // Signed bytes and shorts end up here as well.
                default: throw std::runtime_error("it has packed numbers: export it without compression");
            }
        }
    return all;
}

// Serves positions, normals and the keys of moves. Scale keys come through here too, and clip has
// to undo the mirroring for them.
std::vector<Vec3> Reader::points(int accessor) const {
    const auto numbers = floats(accessor, 3);
    std::vector<Vec3> all(numbers.size() / 3);
    for (std::size_t i = 0; i < all.size(); ++i)
        all[i] = mirrored(Vec3(numbers[i * 3], numbers[i * 3 + 1], numbers[i * 3 + 2]));
    return all;
}

// Whether a picture repeats is kept in the texture itself, so an image used both ways is made
// twice. The image must be an element of model_.images, since its address is part of the key.
std::shared_ptr<Texture> Reader::picture(const tinygltf::Image& image, bool repeats) {
    auto& made = pictures_[{&image, repeats}];
    if (made) return made;
    const std::string_view bytes(reinterpret_cast<const char*>(image.image.data()), image.image.size());
    made = decodePicture(bytes, image.name, name_ + "/" + image.name);
    take(made->pixels.size());
    made->repeats = repeats;
    return made;
}

// Takes the first image of that name, or gives null. Pictures asked for by name don't repeat,
// unlike those of materials.
std::shared_ptr<Texture> Reader::picture(std::string_view name) {
    const auto found = std::ranges::find(model_.images, name, &tinygltf::Image::name);
    return found == model_.images.end() ? nullptr : picture(*found, false);
}

std::shared_ptr<Material> Reader::material(int index) {
    // The reference leads into the map, so filling it in below also stores it. Primitives without
    // a material share the entry of -1, a plain diffuse one.
    auto& made = materials_[index];
    if (made) return made;
    made = std::make_shared<Material>();
    made->shader = "Diffuse";
    if (index < 0) return made;
    const tinygltf::Material& from = model_.materials.at(std::size_t(index));
    made->name = from.name;
    if (from.extensions.count("KHR_materials_unlit")) made->shader = "Unlit/Texture";
    // Later choices win: unlit, then blended, then a shader named in the extras. The extras
    // replace just the shader, so a blended material keeps its render queue of 3000.
    if (from.alphaMode == "BLEND") {
        made->shader = "Unlit/Transparent";
        made->renderQueue = 3000;
    }
    if (from.extras.Has("shader")) made->shader = from.extras.Get("shader").Get<std::string>();
    const auto& color = from.pbrMetallicRoughness.baseColorFactor;
    if (color.size() == 4)
        made->colors["_Color"] = {float(color[0]), float(color[1]), float(color[2]), float(color[3])};
    const int texture = from.pbrMetallicRoughness.baseColorTexture.index;
    if (texture < 0) return made;
    // The material names a texture, and the texture names the image. A texture without a source
    // has -1, which throws.
    const auto& image = model_.images.at(std::size_t(model_.textures.at(std::size_t(texture)).source));
    made->textures["_MainTex"] = picture(image, true);
    return made;
}

// Each vertex keeps its bones, the one that moves it most first.
void Reader::bind(Mesh& mesh, const tinygltf::Primitive& primitive, const tinygltf::Skin& skin) const {
    // at() throws when a primitive has a skin but no joints or weights.
    const auto joints = floats(primitive.attributes.at("JOINTS_0"), 4),
               weights = floats(primitive.attributes.at("WEIGHTS_0"), 4);
    if (joints.size() != mesh.vertices.size() * 4 || weights.size() != joints.size())
        throw std::runtime_error("a skin doesn't fit");
    // Without these matrices glTF takes the identity for each bone, which the empty list stands
    // for below.
    const auto inverse = skin.inverseBindMatrices < 0 ? std::vector<float>() : floats(skin.inverseBindMatrices, 16);
    // Bones from maxBones on get no bind matrix. A skin may list them as long as no vertex is
    // pulled by one, which is checked further down.
    for (std::size_t bone = 0; bone < std::min(skin.joints.size(), std::size_t(maxBones)); ++bone) {
        if (skin.inverseBindMatrices >= 0 && bone * 16 + 16 > inverse.size())
            throw std::runtime_error("a bone is missing");
        // Mirroring from both sides carries the matrix over to our axes: the first mirror applied
        // leads back to the file's space, the second returns from it. Mirroring is its own
        // inverse.
        const Mat4 mirror = glm::scale(Mat4(1), Vec3(-1, 1, 1));
        mesh.binds.push_back(inverse.empty() ? Mat4(1) : mirror * glm::make_mat4(&inverse[bone * 16]) * mirror);
    }
    for (std::size_t i = 0; i < joints.size(); i += 4) {
        std::array<std::pair<float, std::size_t>, 4> pulls;  // how much, and which bone
        float all = 0;
        for (std::size_t k = 0; k < 4; ++k) {
            // A weight that is negative or not a number counts as 0, and one above 1 counts as 1.
            pulls[k] = {weights[i + k] > 0 ? std::min(weights[i + k], 1.f) : 0, std::size_t(joints[i + k])};
            all += pulls[k].first;
        }
        // Stable, so that equal pulls keep the order of the file.
        std::ranges::stable_sort(pulls, [](const auto& a, const auto& b) { return a.first > b.first; });
        // The weaker shares are rounded and the strongest takes the rest, so that the four add up
        // to exactly 255. Weights of 0.5, 0.25, 0.25 and 0 give 127, 64, 64 and 0; rounding the
        // first as well would give 128 and a sum of 256. A vertex whose weights are all 0 goes
        // wholly to the bone listed first.
        int left = 255;
        for (std::size_t k = 4; k-- > 0;) {
            const int share = k ? int(std::lround(pulls[k].first / std::max(all, 0.001f) * 255)) : left;
            left -= share;
            // A slot without a share may carry any number in the file, so it is set to bone 0 and
            // can't fail the checks below.
            const std::size_t bone = share ? pulls[k].second : 0;
            if (bone >= skin.joints.size()) throw std::runtime_error("a bone is missing");
            if (bone >= std::size_t(maxBones))
                throw std::runtime_error(
                    join("a skin has more than ", maxBones, " bones: export only those that move the mesh"));
            mesh.bones.push_back(std::uint8_t(bone));
            mesh.weights.push_back(std::uint8_t(share));
        }
        // The loop went from the weakest to the strongest, so the four entries just added are
        // turned round in both lists.
        std::reverse(mesh.bones.end() - 4, mesh.bones.end());
        std::reverse(mesh.weights.end() - 4, mesh.weights.end());
    }
}

// Vertices come first, as the corners, the padding and the skin are all measured against their
// number.
std::shared_ptr<Mesh> Reader::mesh(const tinygltf::Primitive& primitive, int skin) const {
    auto mesh = std::make_shared<Mesh>();
    mesh->vertices = points(primitive.attributes.at("POSITION"));
    if (const auto found = primitive.attributes.find("NORMAL"); found != primitive.attributes.end())
        mesh->normals = points(found->second);
    if (const auto found = primitive.attributes.find("TEXCOORD_0"); found != primitive.attributes.end()) {
        const auto numbers = floats(found->second, 2);
        for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) mesh->uv.push_back({numbers[i], numbers[i + 1]});
    }
    // Without indices each three vertices in a row make a triangle.
    if (primitive.indices >= 0)
        for (const float index : floats(primitive.indices, 1)) mesh->triangles.push_back(std::uint32_t(index));
    else
        for (std::uint32_t i = 0; i < mesh->vertices.size(); ++i) mesh->triangles.push_back(i);
    // Drops one or two corners left over, so 8 become 6; the loop below takes them in threes.
    mesh->triangles.resize(mesh->triangles.size() / 3 * 3);
    // Mirroring the points turned each triangle inside out. Swapping two corners brings its front
    // back: 0, 1, 2 becomes 1, 0, 2.
    for (std::size_t i = 0; i < mesh->triangles.size(); i += 3) std::swap(mesh->triangles[i], mesh->triangles[i + 1]);
    for (const std::uint32_t index : mesh->triangles)
        if (index >= mesh->vertices.size()) throw std::runtime_error("a triangle has a corner too many");
    // A list that is given gets one entry for each vertex, while an empty one stays empty.
    if (!mesh->normals.empty()) mesh->normals.resize(mesh->vertices.size());
    if (!mesh->uv.empty()) mesh->uv.resize(mesh->vertices.size());
    if (skin >= 0) bind(*mesh, primitive, model_.skins.at(std::size_t(skin)));
    mesh->changed();
    return mesh;
}

void Reader::show(Object& object, const tinygltf::Primitive& primitive, int skin) {
    // -1 is what tinygltf has for a mode that was never set, and it is taken as triangles.
    if (primitive.mode != TINYGLTF_MODE_TRIANGLES && primitive.mode != -1)
        throw std::runtime_error(join(object.name(), " has lines, points or strips: export only triangles"));
    // Nodes that show the same primitive with the same skin share one mesh, which bears the name
    // of the first object to show it.
    auto& shown = meshes_[{&primitive, skin}];
    if (!shown) (shown = mesh(primitive, skin))->name = object.name();
    // Objects and renderers aren't shared, so each is charged, even when its mesh costs nothing
    // more.
    take(sizeof(Object) + sizeof(MeshRenderer));
    auto& renderer = object.add<MeshRenderer>();
    renderer.mesh = shown;
    renderer.setSharedMaterials({material(primitive.material)});
    if (skin < 0) return;
    // A joint can stand later in the tree than the mesh it moves, so the bones are looked up when
    // all nodes are built. Until then the renderer must stay at its address. The skin's index
    // needs no check here: mesh() has looked it up with at().
    later_.push_back([this, &renderer, &bones = model_.skins[std::size_t(skin)]] {
        for (const int joint : bones.joints) renderer.bones.push_back(objects_.at(std::size_t(joint)));
    });
}

// Takes back the half turn of the parent: in its turned space a child at (1, 2, 3) belongs at (-1,
// 2, -3).
Vec3 Reader::placed(int node, Vec3 position) const {
    return turnedBack_.contains(node) ? halfTurn * position : position;
}

// The factor on the left takes back the parent's turn, the one on the right turns the node itself.
// A camera below a light gets both.
Quat Reader::placed(int node, Quat rotation) const {
    if (turnedBack_.contains(node)) rotation = halfTurn * rotation;
    return looksBack(model_.nodes.at(std::size_t(node))) ? rotation * halfTurn : rotation;
}

void Reader::place(Object& object, int index) const {
    const tinygltf::Node& node = model_.nodes[std::size_t(index)];
    Vec3 position = vectorOf(node.translation, Vec3(0)), scale = vectorOf(node.scale, Vec3(1));
    Quat rotation(1, 0, 0, 0);
    // glTF writes x, y, z, w, but the constructor wants w first.
    if (const auto& turn = node.rotation; turn.size() == 4)
        rotation = Quat(float(turn[3]), float(turn[0]), float(turn[1]), float(turn[2]));
    // A matrix takes the place of the separate parts: its last column is the position, and the
    // lengths of the first three are the scale.
    if (node.matrix.size() == 16) {
        const Mat4 all(glm::make_mat4(node.matrix.data()));
        position = all[3];
        scale = {glm::length(Vec3(all[0])), glm::length(Vec3(all[1])), glm::length(Vec3(all[2]))};
        // Lengths aren't negative, so this fails when one of them is 0. Dividing by it would spoil
        // the rotation, which therefore stays as it was.
        if (scale.x * scale.y * scale.z > 0)
            rotation =
                glm::quat_cast(glm::mat3(Vec3(all[0]) / scale.x, Vec3(all[1]) / scale.y, Vec3(all[2]) / scale.z));
    }
    object.setLocalPosition(placed(index, mirrored(position)));
    object.setLocalRotation(placed(index, mirrored(rotation)));
    // Neither the mirroring nor a half turn about y changes a stretch along the axes, so the scale
    // goes in as it is.
    object.setLocalScale(scale);
}

void Reader::addCamera(Object& object, const tinygltf::Camera& from) const {
    auto& camera = object.add<Camera>();
    camera.main = !root_;  // a scene's, unless its extras say otherwise
    camera.layers = ~(1u << layer::UI | 1u << layer::Preview | 1u << layer::FormationPreview);
    camera.orthographic = from.type == "orthographic";
    camera.orthographicSize = float(from.orthographic.ymag);
    camera.near = float(camera.orthographic ? from.orthographic.znear : from.perspective.znear);
    // A perspective without end has no far plane in the file and reads as 0; the camera then keeps
    // its own default.
    if (const double far = camera.orthographic ? from.orthographic.zfar : from.perspective.zfar; far > 0)
        camera.far = float(far);
    // glTF gives the angle in radians: 0.785 becomes about 45 degrees.
    if (!camera.orthographic) camera.fieldOfView = glm::degrees(float(from.perspective.yfov));
}

void Reader::addLight(Object& object, const tinygltf::Light& from) const {
    auto& light = object.add<Light>();
    const Vec3 color = vectorOf(from.color, Vec3(1));
    light.color = {color.x, color.y, color.z};
    light.intensity = float(from.intensity);
    // Point and spot lights aren't told apart: both are simply not directional.
    light.directional = from.type == "directional";
    // 0 stands for a range that the file doesn't give.
    if (from.range > 0) light.range = float(from.range);
}

void Reader::build(int index, Object* parent, bool parentLooksBack, int depth) {
    constexpr int deepest = 100;
    const tinygltf::Node& node = model_.nodes.at(std::size_t(index));
    // Catches a node with two parents and also one below itself, because its object is recorded
    // before its children are built. Without this a loop in the file would run on to the depth
    // limit.
    if (objects_[std::size_t(index)]) throw std::runtime_error("a node stands in two places");
    if (depth > deepest) throw std::runtime_error("nodes are nested too deeply");
    Object& object = create(node.name.empty() ? join("node", index) : node.name, parent);
    objects_[std::size_t(index)] = &object;
    if (parent == root_) tops_.push_back(&object);
    // Must come before place(), which asks for it. The keys of clips ask for it again later.
    if (parentLooksBack) turnedBack_.insert(index);
    place(object, index);
    if (node.camera >= 0) addCamera(object, model_.cameras.at(std::size_t(node.camera)));
    if (const auto lit = node.extensions.find("KHR_lights_punctual");
        lit != node.extensions.end() && lit->second.Has("light"))
        addLight(object, model_.lights.at(std::size_t(lit->second.Get("light").GetNumberAsInt())));
    if (node.mesh >= 0) {
        const auto& primitives = model_.meshes.at(std::size_t(node.mesh)).primitives;
        // The first primitive goes on the node's own object, each further one on a child with its
        // number after the name: door, then door1 and door2. The children are reset, while the
        // node's object has just been placed and must not be.
        for (std::size_t i = 0; i < primitives.size(); ++i) {
            Object& part = i ? create(join(object.name(), i), &object) : object;
            if (i) part.resetLocal();
            show(part, primitives[i], node.skin);
        }
    }
    values_.add(object, node.extras_json_string);
    for (const int child : node.children) build(child, &object, looksBack(node), depth + 1);
}

// Paths begin with a top node: for "body/arm" the top called "body" is asked for "arm". The first
// top of that name decides, even if another one has the rest of the path. An empty path means the
// root, which is null in a scene.
Object* Reader::find(std::string_view path) const {
    if (path.empty()) return root_;
    const std::size_t slash = path.find('/');
    for (Object* top : tops_)
        if (top->name() == path.substr(0, slash)) return slash == path.npos ? top : top->find(path.substr(slash + 1));
    return nullptr;
}

std::string Reader::pathOf(int node, const Object& player) const {
    const Object* at = objects_.at(std::size_t(node));
    // Has to come before the loop, which climbs until it meets the player.
    if (!at || !at->isBelow(&player)) throw std::runtime_error("a clip moves a node outside its player");
    std::string path;
    // Names are put in front on the way up, without the player's own: a hand below an arm below
    // the player gives "arm/hand".
    for (; at != &player; at = at->parent()) path = path.empty() ? at->name() : at->name() + "/" + path;
    return path;
}

Object& Reader::playerOf(const tinygltf::Animation& animation) const {
    Object* player = root_;
    if (animation.extras.Has("player")) {
        player = find(animation.extras.Get("player").Get<std::string>());
    } else if (!root_) {
        // Starts from the target of the first channel and climbs to its top node. A clip without
        // channels makes at(0) throw.
        player = objects_.at(std::size_t(animation.channels.at(0).target_node));
        while (player && player->parent()) player = player->parent();
    }
    if (!player) throw std::runtime_error("the clip " + animation.name + " has no player");
    return *player;
}

std::shared_ptr<const Clip> Reader::clip(const tinygltf::Animation& animation, const Object& player) const {
    auto clip = std::make_shared<Clip>();
    clip->name = animation.name;
    clip->length = 0;
    for (const auto& channel : animation.channels) {
        // glTF allows a channel without a target node, which has nothing to move.
        if (channel.target_node < 0) continue;
        const auto& sampler = animation.samplers.at(std::size_t(channel.sampler));
        if (sampler.interpolation == "CUBICSPLINE")
            throw std::runtime_error("the clip " + clip->name + " has spline keys: export animations as sampled keys");
        if (channel.target_path == "weights")
            throw std::runtime_error("the clip " + clip->name +
                                     " changes shapes: export animations without morph targets");
        ClipTrack& track = clip->tracks.emplace_back();
        track.path = pathOf(channel.target_node, player);
        track.times = floats(sampler.input, 1);
        // Relies on key times that rise, as glTF demands, so the last is the latest. The clip is
        // as long as its longest track.
        if (!track.times.empty()) clip->length = std::max(clip->length, track.times.back());
        if (channel.target_path == "translation") {
            track.positions = points(sampler.output);
            // Keys replace the position that place() gave the object, so they need the same half
            // turn; points() has mirrored them already.
            for (Vec3& position : track.positions) position = placed(channel.target_node, position);
        } else if (channel.target_path == "scale") {
            track.scales = points(sampler.output);
            // points() negated x, which a scale must not have, so a second mirroring restores it:
            // 2 became -2 and is 2 again.
            for (Vec3& scale : track.scales) scale = mirrored(scale);
        } else if (channel.target_path == "rotation") {
            const auto numbers = floats(sampler.output, 4);
            for (std::size_t i = 0; i + 3 < numbers.size(); i += 4)
                track.rotations.push_back(placed(
                    channel.target_node, mirrored(Quat(numbers[i + 3], numbers[i], numbers[i + 1], numbers[i + 2]))));
        }
        // A track fills one of the three lists, so the largest size is its number of keys. A
        // target of another kind fills none and fails here if it has times.
        const std::size_t keys = std::max({track.positions.size(), track.scales.size(), track.rotations.size()});
        if (keys != track.times.size()) throw std::runtime_error("the clip " + clip->name + " has keys that don't fit");
    }
    if (animation.extras.Has("loop") && animation.extras.Get("loop").Get<bool>()) clip->wrap = WrapMode::Loop;
    if (animation.extras.Has("events")) {
        const tinygltf::Value& events = animation.extras.Get("events");
        for (std::size_t i = 0; i < events.ArrayLen(); ++i) {
            const tinygltf::Value& event = events.Get(i);
            const auto text = [&event](const char* key) {
                return event.Has(key) && event.Get(key).IsString() ? event.Get(key).Get<std::string>() : std::string();
            };
            const auto number = [&event](const char* key) {
                return event.Has(key) ? float(event.Get(key).GetNumberAsDouble()) : 0.f;
            };
            clip->events.push_back({number("time"), text("operation"), text("text"), number("number")});
        }
        // Events at the same time keep the order in which the file lists them.
        std::stable_sort(clip->events.begin(), clip->events.end(), [](auto& a, auto& b) { return a.time < b.time; });
    }
    return clip;
}

std::vector<std::shared_ptr<const Clip>> Reader::read(Object* root) {
    // A file can't be read rightly without the extensions it requires, so others are refused.
    // Those that it merely uses are passed over.
    for (const std::string& needed : model_.extensionsRequired)
        if (needed != "KHR_lights_punctual" && needed != "KHR_materials_unlit")
            throw std::runtime_error("it needs " + needed + ": switch that off in the exporter");
    root_ = root;
    std::vector<std::shared_ptr<const Clip>> clips;
    try {
        objects_.resize(model_.nodes.size());
        // A file without a default scene has -1 here, and its first scene is taken.
        const tinygltf::Scene& scene = model_.scenes.at(std::size_t(std::max(model_.defaultScene, 0)));
        root ? values_.add(*root, scene.extras_json_string) : values_.addEnvironment(scene.extras_json_string);
        for (const int node : scene.nodes) build(node, root, false, 0);
        // From here on all objects of the scene exist, so bones, players and paths can be looked
        // up.
        for (const auto& work : later_) work();
        for (const auto& animation : model_.animations) {
            Object& player = playerOf(animation);
            // The player and the returned list share the same clip.
            player.getOrAdd<ClipPlayer>().addClip(clips.emplace_back(clip(animation, player)));
        }
        // Comes last, so that paths in the extras can reach any object. A value that can't be
        // filled in brings a warning, not a failure.
        for (const std::string& problem : values_.fill()) warn(name_, ": ", problem);
    } catch (...) {
        // The given root is left to the caller; readModel destroys it.
        for (Object* top : tops_) destroy(top);
        throw;
    }
    return clips;
}

// Pictures stay as they were delivered until a material asks for them.
bool keepImage(tinygltf::Image* image, const int, std::string*, std::string*, int, int, const unsigned char* bytes,
               int size, void*) {
    // These are the bytes of the encoded picture, not pixels; picture() hands them to
    // decodePicture.
    image->image.assign(bytes, bytes + size);
    return true;
}

// The reading library trusts where a picture says it lies, so every view is checked before it gets the file.
void checkViews(std::string_view bytes) {
    // The file's header has 12 bytes, then come length and kind of the text chunk with four each:
    // the length lies at 12 and the text begins at 20. The chunk after it has such a head of 8
    // bytes too.
    constexpr std::size_t head = 20, sizeAt = 12, chunkHead = 8;
    std::uint32_t textSize = 0;
    if (bytes.size() >= head) std::memcpy(&textSize, bytes.data() + sizeAt, sizeof textSize);
    // The subtraction is reached only when the head is there, so it can't wrap.
    if (bytes.size() < head || textSize > bytes.size() - head) throw std::runtime_error("it is cut short");
    const std::size_t rest = bytes.size() - head - textSize;
    if (rest > 0 && rest < chunkHead) throw std::runtime_error("it is cut short");
    // To the library each object is a record of up to three kilobytes, and each value one of a hundred bytes.
    constexpr std::ptrdiff_t mostObjects = 100'000, mostValues = 500'000;
    const std::string_view json = bytes.substr(head, textSize);
    // Counted on the raw text before anything is parsed, so braces and commas inside names count
    // as well.
    if (std::ranges::count(json, '{') > mostObjects || std::ranges::count(json, ',') > mostValues)
        throw std::runtime_error("it has too many parts");
    const auto text = readJson(json);
    if (!text.contains("bufferViews")) return;
    for (const nlohmann::json& view : text["bufferViews"]) {
        // A missing key or buffer throws nlohmann's own exception, which readInto catches as a
        // std::exception.
        const std::size_t size = text.at("buffers").at(view.at("buffer").get<std::size_t>()).at("byteLength");
        const std::size_t start = view.value("byteOffset", std::size_t(0)), length = view.at("byteLength");
        // Start and length aren't added, as the sum could wrap. In a buffer of 100 a view from 90
        // with length 20 fails because 20 > 100 - 90.
        if (start > size || length > size - start) throw std::runtime_error("a view reaches beyond its buffer");
    }
}

// None: the file is damaged, which is logged.
std::optional<std::vector<std::shared_ptr<const Clip>>> readInto(Object* root, std::string_view bytes,
                                                                 std::string_view file) {
    tinygltf::TinyGLTF loader;
    loader.SetImageLoader(keepImage, nullptr);
    // Without this extras_json_string stays empty, and the values in the extras would be lost.
    loader.SetStoreOriginalJSONForExtrasAndExtensions(true);
    tinygltf::Model model;
    std::string problem, warning;
    try {
        checkViews(bytes);
        if (loader.LoadBinaryFromMemory(&model, &problem, &warning,
                                        reinterpret_cast<const unsigned char*>(bytes.data()), unsigned(bytes.size())))
            return Reader(model, file).read(root);
    } catch (const std::out_of_range&) {
        // The text of at() would tell an artist nothing, so a plainer one replaces it. This catch
        // must stand before the one for std::exception, its base.
        problem = "it speaks of something that it hasn't";
    } catch (const std::exception& failure) {
        problem = failure.what();
    }
    while (!problem.empty() && problem.back() == '\n') problem.pop_back();
    // Reached from both catches and also when the library returns false, in which case the problem
    // is in its own words.
    error(root ? "the model " : "the scene ", file, " is damaged: ", problem);
    return std::nullopt;
}

}  // namespace

Object& plainModel(const std::string& name) {
    auto mesh = std::make_shared<Mesh>();
    // The three bits of the number choose the side in x, y and z: corner 5, binary 101, is (0.25,
    // 0, 0.25). The box stands on the ground, 0.5 wide and 0.9 high.
    for (int corner = 0; corner < 8; ++corner)
        mesh->vertices.push_back({corner & 1 ? 0.25f : -0.25f, corner & 2 ? 0.9f : 0.f, corner & 4 ? 0.25f : -0.25f});
    // Two triangles a side, by corner number; the first six numbers make the side at z = -0.25.
    mesh->triangles = {0, 2, 3, 0, 3, 1, 5, 7, 6, 5, 6, 4, 4, 6, 2, 4, 2, 0,
                       1, 3, 7, 1, 7, 5, 2, 6, 7, 2, 7, 3, 4, 0, 1, 4, 1, 5};
    mesh->changed();
    Object& made = createTemplate(name);
    auto& renderer = made.add<MeshRenderer>();
    renderer.mesh = std::move(mesh);
    auto material = std::make_shared<Material>();
    material->shader = "Diffuse";
    material->colors["_Color"] = {1, 0.35f, 1, 1};
    renderer.setSharedMaterials({std::move(material)});
    return made;
}

Model readModel(std::string_view bytes, std::string name, std::string_view file) {
    Object& root = createTemplate(name);
    if (auto clips = readInto(&root, bytes, file)) return {&root, std::move(*clips)};
    // Whatever was already added to the root goes with it, and the box gets a template of its own
    // under the same name.
    destroy(&root);
    return {&plainModel(name), {}};
}

void buildPlainScene() {
    Object& eye = create("Main Camera");
    // As far up as back, so the view falls on the origin at 45 degrees.
    eye.setLocalPosition({0, 8, -8});
    eye.lookAt(Vec3(0));
    eye.add<Camera>().main = true;
    eye.add<Light>();
}

void buildScene(std::string_view bytes, std::string_view file) {
    // The list of clips can be dropped, since read has given each to its player. A file without
    // clips returns an empty list, which isn't taken for damage.
    if (!readInto(nullptr, bytes, file)) buildPlainScene();
}

}  // namespace engine
