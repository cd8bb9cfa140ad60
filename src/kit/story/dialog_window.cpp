/*
 * Plays a chain of story lines, one at a time. Opening the window shows the first line, and each
 * line goes from Typing to Shown when the typewriter reports its end. A tap on next completes the
 * typing or moves along nextid, and the end of the chain or a skip leads to endDialog. Closing
 * gives both speakers back and leaves the callers' actions to popShowDone, which runs after the
 * close.
 */
#include "kit/story/dialog_window.h"

#include <set>

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/text_format.h"
#include "doors/tutorial.h"
#include "model/player_store.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/pop_queue.h"
#include "ui/typing_speed.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(DialogWindow)

namespace {
const GameNotice::PopWindow<DialogWindow> dialog{
    PopShowType::Dialog, GameNotice::InStage<StageType::TownStage, StageType::CombatStage, StageType::PubStage>};

const StoryDialogData* lineOf(int id) { return LoaderManager::Instance->GetConfigData<StoryDialogData>(id); }

// The last line of the chain. Lines 6 to 30 count as 31: there the opening story ends.
int lastOf(const StoryDialogData* line) {
    // With 40 leading to 41 and 41 back to 40, the second insert of 40 fails and the walk ends at
    // 40. A missing next row ends it at the last line found.
    std::set<int> seen;  // a chain in damaged content may bite its tail
    while (line->nextid > 0 && seen.insert(line->id).second) {
        const StoryDialogData* next = lineOf(line->nextid);
        if (!next) break;
        line = next;
    }
    return line->id >= 6 && line->id <= 30 ? 31 : line->id;
}
}  // namespace

void DialogWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    mTypeWriter = &mLabInfo->object().getOrAdd<engine::ui::Typewriter>();
    mTypeWriter->finished.listen([this] { OnTypeFinish(); });
    // Taken once, before any tween has moved the arrow, so that each later showing can start from
    // here.
    indicatorPlace_ = mNextIndicator->localPosition();
}

void DialogWindow::OnOpenWindow() {
    // The chapter is the hundreds of the last four digits: 12345 gives 2345 / 100 = 23.
    if (param_.callback) param_.callback(true, param_.dialogID, param_.dialogID % 10000 / 100);
    mTypeState = TypeState::Idle;
    mNowDialogData = nullptr;
    mTypeWriter->lettersPerSecond = TypingSpeed();
    showLine(param_.dialogID);
}

void DialogWindow::showLine(int id) {
    const StoryDialogData* line = lineOf(id);
    // An unknown id changes neither the current line nor the typing state.
    if (!line) {
        engine::error("can not find the StoryDialogData id = ", id);
        return;
    }
    mNowDialogData = line;
    DialogPreviewUI &speaker = line->isRight < 1 ? *mLeftDialogUI : *mRightDialogUI,
                    &other = line->isRight < 1 ? *mRightDialogUI : *mLeftDialogUI;
    speaker.ShowDialog(*line);
    other.CloseDialog();
    mLabInfo->setText(Utils::GetFormatStr(
        LanguageManager::GetLanguage(line->talkLid),
        [](std::string_view name) { return name == "playerName" ? playerStore().PlayerName() : std::string(name); },
        ""));
    // Set before the restart, so that an end reported from within it would already find the line
    // in Typing.
    mTypeState = TypeState::Typing;
    showNextIndicator(false);
    mTypeWriter->restart();
}

void DialogWindow::showNextIndicator(bool show) {
    mNextIndicator->setActive(show);
    // The loop may have left the arrow anywhere on its way of 15 down. It is stopped and put back,
    // or the next loop would start from there.
    engine::ui::Tween::stop(*mNextIndicator);
    mNextIndicator->setLocalPosition(indicatorPlace_);
    if (show)
        engine::ui::Tween::position(*mNextIndicator, 0.6f, indicatorPlace_ - Vec3(0, 15, 0)).style =
            engine::ui::Tween::Style::Loop;
}

void DialogWindow::OnTypeFinish() {
    // The exchange marks the line as Shown and lets a repeated report pass without starting the
    // arrow again.
    if (!HasOpen() || std::exchange(mTypeState, TypeState::Shown) == TypeState::Shown) return;
    showNextIndicator(true);
}

void DialogWindow::OnClickNext() {
    GameUtils::PlaySound("click");
    // The first tap only completes the text. It takes another one, in Shown, to move on.
    if (mTypeState == TypeState::Typing) return mTypeWriter->finish();
    if (mTypeState != TypeState::Shown) return;
    if (mNowDialogData && mNowDialogData->nextid > 0)
        showLine(mNowDialogData->nextid);
    else
        endDialog();
}
void DialogWindow::OnClickSkip() {
    GameUtils::PlaySound("click");
    endDialog();
}

void DialogWindow::endDialog() {
    // A skip counts the whole chain as seen, since lastOf walks on from the current line to its
    // end.
    if (!param_.isTeach && mNowDialogData) playerStore().StorySeen(lastOf(mNowDialogData));
    Close();
}

void DialogWindow::OnCloseWindow() {
    mTypeState = TypeState::Idle;
    mLeftDialogUI->OnRecycle();
    mRightDialogUI->OnRecycle();
    // What these tell may open the next dialog, and a window can't open within its close.
    popShowDone = [param = param_, next = std::exchange(popShowDone, nullptr)] {
        if (param.callback) param.callback(false, 0, 0);
        if (param.actionOnClose) param.actionOnClose();
        Door::RewardTutorialPartner();
        if (next) next();
    };
}

}  // namespace game
