/*
 * Feeds three story pop-ups into the GameNotice queue and runs each window from opening to
 * closing. The Show functions hand over a parameter struct, and the constants pair a PopShowType
 * with its window and the condition under which it may show. A dialog steps through its lines,
 * then offers choices or closes; a reply from the caller, after a choice or a server answer, can
 * put new lines in and start it over. Dialog and notice cover the walkable map's action button
 * while open, and run their closed callback last.
 */
#include "campaign/roam/roam_pop_ups.h"

#include "campaign/map/adventure_camera.h"
#include "campaign/roam/roam_manager.h"
#include "campaign/roam/walk/roam_map_mover.h"
#include "campaign/roam/walk/roam_map_window.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/campaign.h"
#include "doors/city.h"
#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "player/team_manager.h"
#include "ui/notice/pop_queue.h"
#include "ui/typing_speed.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RoamDialogWindow)
DEFINE_VIEW(RoamNoticeWindow)
DEFINE_VIEW(RoamBuffWindow)

namespace {

constexpr auto whereStoriesShow = GameNotice::InStage<StageType::TownStage, StageType::RoamStage>;
// A notice follows what was said, also when both had to wait.
bool mayNotice() { return whereStoriesShow() && !GameNotice::HasPopShow(PopShowType::RoamDialog); }

const GameNotice::PopWindow<RoamDialogWindow> roamDialogPopUp{PopShowType::RoamDialog, whereStoriesShow};
const GameNotice::PopWindow<RoamNoticeWindow> roamNoticePopUp{PopShowType::RoamNotice, mayNotice};
const GameNotice::PopWindow<RoamBuffWindow> roamBuffPopUp{PopShowType::RoamBuff, whereStoriesShow};

RoamMapWindow* walkableMap() { return UIManager::Instance()->FindWindow<RoamMapWindow>(); }

// The walkable map hides its action button while somebody speaks.
void coverActionButton(bool covered) {
    // Stories also show in the town stage, so the map's window may be missing; then there is
    // nothing to cover.
    if (RoamMapWindow* map = walkableMap()) map->SetBtnShow(covered ? -1 : 1);
}

}  // namespace

void ShowRoamDialog(RoamDialog dialog) { GameNotice::ShowPopShowWnd(PopShowType::RoamDialog, std::move(dialog)); }

void ShowRoamNotice(int text, std::function<void()> closed) {
    // For an id of 0 or below nothing is queued and closed runs before this function returns, so a
    // caller can hang its next step on it in both cases.
    if (text > 0) return GameNotice::ShowPopShowWnd(PopShowType::RoamNotice, RoamNotice{text, std::move(closed)});
    if (closed) closed();
}

void Door::ShowTestInvitation(int model, int line) {
    // One line and no choices: once it is typed the test button appears in place of the indicator,
    // and OnClickNext then closes the dialog.
    ShowRoamDialog({.modelId = model, .lines = {line}, .isTest = true});
}

std::string SpokenText(int text) {
    const auto field = [](std::string_view name) {
        return name == "name" ? engine::literal(TeamManager::Instance->name) : std::string(name);
    };
    return "[e9e9e9]" + Utils::GetFormatStr(LanguageManager::GetLanguage(text), field, "") + "[-]";
}

// ---- the dialog

void RoamDialogWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    // Kept because the looping tween in showIndicator moves the node; without a fixed place each
    // restart would begin wherever the last one stopped.
    indicatorPlace_ = mNextIndicator->localPosition();
    mTypeWriter = &mLabInfo->object().getOrAdd<ui::Typewriter>();
    // Listened to once here, since the same typewriter types every line.
    mTypeWriter->finished.listen([this] { dialog_.isTest ? mTrTest->setActive(true) : showIndicator(true); });
}

void RoamDialogWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    // Reports of unfinished points are passed over. The reply turns the point's id into the next
    // lines, so the dialog can go on once the server has answered.
    whileOpen += RoamManager::Instance->actionMapInfoFinish.add([this](int point, bool finished) {
        if (finished && dialog_.answered) goOn(dialog_.answered(point));
    });
}

void RoamDialogWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mRightDialogUI->OnRecycle();
}

void RoamDialogWindow::OnOpenWindow() {
    coverActionButton(true);
    mTrTest->setActive(false);
    mTypeWriter->lettersPerSecond = TypingSpeed();
    mRightDialogUI->ShowDialog(dialog_.modelId, true);
    begin();
}

void RoamDialogWindow::OnCloseWindow() {
    coverActionButton(false);
    // The callback is taken out of dialog_ before it runs, so it cannot run a second time even if
    // it leads to another close.
    if (const auto closed = std::exchange(dialog_.closed, {})) closed();
}

void RoamDialogWindow::begin() {
    index = 0;
    showChoices(false);
    OnDialog();
}

void RoamDialogWindow::OnDialog() {
    // index moves past the line being shown. With lines {11, 12}, begin() shows 11 and leaves 1;
    // the next click shows 12 and leaves 2; the click after that finds no line left. An empty list
    // looks up text 0.
    const int line = index < dialog_.lines.size() ? dialog_.lines[index++] : 0;
    mLabInfo->setText("[e9e9e9]" + LanguageManager::GetLanguage(line) + "[-]");
    showIndicator(false);
    mTypeWriter->restart();
}

void RoamDialogWindow::showIndicator(bool show) {
    mNextIndicator->setActive(show);
    // The old tween is stopped before the place is restored, or it would go on moving the node.
    // When shown, it runs from there to 15 lower in 0.6 seconds, over and over.
    ui::Tween::stop(*mNextIndicator);
    mNextIndicator->setLocalPosition(indicatorPlace_);
    if (show)
        ui::Tween::position(*mNextIndicator, 0.6f, indicatorPlace_ - Vec3(0, 15, 0)).style = ui::Tween::Style::Loop;
}

void RoamDialogWindow::showChoices(bool show) {
    mSprSelect1->object().setActive(show);
    mSprSelect2->object().setActive(show);
    // Hiding must not touch the captions, as choices may be empty; showing needs at least two,
    // which OnClickNext checks.
    if (!show) return;
    mLabSelect1->setText(LanguageManager::GetLanguage(dialog_.choices[0]));
    mLabSelect2->setText(LanguageManager::GetLanguage(dialog_.choices[1]));
    // Both buttons take the wider caption plus 80, but at least 600: captions of 400 and 560 give
    // 640, of 400 and 500 give 600. The texts are set first because the widths depend on them.
    const int width = std::max(600, std::max(mLabSelect1->width(), mLabSelect2->width()) + 80);
    mSprSelect1->setWidth(width);
    mSprSelect2->setWidth(width);
}

void RoamDialogWindow::OnClickNext() {
    GameUtils::PlaySound("click");
    // A click during typing only completes the line; it takes another to move on. Once the choices
    // are up, a further click shows them again and does not close the dialog.
    if (mTypeWriter->active()) return mTypeWriter->finish();
    if (index < dialog_.lines.size()) return OnDialog();
    dialog_.choices.size() >= 2 ? showChoices(true) : Close();
}

void RoamDialogWindow::OnClickSelect1() { choose(1); }
void RoamDialogWindow::OnClickSelect2() { choose(2); }

void RoamDialogWindow::choose(int choice) {
    GameUtils::PlaySound("click");
    if (dialog_.chosen) goOn(dialog_.chosen(choice));
}

void RoamDialogWindow::goOn(const std::optional<RoamDialog::Lines>& lines) {
    if (!lines) return;
    if (lines->empty()) return Close();
    dialog_.lines = *lines;
    // A reply brings lines but no choices, so the old ones are dropped; otherwise they would be
    // offered again after the new lines. The replies themselves stay for later answers.
    dialog_.choices.clear();
    begin();
}

void RoamDialogWindow::OnClickSkip() {
    GameUtils::PlaySound("click");
    Close();
}

void RoamDialogWindow::OnClickTest() {
    OnClickSkip();
    Door::OpenTestFights();
}

// ---- the notice

void RoamNoticeWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void RoamNoticeWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPreviewUI->OnRecycle();
}

void RoamNoticeWindow::OnOpenWindow() {
    coverActionButton(true);
    // ForbidJosystick gives a key that is needed to free the stick again. A key already held is
    // kept, so that reopening does not overwrite it.
    if (RoamMapWindow* map = walkableMap(); map && !joystickKey_) joystickKey_ = map->mUIJoystick->ForbidJosystick();
    mLabText->setText(SpokenText(notice_.noticeLid));
    mPreviewUI->ShowDialog(guideModel, true);
}

void RoamNoticeWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

void RoamNoticeWindow::OnCloseWindow() {
    coverActionButton(false);
    // The key is cleared even if the map has gone, so the next opening takes a fresh one. The
    // stick is freed before closed runs, which may start the next step of the story.
    const std::optional<int> key = std::exchange(joystickKey_, std::nullopt);
    if (RoamMapWindow* map = walkableMap(); map && key) map->mUIJoystick->ActivizeJosystick(*key);
    if (const auto closed = std::exchange(notice_.closed, {})) closed();
}

// ---- the buff

void RoamBuffWindow::OnOpenWindow() {
    constexpr float seconds = 2, rise = 160;
    GameUtils::PlaySound("growsuccess");
    mTrBuff->setLocalPosition(Vec3(0));
    // Without a player's figure the buff stays at the origin. The start is read afterwards, so the
    // rise begins over the figure.
    if (const RoamMapMover* player = RoamMapMover::GetInst()) PlaceOver(*mTrBuff, player->object().position());
    const Vec3 start = mTrBuff->localPosition();
    // This curve also closes the window. The fade below lasts the same 2 seconds, so the panel has
    // reached alpha 0 by then; the shrink from 1.8 to 1 is over after 0.3.
    curves_.StartCurve(
        "Curver3", start, start + Vec3(0, rise, 0), seconds, [this](Vec3 at) { mTrBuff->setLocalPosition(at); },
        [this] { Close(); });
    curves_.StartCurve(Ease::Type::QuadIn, 1.f, 0.f, seconds, [this](float alpha) { mPanel->setAlpha(alpha); });
    curves_.StartCurve(Ease::Type::CubicIn, 1.8f, 1.f, 0.3f,
                       [this](float size) { mTrBuff->setLocalScale(Vec3(size)); });
}

}  // namespace game
