/*
 * Turns the JSON of a drawn curve into a TimebasedCurveInfo. The application's own resources are
 * asked only when the package has no such text. The result is never null: what couldn't be read
 * keeps its default.
 */
#include "ui/motion/curve_asset.h"

#include <nlohmann/json.hpp>

#include "content/bundle_load_helper.h"
#include "content/cells.h"
#include "engine/assets/package.h"
#include "engine/base/json.h"
#include "engine/base/log.h"

namespace game {

std::shared_ptr<const TimebasedCurveInfo> loadCurve(const std::string& name) {
    auto curve = std::make_shared<TimebasedCurveInfo>();
    auto text = BundleLoadHelper::GetInst().ReadAsset("curves/" + lowerCase(name), name);
    if (!text) text = engine::resources().bytes("Curves/" + name);
    if (!text) {
        engine::error("There is no ", name);
        return curve;
    }
    try {
        const auto from = engine::readJson(*text);
        using WrapMode = TimebasedCurveInfo::WrapMode;
        // With both set, "loop" wins.
        curve->wrapMode = from.value("loop", false)       ? WrapMode::Loop
                          : from.value("pingPong", false) ? WrapMode::PingPong
                                                          : WrapMode::Once;
        std::vector<AnimationCurve::Key> keys;
        for (const auto& key : from.at("keys")) keys.push_back({key.at(0), key.at(1), key.at(2), key.at(3)});
        const float length = from.value("length", 1.f);
        // A length of 0 or less is ignored, and the default stays.
        if (length > 0) curve->length = length;
        curve->animationCurve = AnimationCurve(std::move(keys));
        // Cleared last: an exception on the way, as from a key with fewer than four numbers, skips
        // this line and leaves the ease in use.
        curve->useEaseCurve = false;
    } catch (const nlohmann::json::exception& failure) {
        engine::error("the curve ", name, " is damaged: ", failure.what());
    }
    return curve;
}

}  // namespace game
