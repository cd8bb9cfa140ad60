#include "modes/mercenary/run/mercenary_manager.h"

#include <algorithm>

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/generator_type.h"
#include "core/text_format.h"
#include "doors/battle.h"
#include "doors/tutorial.h"
#include "engine/base/log.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

static const GameDataEntry<MercenaryManager> mercenaryEntry{"MercenaryManager"};

void MercenaryManager::Init() {
    Instance = this;
    subscriptions_ += mAttributeEvent.actionAttributeChange.add(
        [this](AttributeName name, int old, int now) { OnAttributeChange(name, old, now); });
    subscriptions_ += TeamManager::Instance->endless->actionMercenaryRun.add(
        [this](const NFMsg::QueryMercemaryAck& ack) { OnRunNamed(ack); });
    listenToRun();
    listenToShop();
    listenToBag();
    listenToOutcomes();
    mEventListener.RegisterEvent(GeneratorType::FirstConnectEnd, [this] { signingIn_ = false; });
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] { SetReconnect(); });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] { SetReconnectEnd(); });
}

void MercenaryManager::Clear() {
    ClearData();
    ClearLoadingProcess();
    messages_.UnRegisterAll();
    mEventListener.UnRegisterAll();
    subscriptions_.clear();
}

void MercenaryManager::ClearData() {
    isComeBack = skipCombat = false;
    lastChallengePoint = EndlessHard = LastConfig = 0;
    mercenaryID = 0;
    mercenaryData = nullptr;
    mAttributeEvent.Clear();
    OnPropertyChange();
    ClearRoster();
    mDicPartnerProperty.clear();
    for (auto* list : {&TeamSkillList, &mListSelectFate, &mListEndlessHardData}) list->clear();
}

void MercenaryManager::SetReconnect() {
    bRecconnect = true;
    actionCaller.CallAction(actionResetClearData);
    SetActionMute(true);
}

void MercenaryManager::SetReconnectEnd() {
    bRecconnect = signingIn_ = false;
    SetActionMute(false);
    actionReconnected();
    if (mercenaryID != 0) QueryShop();  // who sits there may have changed without a word
}

void MercenaryManager::OnAttributeChange(AttributeName name, int old, int now) {
    if (name == AttributeName::hp && now < old) subHp = old - now;
    actionCaller.CallAction(actionAttributeChange, name, old, now);
}

// ---- loading a run

void MercenaryManager::OnRunNamed(const NFMsg::QueryMercemaryAck& ack) {
    mercenaryID = ack.mercenary_id;
    configID = ack.mercenary_level;
    mercenaryData = row<MercenaryData>(configID);
    IsEndless = ack.is_endless == 1;
    ResetUnlockSkill(ack.unlock_skill);
    ResetUnlockEquip(ack.unlock_equip);
}

void MercenaryManager::StartMercenary(const NFMsg::MercenaryAck& run) {
    constexpr int tutorialOfTheRun = 101;
    const auto* rules = expectedRow<MercenaryData>(run.config);
    if (!rules) return;
    if (run.id != mercenaryID) waiting_ = nullptr;
    ClearData();
    mercenaryData = rules;
    mercenaryID = run.id;
    configID = LastConfig = run.config;
    for (const auto& [name, value] : {std::pair{AttributeName::round, run.round},
                                      {AttributeName::mercenary_coin, run.mercenary_coin},
                                      {AttributeName::level, run.level},
                                      {AttributeName::exp, run.exp},
                                      {AttributeName::hp, run.hp},
                                      {AttributeName::partner_cap, run.partnerCap},
                                      {AttributeName::equip_cap, run.equipCap},
                                      {AttributeName::win_count, run.winCount}})
        SetTeamAttribute(name, value);
    IsEndless = run.isEndless == 1;
    EndlessProgressLevel = run.endless_level;
    lastMercenaryCoin = MercenaryCoin();
    subHp = 0;
    mListSelectFate = run.select_fate;

    auto notices = GameNotice::HoldNotices();
    loadRoster(run);
    if (IsEndless) loadEndlessStrengths(run.star_property);
    notices.end();

    if (!bRecconnect && !signingIn_ && Door::IsTutorialEnd(tutorialOfTheRun) && !Door::IsBattleOpenOrAwaited())
        TeamManager::Instance->ChangeStage(StageType::MercenaryStage);
}

void MercenaryManager::loadRoster(const NFMsg::MercenaryAck& run) {
    for (const NFMsg::MercenaryProperty& kills : run.property) mDicPartnerProperty[kills.partner_id] = kills.kill_count;
    for (const NFMsg::MsgPartner& hero : run.partners) AddMercenaryPartner(hero);
    for (const NFMsg::MsgEquip& equip : run.equips) AddEquip(equip);
    for (const NFMsg::MsgItem& item : run.items) AddItem(item);
    for (const NFMsg::MsgRewardItem& item : run.rewards)
        AddItem({.id = item.config, .configID = item.config, .num = item.num});
    TeamSkillList = run.skills;
}

void MercenaryManager::loadEndlessStrengths(int digits) {
    using Score = MercenaryInfinityScoreData;
    for (const auto& [digit, stats] : {std::pair{digits / 100, &Score::propertyAtk},
                                       {digits % 100 / 10, &Score::propertyHp},
                                       {digits % 10, &Score::propertyDef}}) {
        EndlessHard += digit;
        if (const Score* score = row<Score>(digit))
            mListEndlessHardData.push_back(score->*stats);
        else
            engine::error("MercenaryInfinityScoreData is null!!! id = ", digits);
    }
}

// In an endless run a hero's level sets those of its abilities.
void MercenaryManager::AddMercenaryPartner(NFMsg::MsgPartner hero) {
    const auto* levels = IsEndless ? row<PartnerInfinityLevelData>(hero.level) : nullptr;
    if (const auto* data = levels ? row<PartnerData>(hero.configID) : nullptr)
        for (std::size_t i = 0; i < data->protectAbilitys.size(); ++i)
            for (NFMsg::MsgAbility& ability : hero.ability)
                if (ability.configID == data->protectAbilitys[i])
                    ability.level = i % 2 == 0 ? levels->abilityf : levels->abilitys;
    AddPartner(hero, PartnerPlace::mercenary);
}

// ---- what the run is

const MercenaryData& MercenaryManager::Rules() const {
    static const MercenaryData none{};
    return mercenaryData ? *mercenaryData : none;
}

std::string MercenaryManager::GetMercenaryName(const MercenaryData* row, bool endless) const {
    using LanguageManager::GetLanguage;
    constexpr int textRun = 47001, textEndless = 410073;
    if (!row) {
        row = mercenaryData;
        endless = IsEndless;
    }
    if (!row) {
        engine::info("mercenaryData null");
        return {};
    }
    if (endless)
        return GameUtils::WithNote(GetLanguage(textRun),
                                   EndlessProgressLevel >= 1
                                       ? GameUtils::JoinWords(GetLanguage(textEndless), EndlessProgressLevel)
                                       : GetLanguage(textEndless));
    return NameOfDifficulty(*row);
}

std::string MercenaryManager::NameOfDifficulty(const MercenaryData& row) {
    const auto field = [&](std::string_view key) {
        return key == "diff" ? LanguageManager::GetMercenaryHard(row.id) : "";
    };
    return Utils::GetFormatStr(LanguageManager::GetLanguage(row.nameLid), field, "");
}

static const MercenaryLevelData* levelRow(int level) {
    return level > 0 ? expectedRow<MercenaryLevelData>(level) : nullptr;
}

int MercenaryManager::MaxExp() const {
    const auto* level = levelRow(Level());
    return level ? level->exp : 0;
}

int MercenaryManager::MaxFormationNum() const {
    const auto* level = levelRow(Level());
    return level ? level->formationnum : 0;
}

int MercenaryManager::MaxRound() const { return IsEndless ? Rules().endlessCombatnum : Rules().combatnum; }

int MercenaryManager::MaxLevel() const {
    int last = 10;
    for (const MercenaryLevelData& level : LoaderManager::Instance->GetAllConfigData<MercenaryLevelData>())
        last = level.id;
    return last;
}

// ---- heroes and bag

std::vector<IntPair> MercenaryManager::GetFormationLineups() {
    return TeamInfo::GetFormationLineups(GetCombatPartners());
}
std::vector<IntPair> MercenaryManager::GetAllLineups() const { return TeamInfo::GetAllLineups(GetCombatPartners()); }

LineupPtr MercenaryManager::GetLineupInfo(int id) {
    constexpr int endlessLevel = 5;
    return IsEndless ? LineupInfo::NewLineupInfo(id, endlessLevel) : TeamManager::Instance->GetLineupInfo(id);
}

int MercenaryManager::GetPartnerKillCount(std::int64_t hero) const {
    const auto kills = mDicPartnerProperty.find(hero);
    return kills == mDicPartnerProperty.end() ? 0 : kills->second;
}

void MercenaryManager::UpdatePartnerKill(const std::map<std::int64_t, int>& kills) {
    for (const auto& [id, count] : kills) {
        mDicPartnerProperty[id] += count;
        if (const PartnerPtr hero = GetPartner(id)) hero->UpdatePropertyChange();
    }
}

bool MercenaryManager::IsEquipBagFull() const { return std::ssize(GetBagEquips()) >= EquipCap(); }
bool MercenaryManager::IsContractBagFull() const {
    return std::ssize(GetItemList(BagItemType::partner)) >= PartnerCap();
}

// ---- the shop

std::vector<const PartnerData*> MercenaryManager::ShopPartnerList() const {
    std::vector<const PartnerData*> offers;
    for (const int id : mListShopPartner) offers.push_back(id == 0 ? nullptr : expectedRow<PartnerData>(id));
    return offers;
}

int MercenaryManager::HirePrice(const PartnerData& hero) const {
    const std::vector<int>& prices = Rules().shopPartnerCostList;
    return hero.quality >= 1 && hero.quality <= std::ssize(prices) ? prices[std::size_t(hero.quality - 1)] : 0;
}

// ---- bonds and unlocks

bool MercenaryManager::ShowSelectFate(int heroConfig) const {
    return heroConfig != 0 && !GetSelectFate(heroConfig).empty();
}

std::vector<FatePtr> MercenaryManager::GetSelectFate(int heroConfig) const {
    std::vector<FatePtr> fates;
    for (const int id : mListSelectFate) {
        const FatePtr fate = row<PartnerFateData>(id) ? TeamManager::Instance->GetPartnerFate(id) : nullptr;
        if (!fate) {
            engine::error("mListSelectFate is null! id = ", id);
            break;
        }
        if (heroConfig == 0 || std::ranges::count(fate->Partners(), heroConfig)) fates.push_back(fate);
    }
    return fates;
}

template <class Row> static bool isUnlocked(int id, const std::vector<int>& unlocked) {
    const Row* needs = row<Row>(id);
    return !needs || (needs->needCount == 0 && needs->needLevel == 0) || std::ranges::count(unlocked, id);
}

bool MercenaryManager::IsUnlockSkill(int id) const { return isUnlocked<MercenaryTeamSkillData>(id, mListUnlockSkill); }
bool MercenaryManager::IsUnlockEquip(int id) const { return isUnlocked<MercenaryTeamEquipData>(id, mListUnlockEquip); }

}  // namespace game
