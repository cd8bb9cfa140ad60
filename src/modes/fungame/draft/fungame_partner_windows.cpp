#include "modes/fungame/draft/fungame_partner_windows.h"

#include "core/outside_links.h"
#include "doors/hero.h"
#include "figures/preview_utils.h"
#include "hero/story/partner_texture_window.h"
#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "modes/fungame/fungame_manager.h"
#include "start/outside/share_window.h"
#include "ui/mode_widgets.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGamePartnerTip)
DEFINE_VIEW(FunGamePartnerWindow)

// ---- FunGamePartnerTip

void FunGamePartnerTip::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }
void FunGamePartnerTip::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void FunGamePartnerTip::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPanel->Hide();
}

void FunGamePartnerTip::OnOpenWindow() { mPartner ? mPanel->Show(mPartner) : Close(); }

void FunGamePartnerTip::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- FunGamePartnerWindow

void FunGamePartnerWindow::OnInitWindow() {
    FunGamePartnerTip::OnInitWindow();
    trShareBtn->setActive(GameUtils::ShowShareBtn());
    mScroll->WireCells<FunGamePartnerUI>([this](FunGamePartnerUI& cell) {
        cell.actionClickPartner = [this](const FunGameInfoPtr& info) {
            if (info->Config == mPartner->ConfigID()) return;
            mPartner = info->mPartner;
            RefreshRight();
        };
    });
}

void FunGamePartnerWindow::OnOpenWindow() {
    if (!mPartner) return Close();
    mScroll->ShowList(FunGameManager::Instance->GetPartnerList());
    RefreshRight();
}

void FunGamePartnerWindow::RefreshRight() {
    MarkRow(mTrSelect, *mScroll, [config = mPartner->ConfigID()](const ScrollItem& item) {
        const auto* info = item.as<FunGameInfoPtr>();
        return info && (*info)->Config == config;
    });
    mPanel->Show(mPartner);
}

void FunGamePartnerWindow::OnClickFenXiang() {
    GameUtils::PlaySound("click");
    GameNotice::ShowShare(false);
}

void FunGamePartnerWindow::OnClickPartnerTexture() {
    GameUtils::PlaySound("click");
    if (!mPartner->TextureName().empty())
        GameNotice::ShowPopShowWnd(PopShowType::PartnerTexture, PartnerTextureWindow::Param{mPartner});
}

void FunGamePartnerWindow::OnClickPingJia() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerComments(mPartner);
}

void FunGamePartnerWindow::OnClickRecommend() {
    GameUtils::PlaySound("click");
    Door::OpenPartnerRecommend(mPartner);
}

}  // namespace game
