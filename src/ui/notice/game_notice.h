// How every feature tells the player something or asks a question. The row of the notice table decides how it shows.
//     GameNotice::ShowNotcie(1027);
//     GameNotice::ShowNotcie(1029, seconds);                               // fills {0}
//     GameNotice::ShowConfrimWindow(2, [this] { Buy(); });                 // on OK
//     GameNotice::ShowConfrimWindow(3090, accept, refuse, {friendName});
// Pop-ups that wait for each other: pop_queue.h. Toasts of what was gained: toasts.h.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "ui/wnd_param.h"

namespace game {

class MyWindow;

enum class GameNoticeType {
    none = -1,
    notice = 0,
    popnotice = 1,
    choose = 2,   // two buttons
    comfirm = 3,  // one button
    sellItem = 5,
    showItem = 6,
};

namespace GameNotice {

using Answer = std::function<void()>;  // both answers may be left out; the dialog closes before they run

// An id without a row shows nothing.
void ShowNotcieFormatted(int id, const std::vector<std::string>& args);
template <class... Args> void ShowNotcie(int id, const Args&... args) {
    ShowNotcieFormatted(id, {engine::join(args)...});
}

// The window that asks, or none: a floating notice has no answers. `shown`: what is sold or shown, for rows of those
// types; a list of rune ids, or an IconInfo.
MyWindow* ShowConfrimWindow(int noticeId, Answer confirmAC = {}, Answer cancelAC = {},
                            const std::vector<std::string>& formatParams = {}, const WndParam& shown = {});
// For a text that stands in no row.
MyWindow* ShowStringConfirmWindow(GameNoticeType noticeType, const std::string& info, Answer confirmAC = {},
                                  Answer cancelAC = {}, const std::vector<std::string>& formatParams = {});

// One that the player can switch off for the week: weekly_confirm_window.h. The text may come from a notice.
struct WeeklyQuestion;
MyWindow* ShowWeeklyConfirmWindow(WeeklyQuestion question);
MyWindow* ShowWeeklyConfirmWindow(int noticeId, const std::vector<std::string>& formatParams, WeeklyQuestion question);

void ShowConfrimFriendWindow(const std::vector<std::string>& listinfo, Answer okcall, Answer cancelcall,
                             Answer helpcall);

// Lines that pass over the screen.
void ShowSystemNotcie(const std::string& text);
void ShowScrollText(const std::string& info, int count);
void ShowBossText(const std::string& info, int count);

}  // namespace GameNotice

}  // namespace game
