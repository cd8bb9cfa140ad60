#include "modes/mercenary/run/hero/run_hero_window.h"

#include "figures/preview_utils.h"
#include "model/hero/partner_info.h"
#include "player/team_info.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void RunHeroWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    header->Init([this] { return HasFixedLineups(); });
    for (std::size_t i = 0; i < mTrPageBtns.size(); ++i) {
        mTrPageBtns[i]->SetInfo("yeqian1", "yeqian2", engine::rgb(0xfae3aa), engine::rgb(0xd6d6d6));
        TouchListener::of(mTrPageBtns[i]->object()).click = [this, i](Node&) {
            GameUtils::PlaySound("page");
            SetPage(PartnerPageType(i));
        };
    }
    SetPage(PartnerPageType::ability);
    InitEquipment();
}

void RunHeroWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += Team().actionEquipUpdate.add([this](const EquipPtr&, bool) { OnEquipmentChanged(); });
    whileOpen += Team().actionPartnerEquipChange.add([this](PartnerInfo& hero, int slot) {
        if (!mPartner || hero.id != mPartner->id) return;
        OnEquipmentChanged();
        if (const auto at = std::size_t(slot - 1); at < slotEffects_.size() && hero.GetEquip(slot))
            slotEffects_[at].Celebrate(&mGoEquipBtns.at(at)->object());
    });
}

void RunHeroWindow::OnUnRegisterEvent() {
    header->Recycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void RunHeroWindow::OnOpenWindow() {
    if (!mPartner) return Close();
    RefreshPartnerInfo();
    ShowEquipPanels();
}

void RunHeroWindow::OnCloseWindow() {
    SetPage(PartnerPageType::ability);
    ParkEquipPanels();
    GameNotice::ClearAttrbuteNotice();
}

void RunHeroWindow::SetPage(PartnerPageType page) {
    mPageType = page;
    for (std::size_t i = 0; i < mTrPages.size(); ++i) mTrPages[i]->setActive(PartnerPageType(i) == page);
    for (std::size_t i = 0; i < mTrPageBtns.size(); ++i) mTrPageBtns[i]->RefreshSelect(PartnerPageType(i) == page);
}

void RunHeroWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
