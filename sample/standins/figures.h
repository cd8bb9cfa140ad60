// Characters: a figure of rounded pieces on a few bones, and the motions they all share.
#pragma once
#include <array>
#include <memory>
#include <string>

#include "sample/standins/cast.h"
#include "sample/standins/sculptor.h"

namespace engine {
struct Clip;
class Object;
}  // namespace engine

namespace sample {

// The bones stand below the figure's body: "hips", "hips/torso", "hips/torso/head"...
enum Bone { Hips, Torso, Head, ArmRight, ArmLeft, LegRight, LegLeft, Tail, boneCount };
using Skeleton = std::array<Vec3, boneCount>;  // where each bone stands, as seen from the one above it
extern const std::array<const char*, boneCount> bonePaths;

// Each adds its pieces and says where its bones are.
Skeleton sculptPerson(const Look& look, Sculptor& into);
Skeleton sculptCreature(const Look& look, Sculptor& into);

// A figure with its body, its clips and the points where effects and weapons go: a template.
engine::Object& makeFigure(const std::string& name);
engine::Object& makeBody(const std::string& name, engine::Object& parent);  // only what is seen of it
// Any name a table may hold. Those that are played once carry one event at their middle.
std::shared_ptr<const engine::Clip> makeMotion(const std::string& name);

}  // namespace sample
