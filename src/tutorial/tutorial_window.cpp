/*
 * Draws the tutorial's overlay (veil, copied widgets, dialog, highlight and arrow) and hooks the
 * widgets whose tap ends a step. Opened with a row, it is set up by OnOpenWindow from the row's
 * columns, and DoTutorialEnd closes it and saves the step. For a machine, SetTutorialData names
 * the step and the pieces are set by single calls. OnUpdate keeps highlight, arrow, hole and
 * copies on widgets that move, and ClearTutorialUI takes the pieces away again.
 */
#include "tutorial/tutorial_window.h"

#include "campaign/roam/roam_manager.h"
#include "campaign/roam/roam_pop_ups.h"
#include "content/ui_res_pool.h"
#include "figures/preview_utils.h"
#include "schema/tables/tutorial_rows.wire.h"
#include "tutorial/paths.h"
#include "tutorial/tutoria_condition_helper.h"
#include "tutorial/tutorial_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/tutorial_copy.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TutorialWindow)

static constexpr float aside = 200000;  // where nothing is seen or touched

void TutorialWindow::CloseIfOpen() {
    const UIManager* windows = UIManager::TryGetInstance();
    auto* overlay = windows ? windows->FindWindow<TutorialWindow>() : nullptr;
    if (!overlay) return;
    overlay->ClearTutorialUI();
    overlay->Close();
}

void TutorialWindow::OnInitWindow() { SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth); }

void TutorialWindow::OnSetWndParamList(const WndParam& param) {
    // While a row is shown, another can't take its place; bTutorial has to fall first, in
    // OnUnRegisterEvent or SetTutorialData.
    if (!bTutorial) mTutorial = param.as<Param>();
}

void TutorialWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void TutorialWindow::OnUnRegisterEvent() {
    mTutorial = nullptr;
    bTutorial = false;
    ClearTutorialUI();
    leftPreview->OnRecycle();
    rightPreview->OnRecycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void TutorialWindow::OnOpenWindow() {
    // Without a row there is nothing to set up here. With one, a second opening must not copy and
    // hook again.
    if (!mTutorial || std::exchange(bTutorial, true)) return;
    const TutorialData& step = *mTutorial;
    ShowMask(MaskType(step.holeType), step.holeItem, step.holeArea);
    // Copies and parts come first, since a finish, highlight or arrow path that leads into them
    // finds nothing until they exist.
    for (const std::string& path : SplitAt(step.copyItem, ';')) CopyUIItem(path);
    if (!step.addParts.empty()) CreateParts(step.addParts);
    for (const std::string& path : SplitAt(step.finishItem, ';')) FinishSetting(path, [this] { DoTutorialEnd(); });
    // An empty column leaves the present lock as it is; passing on an empty list would lift it.
    if (!step.allowItem.empty()) TutorialManager::SetTutorialUIAllow(SplitAt(step.allowItem, ';'));
    PlayRoamVoice(step.yuyinIndex);
    SetDialog(DialogType(step.dialogType), step.dialogText);
    HighLightItem(step.hlItem);
    JiantouTo(step.jiantouItem);
    BackGroundBtn(step.bgClick != 0);
    mTrSkip->setActive(step.skip == 1);
}

void TutorialWindow::OnUpdate() {
    if (mTutorial && FinishType(mTutorial->finishType) == FinishType::FinishCondition &&
        TutoriaConditionHelper::IsConditionReady(mTutorial->finishCondition))
        return DoTutorialEnd();
    followWidgets();
    const Followed& shown = pointedAt_ ? pointedAt_ : HLTarget;
    // Tested on every update, so the overlay comes back once the widget is free again. With
    // neither arrow nor highlight target it stays in place.
    object().setLocalPosition({0, 0, shown && isCovered(*shown.widget) ? aside : 0});
    if (StandsAside()) return;
    // A copy keeps its last position while its source is gone or inactive.
    for (const auto& [source, copy] : cloneObjs)
        if (source && source->active() && copy) copy->setPosition(source->position());
}

bool TutorialWindow::StandsAside() const { return object().localPosition().z != 0; }

void TutorialWindow::followWidgets() {
    if (HLTarget.hasMoved()) HLEffect->setLocalPosition(centreOf(*HLTarget.widget));
    if (pointedAt_.hasMoved()) mArrow->PointAt(centreOf(*pointedAt_.widget));
    if (cutOut_.hasMoved()) cutHoleAround(*cutOut_.widget);
}

bool TutorialWindow::isCovered(const Node& widget) const {
    // The widget's centre alone is tested, so a window over just its edge doesn't count.
    const Node* onTop = ui::nodeUnder(ui::worldToScreen(object().toWorld(centreOf(widget))));
    const auto* over = onTop ? onTop->getInParents<MyWindow>() : nullptr;
    const auto* window = widget.getInParents<MyWindow>();
    return over && window && over != this && over->depth() > window->depth();
}

void TutorialWindow::SetTutorialData(const TutorialData* machineStep, bool canSkip) {
    // Without a row, OnUpdate ends nothing by a condition, and OnOpenWindow leaves the machine's
    // settings alone.
    mTutorial = nullptr;
    bTutorial = false;
    OwnerTutorial = machineStep;
    mTrSkip->setActive(canSkip && machineStep && machineStep->skip == 1);
}

// ---- the veil, and what stands over it

void TutorialWindow::ShowMask(MaskType type, std::string_view holeItem, std::string_view holeArea) {
    // Keeps followWidgets from cutting the hole around the former widget again.
    cutOut_ = {};
    if (type == MaskType::None) return maskPanel->setActive(false);
    if (type != MaskType::All && type != MaskType::Hole) return;
    maskPanel->setActive(true);
    if (type == MaskType::All) return cutHole(engine::Vec4(0));
    // A widget's hole moves with it, while a fixed area stays and is read only when no item is
    // named. The area holds centre and size, as in "100,50,200,80".
    if (Node* widget = FindByPath(holeItem)) {
        cutOut_ = {widget};
        cutHoleAround(*widget);
    } else if (const auto area = NumbersOf(holeArea); holeItem.empty() && area && area->size() >= 4) {
        cutHole({(*area)[0], (*area)[1], (*area)[2], (*area)[3]});
    }
}

void TutorialWindow::cutHoleAround(const Node& widget) {
    const ui::Box box = BoundsIn(object(), widget);
    // The hole is a fifteenth larger than the widget, around the same centre: 150 by 75 gives 160
    // by 80.
    cutHole({Vec2(box.center()), Vec2(box.size()) * 16.f / 15.f});
}

void TutorialWindow::cutHole(engine::Vec4 hole) {
    constexpr int far = 2000;
    hole_ = hole;
    // Centre (100, 50) and size 200 by 80 give low (0, 10) and high (200, 90). The side veils take
    // the full height, from -2000 to 0 and from 200 to 2000; the other two fill the gap between
    // them, below 10 and above 90.
    const glm::ivec2 low(Vec2(hole) - Vec2(hole.z, hole.w) / 2.f), high(Vec2(hole) + Vec2(hole.z, hole.w) / 2.f);
    const auto cover = [](Sprite& veil, glm::ivec2 from, glm::ivec2 to) {
        // A veil without width is hidden. With a zero hole the side veils meet at 0 and the other
        // two vanish, so everything is covered.
        veil.object().setActive(from.x < to.x);
        veil.setSize(to.x - from.x, to.y - from.y);
        veil.object().setLocalPosition({Vec2(from + to) / 2.f, 0});
    };
    cover(*mVeil[0], {-far, -far}, {low.x, far});
    cover(*mVeil[1], {high.x, -far}, {far, far});
    cover(*mVeil[2], {low.x, -far}, {high.x, low.y});
    cover(*mVeil[3], {low.x, high.y}, {high.x, far});
}

bool TutorialWindow::CopyUIItem(std::string_view path) {
    Node* source = FindByPath(path);
    if (!source) {
        engine::info("not find tutorial copy item:", path);
        return false;
    }
    // A source that was copied before keeps its copy, which is brought up to date instead of
    // doubled.
    const auto known = std::ranges::find_if(cloneObjs, [source](const Copy& one) { return one.source == source; });
    Node& copy = known != cloneObjs.end()
                     ? *known->copy
                     : *cloneObjs.emplace_back(Copy{source, &engine::copy(*source, &object())}).copy;
    copy.setPosition(source->position());
    // Keeps the size on the screen under another parent: a world scale of 1 in an overlay of 0.5
    // needs a local scale of 2.
    copy.setLocalScale(source->worldScale() / object().worldScale());
    // Components are paired by index, which relies on both nodes listing them in the same order;
    // min covers differing counts.
    for (std::size_t i = 0; i < std::min(copy.components().size(), source->components().size()); ++i)
        if (auto* part = dynamic_cast<ITutorialCleanacble*>(copy.components()[i]))
            part->CopyFrom(*source->components()[i]);
    return true;
}

void TutorialWindow::CreateParts(const std::string& part) {
    engine::destroy(mAddParts.get());
    UIResPool::GetInst().Release(std::exchange(partTemplate_, UIResPool::GetInst().LoadTutorialPartsTemplate(part)));
    if (!partTemplate_->LoadObj) return engine::error("not find part:", part);
    mAddParts = &engine::copy(*partTemplate_->LoadObj);
    ui::setParent(mAddParts, &object());
}

void TutorialWindow::SetDialog(DialogType type, int text) {
    // Any type but Left and Right hides both sides, which is how ClearTutorialUI ends the dialog.
    leftNode->setActive(type == DialogType::Left);
    rightNode->setActive(type == DialogType::Right);
    if (type != DialogType::Left && type != DialogType::Right) return;
    (type == DialogType::Left ? leftText : rightText)->setText(SpokenText(text));
    (type == DialogType::Left ? leftPreview : rightPreview)->ShowDialog(guideModel, true);
}

// ---- pointing

Vec3 TutorialWindow::centreOf(const Node& widget) const { return BoundsIn(object(), widget).center(); }

Vec3 TutorialWindow::CentreOf(std::string_view path, Vec3 otherwise) const {
    const Node* widget = FindByPath(path);
    return widget ? centreOf(*widget) : otherwise;
}

void TutorialWindow::HighLightItem(std::string_view path) {
    Node* target = FindByPath(path);
    if (!target && !path.empty()) engine::info("not find:", path);
    HighLightItem(target);
}

void TutorialWindow::HighLightItem(Node* target) {
    // Set even when null, so that followWidgets lets go of the former widget.
    HLTarget = {target};
    HLEffect->setActive(target != nullptr);
    if (!target) return;
    mParticleCtrlGift = GameUtils::ShowUIEffect(mParticleCtrlGift, GameUtils::GetUIEffect(HLEffect, 100),
                                                "Prefabs/Effect/Ui/eff_Guide");
    HLEffect->setLocalPosition(centreOf(*target));
}

void TutorialWindow::JiantouTo(std::string_view path) {
    Node* target = FindByPath(path);
    pointedAt_ = {target};
    if (target) return mArrow->PointAt(centreOf(*target));
    if (!path.empty()) engine::error("not find:", path);
    mArrow->Hide();
}

void TutorialWindow::JiantouMoveFromTo(Vec3 from, Vec3 to, Vec3 turn, bool trail) {
    // Otherwise followWidgets would call PointAt when the former widget moves, and that would
    // break off the travel.
    pointedAt_ = {};
    mArrow->Travel(from, to, turn, trail);
}

// ---- ending

void TutorialWindow::FinishSetting(std::string_view path, std::function<void()> tapped) {
    Node* node = FindByPath(path);
    if (!node || !node->get<TouchArea>()) return engine::error("not find tutorial finish item:", path);
    TouchListener& widget = TouchListener::of(*node);
    // An earlier hook is given back first; else takeClicks would take that hook for the widget's
    // own handlers.
    unhook(&widget);
    // Copied out of the Hook, because unhook erases it before the widget's own click runs.
    const TouchListener::Clicks own = proxys.emplace_back(Hook{&widget, widget.takeClicks()}).own;
    widget.click = [this, &widget, own, tapped = std::move(tapped)](Node& clicked) {
        unhook(&widget);
        // This goes first, so a row's step is closed and saved before the widget's own click acts.
        tapped();
        own(clicked);
    };
}

void TutorialWindow::unhook(const TouchListener* only) {
    std::erase_if(proxys, [only](Hook& hook) {
        if (only && hook.widget != only) return false;
        // A hook whose widget is gone is just dropped.
        if (hook.widget) hook.widget->putClicks(hook.own);
        return true;
    });
}

void TutorialWindow::BackGroundBtn(bool open, std::function<void()> tapped) {
    backgorundBtn->setActive(open);
    backgroudCallback = std::move(tapped);
}

void TutorialWindow::OnClickBackground() {
    // Called through a copy, as the callback may replace backgroudCallback while it runs.
    if (const auto tapped = backgroudCallback) return tapped();
    // A row must permit this by bgClick. Without a row, DoTutorialEnd closes the window and saves
    // nothing.
    if (!mTutorial || mTutorial->bgClick != 0) DoTutorialEnd();
}

void TutorialWindow::DoTutorialEnd() {
    // Read before Close, since OnUnRegisterEvent empties mTutorial.
    const TutorialData* ended = mTutorial;
    Close();
    if (ended && TutorialManager::Instance) TutorialManager::Instance->SaveTutorialEnd(ended->id);
}

// The step is kept in mind: another may be shown by the time the player answers.
void TutorialWindow::OnClickSkip() {
    constexpr int reallySkip = 3073;
    GameUtils::PlaySound("click");
    // Without a machine's step this is null, and SkipGuide goes by where the groups stand.
    GameNotice::ShowConfrimWindow(reallySkip, [step = OwnerTutorial] {
        if (TutorialManager::Instance) TutorialManager::Instance->SkipGuide(step);
        CloseIfOpen();
    });
}

// May run again for the same closing, from CloseIfOpen and from OnUnRegisterEvent; the second run
// finds no copies or hooks left.
void TutorialWindow::ClearTutorialUI() {
    OwnerTutorial = nullptr;
    for (const Copy& one : std::exchange(cloneObjs, {})) engine::destroy(one.copy.get());
    engine::destroy(mAddParts.get());
    unhook();
    TutorialManager::ClearUIAllow();
    SetDialog(DialogType::None, 0);
    HighLightItem(static_cast<Node*>(nullptr));
    BackGroundBtn(false);
    ShowMask(MaskType::None);
    JiantouTo({});
}

}  // namespace game
