#include "modes/mercenary/run/team/mercenary_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "doors/social.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "kit/chat/chat_box.h"
#include "kit/currency/currency_window.h"
#include "kit/gear/gear_looks.h"
#include "kit/runs/mercenary_skill_window.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "modes/mercenary/run/gear/mercenary_bag_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/shop/mercenary_shop_window.h"
#include "modes/mercenary/run/team/endless_choices.h"
#include "modes/mercenary/run/team/mercenary_team_window.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryWindow)

void MercenaryWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mFormationUI->findHero = [](std::int64_t id) { return MercenaryManager::Instance->GetPartner(id); };
    mFormationUI->stored = [] { return PositionsOf(MercenaryManager::Instance->GetCombatPartners()); };
}

void MercenaryWindow::OnOperateRelatedWindow() {
    UIManager::Instance()->OpenRelatedWindow<MercenaryTeamWindow>(this);
    CurrencyWindow::OpenFor(*this, CurrencyType::MercenaryAndFood);
}

void MercenaryWindow::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    whileOpen += mFormationUI->OnFormationChange.add(
        [&run](std::int64_t hero, int cell) { run.MercenaryFormationChange(hero, cell); });
    whileOpen += run.actionAttributeChange.add([this](AttributeName name, int, int) { OnAttributeChange(name); });
    whileOpen += run.actionPartnerAttributeChange.add([this](PartnerInfo& hero, AttributeName name, int, int) {
        if (name == AttributeName::formation) OnPartnerMoved(hero);
    });
    whileOpen += run.actionPartnerChange.add([this](const PartnerPtr&, bool added) {
        if (added) return;
        RefreshFormation();
        RefreshRaces(true);
    });
    whileOpen += run.actionEquipUpdate.add([](const EquipPtr& piece, bool added) {
        if (added) TellOfGainedEquip(*piece);
    });
    whileOpen += run.actionReconnected.add([this] { Redraw(); });
    FollowChatDot(*mTrFlag, whileOpen);
    whileOpen += TeamManager::Instance->memory->actDoubleRenderingFormation.add(
        [this](bool taken) { taken ? mFormationUI->Hide() : RefreshFormation(); });
}

void MercenaryWindow::OnOpenWindow() {
    MercenaryManager& run = *MercenaryManager::Instance;
    canChallange = true;
    checkBag();
    if (std::exchange(CheckOpenShop, false)) NoticeBagFull = true;
    for (Node* part : {&*mTrChat, &*mTrEnd, &*mTrTown, &*mTrClose}) part->setActive(!run.IsFirstDifficulty());
    Redraw();
    if (!MercenaryConfirmWIndow::ItemsToUse().empty()) UIManager::Instance()->OpenWindow<MercenaryConfirmWIndow>();
}

void MercenaryWindow::checkBag() {
    constexpr int noticeEquipmentFull = 3052, noticeContractsFull = 3060;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const bool full = run.IsEquipBagFull() || run.IsContractBagFull();
    itemFullFlag->setActive(full);
    if (full && std::exchange(NoticeBagFull, false))
        GameNotice::ShowNotcie(run.IsEquipBagFull() ? noticeEquipmentFull : noticeContractsFull);
}

// ---- what is shown

void MercenaryWindow::Redraw() {
    RefreshTitle();
    RefreshExp();
    RefreshFormation();
    RefreshRaces(false);
}

void MercenaryWindow::RefreshTitle() {
    using LanguageManager::GetLanguage;
    constexpr int textRound = 31, textWinsInARow = 44, textStrength = 410775;
    const MercenaryManager& run = *MercenaryManager::Instance;
    const float left = run.IsFirstDifficulty() ? 24 : 92;
    mLabName->setText(run.GetMercenaryName());
    PlaceX(&mLabName->object(), left);
    mSprCloseBk->setWidth(run.IsFirstDifficulty() ? 314 : 406);
    mLabRound->setText(" (" + GetLanguage(textRound, engine::join(run.Round(), "/", run.MaxRound())) + ")");
    PlaceX(&mLabRound->object(), left + mLabName->printedSize().x);
    mLabLiansheng->object().setActive(run.WinCount() > 1);
    mLabLiansheng->setText(GetLanguage(textWinsInARow, run.WinCount()));
    mLabHard->object().setActive(run.IsEndless);
    mLabHard->setText(engine::join(GetLanguage(textStrength), run.EndlessHard));
}

void MercenaryWindow::RefreshExp() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const bool grows = run.Level() < run.MaxLevel();
    mLabLevel->setText(run.Level());
    mLabExp->setText(grows ? engine::join(run.Exp(), "/", run.MaxExp()) : "-/-");
    sliExp->setValue(grows ? float(run.Exp()) / float(std::max(1, run.MaxExp())) : 1);
    trLevelUp->setActive(grows);
    ShowPrice(*mLabUpGold, run.Rules().addExpCost, run.MercenaryCoin());
    mLabPartner->setText(engine::join(run.GetCombatPartners().size(), "/", run.MaxFormationNum()));
}

void MercenaryWindow::RefreshFormation() {
    mFormationUI->Show(mFormationUI->stored());
    RefreshExp();
}

void MercenaryWindow::RefreshRaces(bool effects) {
    const MercenaryManager& run = *MercenaryManager::Instance;
    lineups->RefreshRaces(run.GetAllLineups(), {.fixedLevel = run.IsEndless, .sorted = true, .effects = effects});
}

// Only this one moves: of a swap, the other's answer is still to come.
void MercenaryWindow::OnPartnerMoved(const PartnerInfo& hero) {
    mFormationUI->SetPartnerPos(hero.id, hero.Formation());
    RefreshExp();
    RefreshRaces(true);
}

void MercenaryWindow::OnAttributeChange(AttributeName name) {
    using enum AttributeName;
    if (name == exp) GameUtils::PlaySound("ui_success");
    RefreshTitle();
    RefreshExp();
}

// ---- buttons

void MercenaryWindow::OnClickLevelUp() {
    MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (run.Rules().addExpCost > run.MercenaryCoin())
        return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
    run.AddExp();
}

void MercenaryWindow::OnClickShop() {
    GameUtils::PlaySound("click");
    if (MercenaryManager::Instance->ShopPartnerList().empty()) return MercenaryManager::Instance->QueryShop();
    UIManager::Instance()->OpenWindow<MercenaryShopWindow>(true);
}

void MercenaryWindow::OnClickBag() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<MercenaryBagWindow>(true);
}

void MercenaryWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    MercenarySkillWindow::OpenWith(MercenaryManager::Instance->TeamSkillList);
}

void MercenaryWindow::OnClickChat() {
    GameUtils::PlaySound("click");
    Door::OpenWorldChat();
}

void MercenaryWindow::OnClickBackTown() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void MercenaryWindow::OnClickEnd() {
    constexpr int noticeNotYet = 3050, askToEnd = 3011;
    GameUtils::PlaySound("click");
    if (MercenaryManager::Instance->IsFirstDifficulty()) return GameNotice::ShowNotcie(noticeNotYet);
    GameNotice::ShowConfrimWindow(askToEnd, [] { MercenaryManager::Instance->MercenaryEnd(); });
}

void MercenaryWindow::OnClickContinue() {
    constexpr int noticeNobodyPlaced = 3009, askAboutFreePlaces = 3010;
    const MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    if (!canChallange || (mSendTime && engine::clock().time() - *mSendTime < 1)) return;
    canChallange = false;
    timers_.StartTimer(1, TimeMode::Once, [this] { canChallange = true; });

    const int placed = int(run.GetCombatPartners().size());
    if (placed == 0) return GameNotice::ShowNotcie(noticeNobodyPlaced);
    if (placed >= std::min(run.MaxFormationNum(), run.GetPartnerCount())) return startRound();
    GameNotice::ShowConfrimWindow(askAboutFreePlaces, [self = Handle<MercenaryWindow>(this)] {
        if (self) self->startRound();
    });
}

void MercenaryWindow::startRound() {
    mSendTime = engine::clock().time();
    if (MercenarySkipWindow::HasChoice())
        UIManager::Instance()->OpenWindow<MercenarySkipWindow>();
    else
        MercenaryManager::Instance->StartRound(false);
}

}  // namespace game
