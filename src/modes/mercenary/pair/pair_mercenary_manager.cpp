#include "modes/mercenary/pair/pair_mercenary_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/generator_type.h"
#include "doors/mercenary_lobby.h"
#include "model/formation/lineup_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/chat/pm_text_window.h"
#include "modes/mercenary/pair/hall/mercenary_match_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

const GameDataEntry<PairMercenaryManager> pairManagerEntry{"PairMercenaryManager"};

const BattleKindEntry pairBattle{BattleType::pair_mercenary, [](BattleKind& kind) {
                                     kind.isViewer = [] { return !PairMercenaryManager::Instance->IsXianfeng(); };
                                     kind.combatName = [](const CombatData&, bool) {
                                         const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
                                         return engine::join(pair.GetPmName(), "-", pair.Level());
                                     };
                                 }};

template <class Ptr, class Judge>
std::vector<Ptr> thoseThatPass(const OrderedMap<std::int64_t, Ptr>& all, const Judge& judge) {
    std::vector<Ptr> list;
    for (const auto& [id, one] : all)
        if (!judge || judge(*one)) list.push_back(one);
    return list;
}

}  // namespace

// ---- its life

PairMercenaryManager::~PairMercenaryManager() {
    if (Instance == this) Instance = nullptr;
}

void PairMercenaryManager::Init() {
    Instance = this;
    attributes_ = mAttributeEvent.actionAttributeChange.add([this](AttributeName name, int old, int now) {
        actionCaller.CallAction(actionAttributeChange, name, old, now);
    });
    listenToHall();
    listenToHeroes();
    listenToGoods();
    listenToLevels();
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] {
        isTold_ = false;
        actionCaller.CallAction(actionResetClearData);
    });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] {
        if (!isTold_) ClearTeam();  // the run has ended meanwhile
        if (pmid == 0 && GetCurStageType() == StageType::PmStage) PmEnter(1);  // who is offline isn't in the hall
        CheckState();
    });
}

void PairMercenaryManager::Clear() {
    ClearTeam();
    mDicHallPlayer.clear();
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
    GameNotice::pmTextQueue.clear();
}

void PairMercenaryManager::clearPair() {
    pmid = 0;
    vPlayer = lPlayer = std::nullopt;
}

void PairMercenaryManager::clearRun() {
    using enum AttributeName;
    levelTime = 0;
    for (const AttributeName name : {level, gold, money, hp}) SetTeamAttribute(name, 0);
    mDicAbilityInfo.clear();
    mDicSkillInfo.clear();
    mListPmShopItem.clear();
    ClearRoster();
}

void PairMercenaryManager::ClearTeam() {
    clearPair();
    config = 0;
    clearRun();
}

void PairMercenaryManager::ClearCombatData() {
    if (XianfengState() == PmGameState::giveup || HouqinState() == PmGameState::giveup) clearPair();
    clearRun();
}

// Whoever has no run to play belongs in the hall.
void PairMercenaryManager::CheckState() {
    if (GetCurStageType() != StageType::PmStage) return;
    if (IsUnderWay()) {
        if (GameStateOf(OwnPlayer()) != PmGameState::giveup) return;
        ClearTeam();
    }
    UIManager::Instance()->OpenWindow<MercenaryMatchWindow>();
}

// ---- queries

std::vector<NFMsg::PmHallPlayer> PairMercenaryManager::GetHallPlayerList(const PmHallPlayerJudgeHandle& judge) const {
    std::vector<NFMsg::PmHallPlayer> list;
    for (const auto& [id, player] : mDicHallPlayer)
        if (!judge || judge(player)) list.push_back(player);
    return list;
}

const NFMsg::PmBattlePlayer* PairMercenaryManager::OwnPlayer() const {
    for (const Player* player : {Vanguard(), Logistics()})
        if (player && player->id == TeamManager::Instance->id) return player;
    return nullptr;
}

NFMsg::PmBattlePlayer* PairMercenaryManager::playerOf(std::int64_t id) {
    return vPlayer && vPlayer->id == id ? &*vPlayer : lPlayer && lPlayer->id == id ? &*lPlayer : nullptr;
}

const PairMercenaryData* PairMercenaryManager::Data() const { return row<PairMercenaryData>(config); }
int PairMercenaryManager::MaxLevel() const { return Data() ? Data()->combatnum : 0; }

std::string PairMercenaryManager::GetPmName(const PairMercenaryData* data) const {
    constexpr int textName = 410162;
    if (!data) data = Data();
    return LanguageManager::GetLanguage(textName, LanguageManager::GetMercenaryHard((data ? data->id : 0) + 1));
}

// A pair's lineups count at their highest level.
LineupPtr PairMercenaryManager::GetLineupInfo(int id) {
    const auto* lineup = row<LineupData>(id);
    return lineup ? LineupInfo::NewLineupInfo(id, lineup->maxLevel) : nullptr;
}

std::vector<AbilityPtr> PairMercenaryManager::GetAllAbility(const AbilityJudgeHandle& judge) const {
    return thoseThatPass(mDicAbilityInfo, judge);
}
std::vector<SkillPtr> PairMercenaryManager::GetAllSkill(const SkillJudgeHandle& judge) const {
    return thoseThatPass(mDicSkillInfo, judge);
}

void PairMercenaryManager::say(const Player* speaker, int text, const std::string& about) const {
    if (speaker)
        GameNotice::ShowPmText(speaker->id, speaker->name, LanguageManager::GetLanguage(text, speaker->name, about));
}

// ---- requests

void PairMercenaryManager::PmEnter(int enter) { Send(NFMsg::PmEnterReq{.enter = enter}); }
void PairMercenaryManager::InvitePlayer(std::int64_t player) { Send(NFMsg::PmInvitationReq{.targter = player}); }
void PairMercenaryManager::InviteResult(int ok, std::int64_t inviter) {
    Send(NFMsg::PmInvitationResultReq{.invter = inviter, .result = ok});
}
void PairMercenaryManager::PmReplace() { Send(NFMsg::PmStartReplaceReq{.pmid = pmid}); }
void PairMercenaryManager::StartReady() { Send(NFMsg::PmStartReadyReq{.pmid = pmid}); }
void PairMercenaryManager::PmDialog(const std::string& text) {
    NetworkManager::Instance().ImportantSend(NFMsg::PmTextReq{.pmid = pmid, .text = text});
}
void PairMercenaryManager::BattleReady() { Send(NFMsg::PmBattleReadyReq{.pmid = pmid, .level = Level()}); }
void PairMercenaryManager::WaitNextLevel() { Send(NFMsg::PmWaitNextLevelReq{.pmid = pmid, .level = Level()}); }

void PairMercenaryManager::BuyPartner() { Send(NFMsg::PmBuyPartnerReq{.pmid = pmid}); }
void PairMercenaryManager::FormationChange(std::int64_t hero, int cell) {
    Send(NFMsg::PmFormationReq{.pmid = pmid, .partnerid = hero, .pos = cell});
}
void PairMercenaryManager::QueryPartnerCareer(std::int64_t hero) {
    Send(NFMsg::PmBattleQueryPartnerReq{.pmid = pmid, .partnerid = hero});
}
void PairMercenaryManager::PartnerLevelUp(std::int64_t hero, int career) {
    Send(NFMsg::PmBattlePartnerLevelReq{.pmid = pmid, .partnerid = hero, .career = career});
}
void PairMercenaryManager::EquipAbility(std::int64_t hero, int slot, const AbilityInfo& ability) {
    Send(NFMsg::PmBattleEquipAbilityReq{.pmid = pmid, .abilityid = ability.id, .partnerid = hero, .pos = slot});
}
void PairMercenaryManager::EquipSkill(std::int64_t hero, int slot, const SkillInfo& skill) {
    Send(NFMsg::PmBattleEquipSkillReq{.pmid = pmid, .skillid = skill.id, .partnerid = hero, .pos = slot});
}
void PairMercenaryManager::LevelUpAbility(std::int64_t hero, int slot) {
    Send(NFMsg::PmBattleLevelAbilityReq{.pmid = pmid, .partnerid = hero, .pos = slot});
}
void PairMercenaryManager::LevelUpSkill(std::int64_t hero, int slot) {
    Send(NFMsg::PmBattleLevelSkillReq{.pmid = pmid, .partnerid = hero, .pos = slot});
}
void PairMercenaryManager::PmAbilitySell(std::int64_t ability) {
    Send(NFMsg::PmAbilitySelllReq{.pmid = pmid, .abilityid = ability});
}

void PairMercenaryManager::PmPutEquip(std::int64_t hero, std::int64_t equip, int slot) {
    Send(NFMsg::PmEquipPutReq{.pmid = pmid, .partnerid = hero, .itemid = equip, .pos = slot});
}
void PairMercenaryManager::OneKeyPutEquip(std::int64_t hero, bool put) {
    Send(NFMsg::PmOneKeyPutEquipReq{.pmid = pmid, .partnerid = hero, .putEquip = put});
}
void PairMercenaryManager::PmEquipCombin(int recipe, const std::vector<std::int64_t>& equips) {
    Send(NFMsg::PmEquipCombinReq{.pmid = pmid, .configid = recipe, .equips = equips});
}
void PairMercenaryManager::PmEquipSell(std::int64_t equip) {
    Send(NFMsg::PmEquipSellReq{.pmid = pmid, .equipid = equip});
}
void PairMercenaryManager::BattleShopQuery() { Send(NFMsg::PmBattleShopQueryReq{.pmid = pmid}); }
void PairMercenaryManager::BattleShopRefresh() { Send(NFMsg::PmBattleShopRefreshReq{.pmid = pmid}); }
void PairMercenaryManager::BattleShopBuy(int pos) {
    if (game::IsUnderWay<NFMsg::PmBattleShopRefreshReq>()) return;  // another one lies there already
    Send(NFMsg::PmBattleShopBuyReq{.pmid = pmid, .pos = pos});
}

// ---- doors

bool Door::HasPairMercenaryRun() { return PairMercenaryManager::Instance && PairMercenaryManager::Instance->ID() > 0; }

int Door::PairMercenaryAttribute(AttributeName name) {
    return PairMercenaryManager::Instance ? PairMercenaryManager::Instance->GetTeamAttribute(name) : 0;
}

engine::Subscription Door::OnPairMercenaryAttributeChange(std::function<void()> then) {
    if (!PairMercenaryManager::Instance) return {};
    return PairMercenaryManager::Instance->actionAttributeChange.add([then](AttributeName, int, int) { then(); });
}

std::vector<SkillPtr> Door::PairMercenarySkills(std::int64_t partner) {
    if (!PairMercenaryManager::Instance || partner < 1) return {};
    return PairMercenaryManager::Instance->GetAllSkill(
        [=](const SkillInfo& skill) { return skill.PartnerID() == partner; });
}

int Door::PairMercenaryLineupReached(int lineup) {
    if (!PairMercenaryManager::Instance) return 0;
    for (const auto& [id, heroes] : PairMercenaryManager::Instance->GetFormationLineups())
        if (id == lineup) return heroes;
    return 0;
}

}  // namespace game
