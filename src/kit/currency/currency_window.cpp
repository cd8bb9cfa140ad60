#include "kit/currency/currency_window.h"

#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/eternal.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "kit/currency/currency_slots.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CurrencyUIGroup)
DEFINE_VIEW(CurrencyWindow)

CurrencyWindow* CurrencyWindow::OpenFor(MyWindow& owner, CurrencyType type) {
    return UIManager::Instance()->OpenRelatedWindowByParam<CurrencyWindow>(&owner, type);
}

void CurrencyWindow::OnInitWindow() {
    for (const auto& node : trOffsetBtns) rawPosX.push_back(node->localPosition().x);
}

void CurrencyWindow::OnRegisterEvent() {
    const auto refresh = [this](const auto&...) { RefreshUI(); };
    if (TeamManager* team = TeamManager::Instance) {
        whileOpen += team->actionTeamPropertyChange.add(refresh);
        whileOpen += team->actionItemUpdate.add(refresh);
    }
    whileOpen += Door::OnMercenaryAttributeChange(refresh);
    whileOpen += Door::OnPairMercenaryAttributeChange(refresh);
    whileOpen += Door::OnEternalAttributeChange(refresh);
    whileOpen += GameSetting::actionShowTaptapBtn.add([this](bool) { PlaceOffsetBtns(); });
    RegisterEvent(GeneratorType::TapTapNews, [this](int count) { mTrTaptapNewFlag->setActive(count > 0); });
}

void CurrencyWindow::OnOpenWindow() {
    PlaceOffsetBtns();
    RefreshUI();
}

void CurrencyWindow::SetType(CurrencyType type) {
    nowType = type;
    RefreshUI();
}

void CurrencyWindow::RefreshUI() {
    const CurrencySlots slots = SlotsOf(nowType);
    for (std::size_t i = 0; i < slots.size(); ++i) {
        CurrencyUIGroup& group = *groups()[i];
        group.object().setActive(slots[i].purse != CurrencySlot::Purse::Hidden);
        group.mSprIcon->setSprite(slots[i].Icon());
        group.mLabValue->setText(slots[i].Balance());
    }
}

void CurrencyWindow::PlaceOffsetBtns() {
    mTrTaptap->setActive(false);
    const float offsetX = GameSetting::ShowTaptapBtn ? 0 : 50;
    for (std::size_t i = 0; i < rawPosX.size(); ++i) PlaceX(trOffsetBtns[i], rawPosX[i] + offsetX);
}

void CurrencyWindow::OnClickCurrency(Node& tapped) {
    GameUtils::PlaySound("click");
    const CurrencySlots slots = SlotsOf(nowType);
    for (std::size_t i = 0; i < slots.size(); ++i)
        if (&groups()[i]->object() == &tapped) slots[i].ShowTip();
}

void CurrencyWindow::OnClickTaptap() { GameUtils::PlaySound("click"); }

}  // namespace game
