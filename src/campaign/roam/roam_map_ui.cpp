/*
 * Draws one marker of the roaming map: a button for the state of its group and, over an open
 * point, a framed sign for its event. RefreshIcon picks both from the group and RoamManager's
 * progress. UpdatePosition keeps the marker over its place on the map and drives the completion
 * effect, so it must be called regularly. PointEffectMustWait tells when that effect has to stand
 * back behind dialogs and notices.
 */
#include "campaign/roam/roam_map_ui.h"

#include "campaign/map/adventure_camera.h"
#include "campaign/roam/roam_manager.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RoamMapUI)

namespace {

// The framed picture over a marker.
struct MarkerSign {
    std::string icon;
    Vec2 iconAt, iconSize{46, 46};
    // The defaults from here on suit the small signs; the exit and the boss replace them with a
    // portrait and their own frame.
    const char* frame = "wg-xgk1";
    float frameY = 35;
    bool portrait = false;
};

std::optional<MarkerSign> signOf(const MapData& point) {
    const auto* model = row<ModelData>(point.modelId);
    // A portrait is named after the model's icon with "w-" in front, so "abc" becomes "w-abc".
    // Without a model both names are empty.
    const std::string head = model ? model->icon : "", portrait = model ? "w-" + head : "";
    switch (EventOf(point)) {
        case RoamEvent::Choice:
            // A choice that gives no buff falls through and shows the speaker's head, like a
            // dialog.
            if (point.newRoamFlag == buffRoamFlag) return MarkerSign{"icon-jiabuff", {-1.5f, 4.7f}};
            [[fallthrough]];
        case RoamEvent::Dialog:
        case RoamEvent::HandIn: return MarkerSign{head, {-0.3f, 3.5f}, {44, 41}};
        case RoamEvent::Box: return MarkerSign{"icon-baoxiang", {0, 3}};
        case RoamEvent::Collect: return MarkerSign{"icon-shuiguo", {-2, 3}};
        case RoamEvent::Exit: return MarkerSign{portrait, {-0.2f, 4.5f}, {46, 46}, "xsydrw-txk2", 35, true};
        case RoamEvent::Fight:
            // An ordinary fight falls through to no sign at all; its button alone marks it as a
            // fight.
            if (point.newRoamFlag == bossRoamFlag)
                return MarkerSign{portrait, {0, 2}, {61, 61}, "xsydrw-txk1", 53, true};
            [[fallthrough]];
        default: return std::nullopt;
    }
}

const char* buttonOf(const RoamMapPointGroup& group, bool selected) {
    const MapData* point = group.Data();
    if (!point) return selected ? "mx-dqwz01" : "mx-dqwz03";
    const bool fight = EventOf(*point) == RoamEvent::Fight;
    // Tested first, so a group out of reach looks locked whatever else holds for it.
    if (!RoamManager::Instance->CanDoEvent(group.index)) return fight ? "mx-suosl" : "mx-suopt";
    if (group.Finish()) return selected ? "mx-tgpt02" : "mx-tgpt01";
    if (!fight) return selected ? "mx-dqwz01" : "mx-dqwz03";
    // An open fight looks the same for boss and ordinary when selected; the boss has its own
    // button just while unselected.
    return selected ? "mx-suosl2" : point->newRoamFlag == bossRoamFlag ? "mx-dqwz04" : "mx-suosl3";
}

}  // namespace

bool PointEffectMustWait() {
    using enum PopShowType;
    constexpr PopShowType passing[] = {RoamBuff, Achieve, HeadIconFrame, ScrollText, BossText};  // by themselves
    const auto next = GameNotice::NextPopShow();
    // The next entry blocks unless it is of a passing kind. Dialogs and notices are asked for
    // separately, so with a RoamBuff next and a RoamNotice behind it the answer is still to wait.
    return (next && !std::ranges::count(passing, *next)) || GameNotice::HasPopShow(RoamDialog) ||
           GameNotice::HasPopShow(RoamNotice);
}

void RoamMapUI::SetInfo(RoamMapPointGroup& group) {
    // makeMarkers calls this at each refresh, mostly with the same group, and then there is
    // nothing to do.
    if (mInfo == &group) return;
    mInfo = &group;
    object().setName(std::to_string(group.config));
    // A config of 0 is a group without a point and no error.
    if (group.config > 0 && !group.Data()) engine::error("MapData is null  id = ", group.config.value);
}

void RoamMapUI::RefreshIcon(bool selected) {
    // The group already counts as finished while its effect runs or waits behind a dialog. Until
    // the effect is over the marker keeps an open look without a sign, so the finished button
    // doesn't appear too early.
    const bool completing =
        effect_.Runs() ||
        (mInfo->config > 0 && RoamManager::Instance->FinishCombat == mInfo->config && PointEffectMustWait());
    showButton(completing ? "mx-dqwz01" : buttonOf(*mInfo, selected));
    showSign(completing || mInfo->Finish() ? nullptr : mInfo->Data());
}

void RoamMapUI::showButton(const char* sprite) {
    mSprBtn->setSprite(sprite);
    // The button sprites may differ in size, so the size is taken anew after each change.
    mSprBtn->setNaturalSize();
}

void RoamMapUI::showSign(const MapData* point) {
    const std::optional<MarkerSign> sign = point ? signOf(*point) : std::nullopt;
    mSprFrame->object().setActive(sign.has_value());
    // Without a sign the frame is switched off and the old picture is left as it was; it is set
    // again before the next showing.
    if (!sign) return;
    mSprFrame->setSprite(sign->frame);
    mSprFrame->setNaturalSize();
    mSprFrame->object().setLocalPosition({0, sign->frameY, 0});
    mSprIcon->setAtlas(sign->portrait ? "headAtlas" : "NewIconAtlas");
    mSprIcon->setSprite(sign->icon);
    mSprIcon->setSize(int(sign->iconSize.x), int(sign->iconSize.y));
    mSprIcon->setDepth(sign->portrait ? 1 : 3);
    mSprIcon->object().setLocalPosition(Vec3(sign->iconAt, 0));
}

void RoamMapUI::UpdatePosition() {
    if (mInfo) PlaceOver(object(), mInfo->object().position());
    effect_.Update();
}

void RoamMapUI::ShowPointEffect(std::function<void()> callback) {
    // Started before the icon is refreshed, so that RefreshIcon finds the effect running and
    // chooses the completing look.
    effect_.Start(object(), std::move(callback));
    RefreshIcon(false);
    if (const MapData* point = mInfo->Data()) PlayRoamVoice(point->newYuyinIndex);
}

void RoamMapUI::OnClickPoint() {
    GameUtils::PlaySound("click");
    // A click before SetInfo, or without a handler, does nothing more than sound.
    if (mInfo && actionClickPoint) actionClickPoint(*mInfo);
}

}  // namespace game
