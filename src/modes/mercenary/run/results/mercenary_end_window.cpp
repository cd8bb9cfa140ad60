#include "modes/mercenary/run/results/mercenary_end_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/results/closing_windows.h"
#include "modes/mercenary/run/results/mercenary_tip_window.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEndWindow)

void MercenaryEndWindow::OnOpenWindow() {
    constexpr int textProgress = 410766;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const RunSummary summary{.won = msg.win,
                             .level = run.Level(),
                             .hpOrRound = msg.win ? run.Hp() : run.Round(),
                             .time = msg.time,
                             .teamValue = msg.teamValue,
                             .coin = msg.coin,
                             .equipValue = msg.equipValue,
                             .winRound = msg.winRound,
                             .failRound = msg.failRound,
                             .wins = msg.wins,
                             .fails = msg.fails,
                             .teamPoint = msg.teamPoint};
    std::vector<std::string> lines = summary.Lines();
    if (run.IsEndless) lines.push_back(LanguageManager::GetLanguage(textProgress, msg.curProcess));
    makeRoomForGuide(false);
    ShowSummary(msg.win, run.GetMercenaryName(), lines);

    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgMercenaryParnter& record : msg.partners)
        if (PartnerPtr hero = PartnerInfo::NewPartnerInfo(record)) heroes.push_back(std::move(hero));
    mScroll->ShowList(heroes);
    mTrGonglue->setActive(!msg.win);
    PlaceX(mTrBtn, msg.win ? 0 : 200);
    mLabBtn->setText(ClosingCaption(HasRewards(msg) || !msg.fateid.empty() || HasUnlocks(msg)));
}

void MercenaryEndWindow::makeRoomForGuide(bool shown) {
    constexpr int textGuide = 410543, textBack = 27, textDefeat = 113;
    for (const auto& part : mTrList) part->setActive(!shown);
    mLabTitle->setText(LanguageManager::GetLanguage(shown ? textGuide : textDefeat));
    mLabGonglue->setText(LanguageManager::GetLanguage(shown ? textBack : textGuide));
}

void MercenaryEndWindow::OnClickGongLue() {
    UIManager& windows = *UIManager::Instance();
    GameUtils::PlaySound("click");
    if (windows.IsOpen<MercenaryTipWindow>()) {
        windows.CloseWindow<MercenaryTipWindow>();
        return;
    }
    makeRoomForGuide(true);
    windows.OpenWindowByParam<MercenaryTipWindow>([self = Handle<MercenaryEndWindow>(this)] {
        if (self) self->makeRoomForGuide(false);
    });
}

void MercenaryEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow<MercenaryTipWindow>();
    GoOnAfter(ClosingWindow::Summary, msg);
}

}  // namespace game
