// What many hero windows show alike.
#pragma once
#include <span>
#include <string>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/stat_kinds.h"
#include "ui/view_base.h"

namespace game::GameUtils {

using Labels = std::span<const engine::Handle<engine::ui::Label>>;
using Sprites = std::span<const engine::Handle<engine::ui::Sprite>>;

inline constexpr PropertyType basicStats[] = {PropertyType::MaxHp, PropertyType::PhysicalAttack,
                                              PropertyType::PhysicalDefense, PropertyType::MagicDefense};
// The hero's own values, a label for each of these stats.
void ShowBasicStats(Labels labels, const PartnerInfo& hero);

std::string GetStatValue(PropertyType kind, int value);  // in shown units: "12%"

// Icons and names of its career and races. Slots that are left over are hidden; a grid around the icons closes up.
void ShowCareerRaces(Sprites icons, Labels names, const ModelInfo& hero);

}  // namespace game::GameUtils
