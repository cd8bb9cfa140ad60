/*
 * Binds labels, an action button and a stick to the points of a walkable map. Labels live in a
 * pool: ViewPointChange frees or fills them as points enter and leave view, and a label whose
 * mapPoint is empty counts as free. SetActionArea decides what a point in reach does: some events
 * act at once, the others put up the button, whose visibility hangs on the counter btn. A click
 * goes to the player's mover, and the finished point comes back through OnMapInfoFinish, which
 * takes the button away and lets the label play its ending.
 */
#include "campaign/roam/walk/roam_map_window.h"

#include "campaign/map/adventure_camera.h"
#include "campaign/roam/roam_actions.h"
#include "campaign/roam/roam_pop_ups.h"
#include "campaign/roam/walk/roam_map_mover.h"
#include "campaign/roam/walk/roam_map_point.h"
#include "campaign/roam/walk/roam_map_system.h"
#include "content/audio_source_manager.h"
#include "content/language_manager.h"
#include "doors/tutorial.h"
#include "figures/actor.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RoamMapBoxUI)
DEFINE_VIEW(RoamMapWindow)

// ---- a point's label

ui::Node* RoamMapBoxUI::partOfPoint() const {
    // Needs a point, as SetPoint and ShowOpen make sure of. A null result hides all four marks.
    const MapData& point = mapPoint->Data();
    switch (mapPoint->Event()) {
        case RoamEvent::Dialog:
        case RoamEvent::HandIn: return mTrDialog;
        case RoamEvent::Box:
        case RoamEvent::Collect: return mTrItem;
        case RoamEvent::Fight: return mTrCombat;
        case RoamEvent::Choice: return point.propertyId < 1 ? mTrDialog.get() : mTrPub.get();
        // An exit stays unmarked until its condition counts as finished.
        case RoamEvent::Exit: return RoamManager::Instance->IsFinishEvent(point.condition) ? mTrDialog.get() : nullptr;
        default: return nullptr;
    }
}

// Passing null is how a label is given back: it hides, and its empty mapPoint is what
// ViewPointChange searches for.
void RoamMapBoxUI::SetPoint(RoamMapPoint* point) {
    mapPoint = point;
    object().setActive(point != nullptr);
    if (!point) return;
    // The bar may still be showing from the label's last point, since ShowOpen turns it on.
    mSlider->object().setActive(false);
    const Node* shown = partOfPoint();
    for (Node* part : {mTrDialog.get(), mTrCombat.get(), mTrPub.get(), mTrItem.get()}) part->setActive(part == shown);
    const auto* model = point->Figure() ? row<ModelData>(point->Data().modelId) : nullptr;
    // A point without a figure, or with an unknown model, gets an empty text, so a reused label
    // doesn't keep the former name.
    mLabName->setText(model ? LanguageManager::GetLanguage(model->nameLid) : "");
    // Placed at once, so that the label isn't drawn at its former place first.
    onLateUpdate();
}

void RoamMapBoxUI::onLateUpdate() {
    if (!mapPoint || !engine::Camera::mainCamera()) return;
    // A figure offers its own place for labels. Without one, the label goes over the point's node
    // and is then raised by 40.
    if (const Actor* figure = mapPoint->Figure()) return PlaceOver(object(), figure->GetPos(ActorPlace::ui));
    PlaceOver(object(), mapPoint->object().position());
    PlaceY(&object(), object().localPosition().y + 40);
}

void RoamMapBoxUI::ShowOpen() {
    constexpr const char* picking = "scene_caiji";
    const MapData& point = mapPoint->Data();
    const bool collecting = mapPoint->Event() == RoamEvent::Collect;
    // Boxes, collected things and points with loadItem 1 fill a bar first. Any other label is
    // freed at once.
    if (mapPoint->Event() != RoamEvent::Box && !collecting && point.loadItem != 1) return SetPoint(nullptr);
    mTrItem->setActive(false);
    mTrDialog->setActive(false);
    mSlider->object().setActive(true);
    mSlider->setValue(0);
    toasts_ = GameNotice::HoldToasts();
    if (collecting) AudioSourceManager::Instance->PlaySound(picking, true);
    // The bar is held by a handle because it may be gone before the 0.7 seconds are over.
    const auto filling = [bar = Handle<Bar>(mSlider)](float share) {
        if (bar) bar->setValue(share);
    };
    // At the end the sound stops and the notice shows even if the label no longer exists. The
    // label may meanwhile have been freed and given to another point, so it is cleared only if its
    // data is still that of the point which started the bar. The toasts are let go before the
    // notice is shown.
    Curve::StartCurve({}, Ease::Type::Linear, 0.f, 1.f, 0.7f, filling, [label = Handle(this), &point] {
        AudioSourceManager::Instance->StopSound(picking);
        if (label) label->toasts_.end();
        if (label && label->mapPoint && &label->mapPoint->Data() == &point) label->SetPoint(nullptr);
        ShowRoamNotice(point.noticeLid);
    });
}

// ---- the window

static bool hasAction(RoamEvent event) {
    // Walls, notice areas and voices act as soon as SetActionArea gets them, without a button.
    // OnOpenWindow asks this so that opening the window doesn't set them off again.
    return event != RoamEvent::Wall && event != RoamEvent::NoticeArea && event != RoamEvent::Voice;
}

void RoamMapWindow::OnRegisterEvent() {
    RoamHudWindow::OnRegisterEvent();
    if (RoamMapSystem::Inst)
        whileOpen += RoamMapSystem::Inst->mViewCallback.add(
            [this](RoamMapPoint& point, bool visible) { ViewPointChange(point, visible); });
    // The player is looked up on every call, since there may be none. The stick's y becomes
    // movement along z.
    whileOpen += UIJoystick::On_JoystickHolding.add([](UIJoystick& stick) {
        if (RoamMapMover* player = RoamMapMover::GetInst())
            player->DoMove({stick.joystickAxis.x, 0, stick.joystickAxis.y});
    });
    whileOpen += Door::OnUIAllow([this](bool locked) { OnUIAllow(locked); });
}

void RoamMapWindow::OnOpenWindow() {
    RefreshHead();
    RefreshTask(PercentStyle::Plain);
    // Labels are all freed and then dealt out again from the points now in view, so none keeps a
    // point from before.
    for (const auto& label : mPointUIList) label->SetPoint(nullptr);
    if (!RoamMapSystem::Inst) return;
    for (RoamMapPoint* point : RoamMapSystem::Inst->GetViewablePoint()) ViewPointChange(*point, true);
    const RoamMapMover* player = RoamMapMover::GetInst();
    // The player may already stand at a point when the window opens, so its button is restored
    // here.
    RoamMapPoint* const inReach = player ? player->InReach() : nullptr;
    if (inReach && !inReach->IsFinish() && hasAction(inReach->Event())) SetActionArea(inReach);
}

void RoamMapWindow::OnCloseWindow() {
    OnUIAllow(false);
    // Adding -btn brings the counter to 0, whatever it was, and hides the button.
    SetBtnShow(-btn);
}

// One key is held at a time: locking twice takes no second key, and unlocking without a key does
// nothing. The key is cleared as it is handed back.
void RoamMapWindow::OnUIAllow(bool locked) {
    if (locked && !uiallow) uiallow = mUIJoystick->ForbidJosystick();
    if (!locked && uiallow) mUIJoystick->ActivizeJosystick(*std::exchange(uiallow, std::nullopt));
}

void RoamMapWindow::ViewPointChange(RoamMapPoint& point, bool visible) {
    // Freeing the point's label first keeps a point from having two when it is reported visible
    // twice.
    for (const auto& label : mPointUIList)
        if (label->mapPoint == &point) label->SetPoint(nullptr);
    if (!visible || point.IsFinish()) return;
    const auto free = std::ranges::find_if(mPointUIList, [](const auto& label) { return !label->mapPoint; });
    if (free != mPointUIList.end()) return (*free)->SetPoint(&point);
    // The pool grows when no label is free and never shrinks. If no label can be made, the point
    // goes without.
    if (auto* label = GetNewUI<RoamMapBoxUI>(*this, &object(), RoamMapBoxUI::kind))
        mPointUIList.emplace_back(label)->SetPoint(&point);
}

// A counter rather than a switch, so that several callers can add and take away. It may go far
// below zero.
void RoamMapWindow::SetBtnShow(int change) {
    btn += change;
    mTrActionBtn->setActive(btn >= 1);
}

void RoamMapWindow::SetActionArea(RoamMapPoint* inReach) {
    constexpr int forGood = -100;  // more than closing pop-ups give back
    // From 1 the counter falls to -99, so a later +1 still leaves the button hidden. The next
    // point with a button adds 1 - btn, here 100, and lands on exactly 1.
    if (!inReach) return SetBtnShow(forGood);
    const MapData& point = inReach->Data();
    const int firstLine = point.desList.empty() ? 0 : point.desList.front();
    switch (inReach->Event()) {
        case RoamEvent::Wall: return ShowRoamNotice(firstLine);
        case RoamEvent::NoticeArea: return GameNotice::ShowNotcie(firstLine);
        case RoamEvent::Voice:
            PlayRoamVoice(point.finishYuyinIndex);
            inReach->tempActionFlg = true;
            // The voice plays on every entry, but the notice and the message to the server belong
            // to the first: later entries find IsFinish already true and leave here.
            if (std::exchange(RoamManager::Instance->GetRoamMap(point.id)->IsFinish, true)) return;
            ShowRoamNotice(point.noticeLid);
            return RoamManager::Instance->SendRoamMap(point.id, 0);
        default: SetBtnShow(1 - btn); return mLabActionBtn->setText(LanguageManager::GetLanguage(point.actionLid));
    }
}

void RoamMapWindow::OnClickAction() {
    GameUtils::PlaySound("click");
    if (RoamMapMover* player = RoamMapMover::GetInst()) player->DoAction();
}

void RoamMapWindow::OnMapInfoFinish(int id) {
    SetActionArea(nullptr);
    RefreshTask(PercentStyle::Plain);
    const RoamMapPoint* point = RoamMapSystem::Inst ? RoamMapSystem::Inst->FindMapPoint(id) : nullptr;
    if (!point) return;
    if (point->Event() == RoamEvent::Exit) PassExit(point->Data());
    // ViewPointChange keeps one label per point at most, so one bar at most starts here.
    for (const auto& label : mPointUIList)
        if (label->mapPoint == point) label->ShowOpen();
}

}  // namespace game
