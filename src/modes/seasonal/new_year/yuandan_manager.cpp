#include "modes/seasonal/new_year/yuandan_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "doors/seasonal.h"
#include "kit/unlocks.h"
#include "modes/seasonal/event_shop_infos.h"
#include "modes/seasonal/new_year/yuandan_end_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<YuanDanManager> yuanDanEntry{"YuanDanManager"};
const BattleKindEntry yuanDanKind{BattleType::yuandan, [](BattleKind&) {}};  // needs nothing of the manager

void showBossResult(const NFMsg::YuanDanCombatEndAck& ack) {
    // It also closes because its stage is being left, wherever to; the next one may be there by then.
    const auto closed = [shownIn = currentStage()] {
        const CurrentStage* stage = currentStage();
        if (!stage || stage != shownIn || stage->isChanging() || stage->nextStage() != StageType::None) return;
        if (YuanDanManager::Instance) YuanDanManager::Instance->OpenYuanDanActivity();
    };
    UIManager::Instance()->OpenWindowByParam<YuanDanEndWindow>({ack, closed}, true);
}

}  // namespace

YuanDanManager::~YuanDanManager() {
    if (Instance == this) Instance = nullptr;
}

void YuanDanManager::Init() {
    using Own = YuanDanManager;
    Instance = this;
    messages_.Register(this, &Own::OnYuanDanAck, &Own::OnServerAck, &Own::OnBuyCountAck, &Own::OnCombatEndAck,
                       &Own::OnShopAck, &Own::OnShopBuyAck);
}

void YuanDanManager::OnServerAck(const NFMsg::YuanDanServerAck& ack) { period = {ack.starttime, ack.endtime}; }

void YuanDanManager::OpenYuanDanActivity() const {
    if (!CheckLevel(YuanDanParamData::Instance.openlevel)) return;
    const StageType target = period.Runs() ? StageType::YuanDanStage : StageType::TownStage;
    if (GetCurStageType() != target) TeamManager::Instance->ChangeStage(target);
}

void Door::OpenYuanDan() { YuanDanManager::Instance->OpenYuanDanActivity(); }

void YuanDanManager::RechargePartner() { Send(NFMsg::YuanDanRechargeReq{}); }

// ---- the boss

void YuanDanManager::QueryYuanDan() {
    knowsBoss_ = false;  // till the answer: the next fight may have a price by now
    Send(NFMsg::YuanDanReq{});
}

void YuanDanManager::OnYuanDanAck(const NFMsg::YuanDanAck& ack) {
    knowsBoss_ = true;
    YuanDanHurtValue = ack.hurtvalue;
    YuanDanFreeCount = ack.count;
    YuanDanBossPercent = ack.percent;
    ELongLevel = ack.elonglevel;
    TeamManager::Instance->SetYuanDanPoint(ack.jifen);
    actionQueryMatch();
}

void YuanDanManager::OnBuyCountAck(const NFMsg::YuanDanBuyCountAck& ack) {
    YuanDanFreeCount = ack.freecount;
    actionQueryMatch();
}

int YuanDanManager::FreeFightsLeft() const {
    return std::max(YuanDanParamData::Instance.maxFree - YuanDanFreeCount, 0);
}
std::string YuanDanManager::ReDateTime() { return DateText(GameTime::CurrentTime()) + " 23:59:59"; }

// ---- a fight

void YuanDanManager::OnClickStartBattle() {
    constexpr int bossIsBeaten = 3163, challengeText = 52;
    if (!knowsBoss_) return AwaitAnswer(actionQueryMatch, [] { Instance->OnClickStartBattle(); });
    if (BossPercent() < 1) return GameNotice::ShowNotcie(bossIsBeaten);
    if (HasEventFormation()) return CheckZS();
    GameNotice::ShowConfrimWindow(noFormationQuestion, [] {
        OpenEventFormation(BattleType::yuandan, challengeText, [] { Instance->CheckZS(); });
    });
}

void YuanDanManager::CheckZS() const {
    constexpr int payForAFight = 89;
    if (FreeFightsLeft() > 0) return StartBattle();
    const int price = YuanDanParamData::Instance.Cost;
    const auto pay = [price] {
        if (TeamManager::Instance->Money() < price) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
        StartBattle();
    };
    GameNotice::ShowConfrimWindow(payForAFight, pay, {}, {std::to_string(price)});
}

void YuanDanManager::StartBattle() { Send(NFMsg::YuanDanBattleReq{}); }

void YuanDanManager::OnCombatEndAck(const NFMsg::YuanDanCombatEndAck& ack) {
    if (!CombatManager::Instance) return;
    CombatManager::Instance->SetResultCallback([ack] { showBossResult(ack); });
}

// ---- the shop

void YuanDanManager::QueryShop() { Send(NFMsg::QueryYuanDanShopReq{}); }
void YuanDanManager::ShopBuy(int config) { Send(NFMsg::YuanDanShopBuyReq{.shopPos = config}); }

void YuanDanManager::OnShopAck(const NFMsg::YuanDanShopAck& ack) {
    ShopList.Load(ack.shopitems, YuanDanShopInfo::NewYuanDanShopInfo);
    actionLoadShop();
}

void YuanDanManager::OnShopBuyAck(const NFMsg::YuanDanShopBuyAck& ack) {
    ShopList.SetLeft(ack.shoppos, ack.leftcount);
    actionLoadShop();
}

}  // namespace game
