#include "modes/mercenary/pair/chat/pm_chat_window.h"

#include "content/language_manager.h"
#include "kit/heroes/fill_grid.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "social/chat/chat_format.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmDialogUI)
DEFINE_VIEW(PmChatWindow)

static constexpr float pairChatAway = -900;

void PmDialogUI::SetDes(int text) {
    ID = text;
    mLabDes->setText(ID > 0 ? LanguageManager::GetLanguage(ID) : "");
}

void PmDialogUI::OnClickDes() {
    GameUtils::PlaySound("click");
    if (ID > 0) actionClickDes(ID);
}

void PmChatWindow::OnOpenWindow() {
    const std::vector<int>& phrases = PairMercenaryParamData::Instance.pmTalkList;
    FillGrid(*mGrid, *mPmDialogUI, mListDialogUI, phrases.size(), [&](PmDialogUI& cell, std::size_t i) {
        cell.actionClickDes = [this](int text) { OnSend(LanguageManager::GetLanguage(text)); };
        cell.SetDes(phrases[i]);
    });
    mScroll->reset();
    SlideX(mTrTip, 0);
}

void PmChatWindow::OnCloseWindow() {
    mInput->setText("");
    PlaceX(mTrTip, pairChatAway);
}

void PmChatWindow::OnSend(std::string_view text) {
    constexpr int noticeEmpty = 3025;
    std::string line;
    for (const char letter : ChatFormat::Trimmed(text))
        line += letter == ' ' ? "\u3000" : std::string(1, letter);  // a blank would end the request's field
    if (line.empty()) return GameNotice::ShowNotcie(noticeEmpty);
    PairMercenaryManager::Instance->PmDialog(line);
    OnClose();
}

void PmChatWindow::OnClose() {
    SlideX(mTrTip, pairChatAway, [this] { Close(); });
}

void PmChatWindow::OnClickSend() {
    GameUtils::PlaySound("click");
    OnSend(mInput->text());
}

void PmChatWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    OnClose();
}

}  // namespace game
