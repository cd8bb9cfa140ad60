/*
 * Shows a reminder with a switch that turns it off. Both buttons end in answer, which plays the
 * click, runs the callback if there is one and then closes the window.
 */
#include "ui/notice/today_mark_confirm_window.h"

#include "content/loader_manager.h"
#include "core/game_setting.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TodayMarkConfirmWindow)

void TodayMarkConfirmWindow::OnOpenWindow() {
    constexpr int foodNotice = 3158;
    // Without the row the label keeps the text it had.
    if (const auto* row = LoaderManager::Instance->GetConfigData<GameNoticeData>(foodNotice))
        labContent->setText("[61382d]" + row->info + "[-]");
    mTogNotice->setQuietly(false);
}

void TodayMarkConfirmWindow::OnToggle(bool) { GameUtils::PlaySound("ui_toggle"); }

void TodayMarkConfirmWindow::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    if (answer) answer();
    Close();
}
void TodayMarkConfirmWindow::OnClickConfirm() {
    // Stored before the callback runs, so that the callback already finds the new setting. Closing
    // by the other button leaves the setting alone.
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::KingdomFood, mTogNotice->value());
    answer(param_.onConfirm);
}
void TodayMarkConfirmWindow::OnClickClose() { answer(param_.onCancel); }

}  // namespace game
