#include "sample/standins/figures.h"

#include "engine/scene/bones.h"
#include "sample/standins/fields.h"
#include "sample/standins/materials.h"
#include "sample/standins/palette.h"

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

// Where the swords of a buff stand, on the back.
void addSwordBones(Object& root) {
    Object* at = &root;
    for (const char* name : {"Bip001", "Bip001 Pelvis", "Bip001 Spine", "Bip001 Spine1", "chibang_root"})
        at = &point(name, *at, Vec3(0));
    point("zhuangshiF", *at, {0, 0.75f, -0.3f});
    point("zhuangshiL", *at, {-0.28f, 0.6f, -0.26f}).setLocalEuler({0, 0, 30});
    point("zhuangshiR", *at, {0.28f, 0.6f, -0.26f}).setLocalEuler({0, 0, -30});
}

// What only one figure or another has. Bones that move by themselves do so in previews.
void addSpecialParts(const std::string& name, Object& root, Fields& actor) {
    const auto bone = [&root](Bone which) -> Object& { return *root.find(std::string("body/") + bonePaths[which]); };
    if (name == "ewan" || name == "soul_blade") addSwordBones(root);
    if (Object* head = root.find(std::string("body/") + bonePaths[Head])) {
        head->add<engine::LookAtBone>().setEnabled(false);
        actor.refer("mLookatTargetList", *head);
    }
    if (name == "fox") bone(Tail).add<engine::SpringBone>().setEnabled(false);
    if (name == "sael") {
        Object& hook =
            point("weapon04", point("zhanche_all", point("root", root, Vec3(0)), Vec3(0)), {0.25f, 0.4f, 0.2f});
        show(hook,
             Sculptor().paint(palette::steel).rod(0.06f, 0.005f, 0.22f, place({0, 0, 0}, {90, 0, 0}), 5).mesh("hook"));
    }
    if (name == "goblin_slinger") {  // throws the stone in its hand
        Object &slot = *root.find("weapon"), &stone = engine::create("stone", &slot);
        show(stone, Sculptor().paint(palette::slate).ball(Vec3(0.08f), Mat4(1), 8).mesh("stone"));
        actor.refer("BulletInst", stone).refer("Slot", slot).value("EndTime", 0.3);
    }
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
    actor.refer("top", point("top", root, {0, 0.95f * high, 0}));
    actor.refer("center", point("center", root, {0, 0.45f * high, 0}));
    actor.refer("shoot", point("shoot", root, {0, 0.5f * high, 0.3f}));
    actor.refer("ui", point("ui", root, {0, 1.1f * high, 0}));
    actor.refer("weapon", point("weapon", root, {0.25f, 0.5f * high, 0.1f}));
    addSpecialParts(name, root, actor);
    return root;
}

}  // namespace sample
