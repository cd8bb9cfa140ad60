#include "sample/standins/figures.h"

#include "engine/scene/clips.h"
#include "sample/standins/fields.h"
#include "sample/standins/materials.h"

namespace sample {

using engine::Object;

namespace {

Object& point(const char* name, Object& parent, Vec3 at) {
    Object& made = engine::create(name, &parent);
    made.setLocalPosition(at);
    return made;
}

// Motions that any model has; those of skills are added when they are first asked for.
const std::vector<std::shared_ptr<const engine::Clip>>& commonMotions() {
    static const auto all = [] {
        std::vector<std::shared_ptr<const engine::Clip>> made;
        for (const char* name :
             {"stand", "move", "attack01", "attack02", "attack03", "buff", "win", "hit", "block", "die", "jump"})
            made.push_back(makeMotion(name));
        return made;
    }();
    return all;
}

}  // namespace

Object& makeBody(const std::string& name, Object& root) {
    const Look look = lookOf(name);
    const auto sculpt = look.build == Look::Build::Person ? sculptPerson : sculptCreature;
    Sculptor full, plain(Sculptor::Detail::Plain), shadow(Sculptor::Detail::Shadow);
    const Skeleton skeleton = sculpt(look, full);
    sculpt(look, plain);
    sculpt(look, shadow);

    Object& body = engine::create("body", &root);
    body.setLocalScale(Vec3(look.size));
    auto& renderer = show(body, full.mesh(name));
    renderer.plainMesh = plain.mesh(name + " plain");
    renderer.shadowMesh = shadow.mesh(name + " shadow");
    for (std::size_t bone = 0; bone < boneCount; ++bone) {
        const std::string path = bonePaths[bone];
        const std::size_t slash = path.rfind('/');
        Object* parent = slash == path.npos ? &body : body.find(path.substr(0, slash));
        renderer.bones.push_back(&point(path.substr(slash + 1).c_str(), *parent, skeleton[bone]));
    }
    auto& player = body.add<engine::ClipPlayer>();
    for (const auto& clip : commonMotions()) player.addClip(clip);
    return body;
}

Object& makeFigure(const std::string& name) {
    Object& root = engine::createTemplate(name);
    Object& body = makeBody(name, root);

    Fields actor(root, "Actor");
    actor.refer("mBaseRenderer", body);
    const float high = body.localScale().y;
    actor.refer("ActorPoints", point("top", root, {0, 0.95f * high, 0}));
    actor.refer("ActorPoints", point("center", root, {0, 0.45f * high, 0}));
    actor.refer("ActorPoints", point("shoot", root, {0, 0.5f * high, 0.3f}));
    actor.refer("ActorPoints", point("ui", root, {0, 1.1f * high, 0}));
    actor.refer("ActorPoints", point("weapon", root, {0.25f, 0.5f * high, 0.1f}));
    return root;
}

}  // namespace sample
