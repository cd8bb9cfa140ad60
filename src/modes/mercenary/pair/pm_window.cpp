#include "modes/mercenary/pair/pm_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/text_format.h"
#include "kit/items/item_confirm_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/mercenary/pair/chat/pm_chat_window.h"
#include "modes/mercenary/pair/goods/pm_bag_window.h"
#include "modes/mercenary/pair/goods/pm_shop_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmWindow)

namespace {

const PairMercenaryPartnerData* nextPairHero() {
    return row<PairMercenaryPartnerData>(PairMercenaryManager::Instance->GetPartnerCount() + 1);
}

void RefreshPlayer(PmPlayerGroup& group, const NFMsg::PmBattlePlayer* player) {
    constexpr int textOffline = 410135, textPreparing = 410138, textReady = 410139, textGaveUp = 410144;
    if (!player) return group.ShowNobody();
    group.Show(player->name, player->head);
    if (player->state / 100 == 0) return group.State->setText(LanguageManager::GetLanguage(textOffline));
    switch (GameStateOf(player)) {
        case PmGameState::operationing: return group.State->setText(LanguageManager::GetLanguage(textPreparing));
        case PmGameState::ready: return group.State->setText(LanguageManager::GetLanguage(textReady));
        case PmGameState::giveup: return group.State->setText(LanguageManager::GetLanguage(textGaveUp));
    }
}

}  // namespace

void PmWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    mFormationUI->findHero = [](std::int64_t id) { return PairMercenaryManager::Instance->GetPartner(id); };
    mFormationUI->stored = [] { return PositionsOf(PairMercenaryManager::Instance->GetCombatPartners()); };
    mFormationUI->backdrop = mBackdrop;
}

void PmWindow::OnOperateRelatedWindow() { OpenPairTeamAndCurrency(*this); }

void PmWindow::OnRegisterEvent() {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    whileOpen +=
        mFormationUI->OnFormationChange.add([&pair](std::int64_t hero, int cell) { pair.FormationChange(hero, cell); });
    whileOpen += pair.actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
        if (name == AttributeName::formation || name == AttributeName::level) refreshHeroes();
    });
    whileOpen += pair.actionPartnerChange.add([this](const PartnerPtr&, bool) { refreshHeroes(); });
    whileOpen += pair.actionPartnerLevelUp.add([this](std::int64_t, std::int64_t) {
        mFormationUI->Hide();  // a career changes the hero's figure
        refreshHeroes();
    });
    whileOpen += pair.actionAttributeChange.add([this](AttributeName, int, int) { refreshLevel(); });
    whileOpen += pair.actionBattlePlayerState.add([this] { refreshPlayers(); });
    whileOpen += pair.actionRoundChange.add([this] { refreshPlayers(); });
}

void PmWindow::OnUnRegisterEvent() {
    if (mFormationUI) mFormationUI->Hide();
}

void PmWindow::OnOpenWindow() {
    refreshLevel();
    refreshPlayers();
    refreshHeroes();
}

void PmWindow::OnUpdate() {
    constexpr std::int64_t preparation = 60;
    const std::int64_t left = PairMercenaryManager::Instance->LevelTime() + preparation - GameTime::CurrentTime();
    mLabLeftTime->setText(Utils::GetNormalCDString(int(std::max<std::int64_t>(left, 0))));
}

void PmWindow::refreshLevel() {
    constexpr int textProgress = 31, textStreak = 44;
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    mLabRound->setText(engine::join(
        " (", LanguageManager::GetLanguage(textProgress, engine::join(pair.Level(), "/", pair.MaxLevel())), ")"));
    mLabLiansheng->object().setActive(pair.WinCount() > 1);
    mLabLiansheng->setText(LanguageManager::GetLanguage(textStreak, pair.WinCount()));
}

void PmWindow::refreshPlayers() {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    mLabName->setText(pair.GetPmName() + LanguageManager::GetLanguage(IsVanguard() ? textVanguard : textLogistics));
    const float nameBegins = mLabName->object().localPosition().x - float(mLabName->width()) / 2;
    PlaceX(&mLabRound->object(), nameBegins + mLabName->printedSize().x + 8);
    mTrPartnerShop->setActive(IsVanguard());
    mTrEquipShop->setActive(!IsVanguard());
    RefreshPlayer(*mPlayer1, pair.Vanguard());
    RefreshPlayer(*mPlayer2, pair.Logistics());
}

void PmWindow::refreshHeroes() {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    mFormationUI->Show(mFormationUI->stored());
    lineups->RefreshRaces(pair.GetAllLineups(), {.fixedLevel = true});
    const PairMercenaryPartnerData* next = nextPairHero();
    mLabPartnerCost->object().setActive(next != nullptr);
    if (next) mLabPartnerCost->setText(next->needGold);
}

// ---- buttons

void PmWindow::OnClickPartnerShop() {
    constexpr int noticeNoMore = 3016;
    GameUtils::PlaySound("click");
    const PairMercenaryPartnerData* next = nextPairHero();
    if (!next) return GameNotice::ShowNotcie(noticeNoMore);
    if (!CheckPairGold(next->needGold)) return;
    const auto buy = [] { PairMercenaryManager::Instance->BuyPartner(); };
    if (GameSetting::ForbidShowPmConfirm) return buy();
    GameNotice::ShowItemConfrimWindow({.type = ConfirmType::PmPartner,
                                       .currency = AttributeName::mercenary_coin,
                                       .price = next->needGold,
                                       .actionOk = buy});
}

void PmWindow::OnClickEquipShop() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PmShopWindow>(true);
}

void PmWindow::OnClickBag() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PmBagWindow>(true);
}

void PmWindow::OnClickChat() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<PmChatWindow>();
}

void PmWindow::OnClickStart() {
    GameUtils::PlaySound("click");
    PairMercenaryManager::Instance->BattleReady();
}

void PmWindow::OnClickEnd() {
    GameUtils::PlaySound("click");
    AskToLeavePair();
}

}  // namespace game
