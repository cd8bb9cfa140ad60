#include "modes/dragons/sin_gragon_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "core/battle_type.h"
#include "core/game_time.h"
#include "doors/battle.h"
#include "doors/dragons.h"
#include "modes/dragons/banner_text.h"
#include "modes/dragons/world_boss_end_window.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<SinGragonManager> dragonManagerEntry{"SinGragonManager"};
static const BattleKindEntry dragonFightKind{BattleType::sindragon, [](BattleKind&) {}};

// ---- a dragon

void SinDragonInfo::SetPos(int pos) {
    if (IsRemove) *this = {.ID = ID, .HP = 0};
    Pos = pos;
}

int SinDragonInfo::BattlesLeft() const { return WorldBossParamData::Instance.worldBossCount - LeftCount; }

std::int64_t SinDragonInfo::SecondsToNextBattle() const {
    return CombatCD + WorldBossParamData::Instance.worldBossCombatCd - GameTime::CurrentTime();
}

std::int64_t SinDragonInfo::SecondsToLeave() const { return CloseTime - GameTime::CurrentTime(); }

// ---- all of them

SinGragonManager::~SinGragonManager() {
    if (Instance == this) Instance = nullptr;
}

void SinGragonManager::Init() {
    Instance = this;
    messages_.Register(this, &SinGragonManager::OnTown, &SinGragonManager::OnState, &SinGragonManager::OnRemove,
                       &SinGragonManager::OnCombatEnd, &SinGragonManager::OnReward);
    messages_.Register<NFMsg::MessageNoticeAck>(
        [](const NFMsg::MessageNoticeAck& ack) { GameNotice::ShowBossText(BannerText(ack), ack.count); });
}

void SinGragonManager::Clear() {
    OpenWndID = OpenTime = 0;
    mDicSinDragonInfo.clear();
    messages_.UnRegisterAll();
}

int SinGragonManager::DragonAliveCount() const {
    return int(std::ranges::count(mDicSinDragonInfo, false, &SinDragonInfo::IsRemove));
}

DragonPtr SinGragonManager::GetDefaultDragon() const {
    return mDicSinDragonInfo.empty() ? nullptr : mDicSinDragonInfo.front();
}

DragonPtr SinGragonManager::GetSinDragon(std::int64_t id) const { return id == 0 ? GetDefaultDragon() : find(id); }

DragonPtr SinGragonManager::find(std::int64_t id) const {
    const auto found = std::ranges::find(mDicSinDragonInfo, id, &SinDragonInfo::ID);
    return found == mDicSinDragonInfo.end() ? nullptr : *found;
}

// ---- requests

void SinGragonManager::SinGragonQuery(std::int64_t id) { Send(NFMsg::SinGragonQueryReq{id}); }
void SinGragonManager::SinGragonCombat(int formation, std::int64_t id) {
    Send(NFMsg::SinGragonCombatReq{formation, id});
}

void SinGragonManager::OpenSinDragon() {
    constexpr int summonOffer = 4;
    Send(NFMsg::SinGragonOpenReq{summonOffer});
}

// ---- answers

void SinGragonManager::OnTown(const NFMsg::SinGragonTownAck& ack) {
    OpenTime = ack.open_time;
    for (const NFMsg::MsgSinGragon& listed : ack.pos) {
        if (const DragonPtr known = find(listed.id))
            known->SetPos(listed.pos);
        else
            mDicSinDragonInfo.push_back(std::make_shared<SinDragonInfo>(SinDragonInfo{listed.id, listed.pos}));
    }
    std::erase_if(mDicSinDragonInfo, [&ack](const DragonPtr& dragon) {
        return std::ranges::find(ack.pos, dragon->ID, &NFMsg::MsgSinGragon::id) == ack.pos.end();
    });
    actionSinDragonUpdate(nullptr);
}

void SinGragonManager::OnState(const NFMsg::SinGragonAck& ack) {
    const DragonPtr dragon = find(ack.id);
    if (!dragon) return engine::error("no this dragon, id = ", ack.id);
    dragon->HP = ack.hprate;
    dragon->IsRemove |= ack.hprate < 1;
    dragon->LeftCount = ack.left_count;
    dragon->CombatCD = ack.combat_cd;
    dragon->CloseTime = ack.close_time;
    dragon->MsgList = ack.combats;
    dragon->IsLoad = true;
    actionSinDragonQuery(dragon);
    if (ack.hprate < 1) actionSinDragonUpdate(dragon);
}

void SinGragonManager::OnRemove(const NFMsg::RemoveSinGragonAck& ack) {
    const DragonPtr dragon = find(ack.id);
    if (!dragon) return;
    dragon->IsRemove = true;
    actionSinDragonUpdate(dragon);
}

void SinGragonManager::OnCombatEnd(const NFMsg::SinGragonCombatEndAck& ack) {
    SinGragonQuery(ack.id);
    Door::SetResultCallback([ack] { UIManager::Instance()->OpenWindowByParam<WorldBossEndWindow>(ack, true); });
}

void SinGragonManager::OnReward(const NFMsg::SinGragonRewardAck& ack) { ShowPrize(ack.rewarditem); }

// ---- doors

int Door::DragonAliveCount() { return SinGragonManager::Instance ? SinGragonManager::Instance->DragonAliveCount() : 0; }
std::int64_t Door::DragonOpenTime() { return SinGragonManager::Instance ? SinGragonManager::Instance->OpenTime : 0; }
void Door::OpenSinDragon() { SinGragonManager::OpenSinDragon(); }

engine::Subscription Door::OnSinDragonUpdate(std::function<void()> then) {
    if (!SinGragonManager::Instance) return {};
    return SinGragonManager::Instance->actionSinDragonUpdate.add(
        [then = std::move(then)](const DragonPtr&) { then(); });
}

}  // namespace game
