#include "engine/assets/model.h"

#include <fstream>
#include <glm/gtc/type_ptr.hpp>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/assets/picture.h"
#include "engine/base/log.h"

#define TINYGLTF_IMPLEMENTATION
#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#define TINYGLTF_NO_INCLUDE_JSON
#define TINYGLTF_NO_FS
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wall"
#pragma GCC diagnostic ignored "-Wextra"
#include <tiny_gltf.h>
#pragma GCC diagnostic pop

namespace engine {
namespace {

using tinygltf::Accessor;

// A model's x points to its left, ours to its right.
Vec3 mirrored(Vec3 at) { return {-at.x, at.y, at.z}; }
Quat mirrored(Quat turn) { return {turn.w, turn.x, -turn.y, -turn.z}; }

class Reader {
public:
    Reader(const tinygltf::Model& model, std::string name) : model_(model), name_(std::move(name)) {}
    Model read();

private:
    // All values of an accessor as floats, so many a value; integers count as fractions when it says so.
    std::vector<float> floats(int accessor, int width) const;
    std::vector<Vec3> points(int accessor) const;
    void build(int node, Object& parent);
    void show(Object& object, const tinygltf::Primitive& primitive, int skin);
    void bind(Mesh& mesh, const tinygltf::Primitive& primitive, const tinygltf::Skin& skin) const;
    std::shared_ptr<Material> material(int index);
    std::shared_ptr<const Clip> clip(const tinygltf::Animation& animation) const;
    std::string pathOf(int node) const;

    const tinygltf::Model& model_;
    std::string name_;
    Object* root_ = nullptr;
    std::vector<Object*> objects_;  // one a node
    std::map<int, std::shared_ptr<Material>> materials_;
    std::vector<std::function<void()>> later_;  // what needs all objects
};

std::vector<float> Reader::floats(int index, int width) const {
    const Accessor& accessor = model_.accessors.at(std::size_t(index));
    const auto& view = model_.bufferViews.at(std::size_t(accessor.bufferView));
    const auto& buffer = model_.buffers.at(std::size_t(view.buffer)).data;
    const int size = tinygltf::GetComponentSizeInBytes(std::uint32_t(accessor.componentType));
    const int stride = accessor.ByteStride(view);
    if (tinygltf::GetNumComponentsInType(std::uint32_t(accessor.type)) != width || size <= 0 || stride <= 0 ||
        accessor.sparse.isSparse)
        throw std::runtime_error(join("accessor ", index, " can't be read"));
    const std::size_t start = view.byteOffset + accessor.byteOffset, element = std::size_t(size * width);
    if (accessor.count && (start > buffer.size() || buffer.size() - start < element ||
                           accessor.count - 1 > (buffer.size() - start - element) / std::size_t(stride)))
        throw std::runtime_error(join("accessor ", index, " reaches beyond its buffer"));
    std::vector<float> all;
    all.reserve(accessor.count * std::size_t(width));
    for (std::size_t i = 0; i < accessor.count; ++i)
        for (int part = 0; part < width; ++part) {
            const unsigned char* at = buffer.data() + start + i * std::size_t(stride) + std::size_t(part * size);
            const auto value = [&]<class T>(T number) {
                std::memcpy(&number, at, sizeof number);
                return accessor.normalized ? float(number) / float(std::numeric_limits<T>::max()) : float(number);
            };
            switch (accessor.componentType) {
                case TINYGLTF_COMPONENT_TYPE_FLOAT: {
                    float number;
                    std::memcpy(&number, at, sizeof number);
                    all.push_back(number);
                    break;
                }
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: all.push_back(value(std::uint8_t())); break;
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: all.push_back(value(std::uint16_t())); break;
                case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: all.push_back(value(std::uint32_t())); break;
                default: throw std::runtime_error(join("accessor ", index, " has an unusual kind of number"));
            }
        }
    return all;
}

std::vector<Vec3> Reader::points(int accessor) const {
    const auto numbers = floats(accessor, 3);
    std::vector<Vec3> all(numbers.size() / 3);
    for (std::size_t i = 0; i < all.size(); ++i)
        all[i] = mirrored(Vec3(numbers[i * 3], numbers[i * 3 + 1], numbers[i * 3 + 2]));
    return all;
}

std::shared_ptr<Material> Reader::material(int index) {
    auto& made = materials_[index];
    if (made) return made;
    made = std::make_shared<Material>();
    made->shader = "Diffuse";
    if (index < 0) return made;
    const tinygltf::Material& from = model_.materials.at(std::size_t(index));
    made->name = from.name;
    if (from.extensions.count("KHR_materials_unlit")) made->shader = "Unlit/Texture";
    if (from.alphaMode == "BLEND") {
        made->shader = "Unlit/Transparent";
        made->renderQueue = 3000;
    }
    const auto& color = from.pbrMetallicRoughness.baseColorFactor;
    if (color.size() == 4)
        made->colors["_Color"] = {float(color[0]), float(color[1]), float(color[2]), float(color[3])};
    const int texture = from.pbrMetallicRoughness.baseColorTexture.index;
    if (texture < 0) return made;
    const auto& image = model_.images.at(std::size_t(model_.textures.at(std::size_t(texture)).source));
    const std::string_view bytes(reinterpret_cast<const char*>(image.image.data()), image.image.size());
    made->textures["_MainTex"] = decodePicture(bytes, image.name, name_ + "/" + image.name);
    made->textures["_MainTex"]->repeats = true;
    return made;
}

// Every vertex follows the bone that moves it most, and stands in that bone's space.
void Reader::bind(Mesh& mesh, const tinygltf::Primitive& primitive, const tinygltf::Skin& skin) const {
    const auto joints = floats(primitive.attributes.at("JOINTS_0"), 4),
               weights = floats(primitive.attributes.at("WEIGHTS_0"), 4);
    const auto inverse = floats(skin.inverseBindMatrices, 16);
    if (joints.size() != mesh.vertices.size() * 4 || weights.size() != joints.size())
        throw std::runtime_error("a skin doesn't fit");
    for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
        const auto first = weights.begin() + std::ptrdiff_t(i * 4);
        const auto bone = std::size_t(joints[i * 4 + std::size_t(std::max_element(first, first + 4) - first)]);
        if (bone >= skin.joints.size() || bone > 255 || bone * 16 + 16 > inverse.size())
            throw std::runtime_error("a bone is missing");
        const Mat4 toBone = glm::make_mat4(inverse.data() + bone * 16);
        mesh.vertices[i] = mirrored(Vec3(toBone * Vec4(mirrored(mesh.vertices[i]), 1)));
        if (!mesh.normals.empty()) mesh.normals[i] = mirrored(Vec3(toBone * Vec4(mirrored(mesh.normals[i]), 0)));
        mesh.bones.push_back(std::uint8_t(bone));
    }
}

void Reader::show(Object& object, const tinygltf::Primitive& primitive, int skin) {
    auto mesh = std::make_shared<Mesh>();
    mesh->name = object.name();
    mesh->vertices = points(primitive.attributes.at("POSITION"));
    if (const auto found = primitive.attributes.find("NORMAL"); found != primitive.attributes.end())
        mesh->normals = points(found->second);
    if (const auto found = primitive.attributes.find("TEXCOORD_0"); found != primitive.attributes.end()) {
        const auto numbers = floats(found->second, 2);
        for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) mesh->uv.push_back({numbers[i], numbers[i + 1]});
    }
    if (primitive.indices >= 0)
        for (const float index : floats(primitive.indices, 1)) mesh->triangles.push_back(std::uint32_t(index));
    else
        for (std::uint32_t i = 0; i < mesh->vertices.size(); ++i) mesh->triangles.push_back(i);
    mesh->triangles.resize(mesh->triangles.size() / 3 * 3);
    for (std::size_t i = 0; i < mesh->triangles.size(); i += 3) std::swap(mesh->triangles[i], mesh->triangles[i + 1]);
    for (const std::uint32_t index : mesh->triangles)
        if (index >= mesh->vertices.size()) throw std::runtime_error("a triangle has a corner too many");
    if (!mesh->normals.empty()) mesh->normals.resize(mesh->vertices.size());
    if (!mesh->uv.empty()) mesh->uv.resize(mesh->vertices.size());

    auto& renderer = object.add<MeshRenderer>();
    if (skin >= 0) {
        const tinygltf::Skin& bones = model_.skins.at(std::size_t(skin));
        bind(*mesh, primitive, bones);
        later_.push_back([this, &renderer, &bones] {
            for (const int joint : bones.joints) renderer.bones.push_back(objects_.at(std::size_t(joint)));
        });
    }
    mesh->changed();
    renderer.mesh = std::move(mesh);
    renderer.setSharedMaterials({material(primitive.material)});
}

void Reader::build(int index, Object& parent) {
    const tinygltf::Node& node = model_.nodes.at(std::size_t(index));
    if (objects_[std::size_t(index)]) throw std::runtime_error("a node stands in two places");
    Object& object = create(node.name.empty() ? join("node", index) : node.name, &parent);
    objects_[std::size_t(index)] = &object;
    object.resetLocal();
    if (node.translation.size() == 3)
        object.setLocalPosition(
            mirrored(Vec3(float(node.translation[0]), float(node.translation[1]), float(node.translation[2]))));
    if (node.rotation.size() == 4)
        object.setLocalRotation(mirrored(
            Quat(float(node.rotation[3]), float(node.rotation[0]), float(node.rotation[1]), float(node.rotation[2]))));
    if (node.scale.size() == 3)
        object.setLocalScale({float(node.scale[0]), float(node.scale[1]), float(node.scale[2])});
    if (node.mesh >= 0) {
        const auto& primitives = model_.meshes.at(std::size_t(node.mesh)).primitives;
        for (std::size_t i = 0; i < primitives.size(); ++i) {
            Object& part = i ? create(join(object.name(), i), &object) : object;
            if (i) part.resetLocal();
            show(part, primitives[i], node.skin);
        }
    }
    for (const int child : node.children) build(child, object);
}

std::string Reader::pathOf(int node) const {
    std::string path;
    for (const Object* at = objects_.at(std::size_t(node)); at && at != root_; at = at->parent())
        path = path.empty() ? at->name() : at->name() + "/" + path;
    return path;
}

std::shared_ptr<const Clip> Reader::clip(const tinygltf::Animation& animation) const {
    auto clip = std::make_shared<Clip>();
    clip->name = animation.name;
    clip->length = 0;
    for (const auto& channel : animation.channels) {
        if (channel.target_node < 0) continue;
        const auto& sampler = animation.samplers.at(std::size_t(channel.sampler));
        ClipTrack& track = clip->tracks.emplace_back();
        track.path = pathOf(channel.target_node);
        track.times = floats(sampler.input, 1);
        if (!track.times.empty()) clip->length = std::max(clip->length, track.times.back());
        if (channel.target_path == "translation") {
            track.positions = points(sampler.output);
        } else if (channel.target_path == "scale") {
            track.scales = points(sampler.output);
            for (Vec3& scale : track.scales) scale = mirrored(scale);
        } else if (channel.target_path == "rotation") {
            const auto numbers = floats(sampler.output, 4);
            for (std::size_t i = 0; i + 3 < numbers.size(); i += 4)
                track.rotations.push_back(mirrored(Quat(numbers[i + 3], numbers[i], numbers[i + 1], numbers[i + 2])));
        }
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
        std::stable_sort(clip->events.begin(), clip->events.end(), [](auto& a, auto& b) { return a.time < b.time; });
    }
    return clip;
}

Model Reader::read() {
    Model made;
    made.root = root_ = &createTemplate(name_);
    try {
        objects_.resize(model_.nodes.size());
        const int scene = std::max(model_.defaultScene, 0);
        for (const int node : model_.scenes.at(std::size_t(scene)).nodes) build(node, *root_);
        for (const auto& work : later_) work();
        for (const auto& animation : model_.animations) made.clips.push_back(clip(animation));
    } catch (...) {
        destroy(root_);
        throw;
    }
    if (!made.clips.empty()) {
        auto& player = root_->add<ClipPlayer>();
        for (const auto& clip : made.clips) player.addClip(clip);
    }
    return made;
}

// Pictures stay as they were delivered until a material asks for them.
bool keepImage(tinygltf::Image* image, const int, std::string*, std::string*, int, int, const unsigned char* bytes,
               int size, void*) {
    image->image.assign(bytes, bytes + size);
    return true;
}

Object& box(const std::string& name) {
    auto mesh = std::make_shared<Mesh>();
    for (int corner = 0; corner < 8; ++corner)
        mesh->vertices.push_back({corner & 1 ? 0.25f : -0.25f, corner & 2 ? 0.9f : 0.f, corner & 4 ? 0.25f : -0.25f});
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

}  // namespace

Model readModel(std::string_view bytes, std::string name, std::string_view file) {
    tinygltf::TinyGLTF loader;
    loader.SetImageLoader(keepImage, nullptr);
    tinygltf::Model model;
    std::string problem, warning;
    try {
        if (loader.LoadBinaryFromMemory(&model, &problem, &warning,
                                        reinterpret_cast<const unsigned char*>(bytes.data()), unsigned(bytes.size())))
            return Reader(model, name).read();
    } catch (const std::exception& failure) {
        problem = failure.what();
    }
    while (!problem.empty() && problem.back() == '\n') problem.pop_back();
    error("the model ", file, " is damaged: ", problem);
    return {&box(name), {}};
}

}  // namespace engine
