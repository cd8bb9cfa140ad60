// What the server says about the player, his heroes and his things.
#include <algorithm>

#include "account/outside/event_handle.h"
#include "doors/arena.h"
#include "doors/battle.h"
#include "doors/campaign.h"
#include "engine/base/log.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "net/msg_listener.h"
#include "net/msg_manager.h"
#include "net/proto_buff_util.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/listed_anew.h"
#include "player/team_manager.h"
#include "player/team_parts.h"
#include "schema/arena.wire.h"
#include "schema/bag.wire.h"
#include "schema/campaign.wire.h"
#include "schema/formation.wire.h"
#include "schema/gear.wire.h"
#include "schema/gifts.wire.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "schema/player.wire.h"
#include "schema/tutorial.wire.h"
#include "ui/notice/last_word.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

class Answers final : public IGameData {
public:
    explicit Answers(TeamManager& team) : team(team) {}
    void Init() override {
        listenToPlayer();
        listenToHeroes();
        listenToThings();
        signIns_ = MsgManager::Instance->actionLoadUserEnd.add([this](const auto&, bool) { dropWhatIsGone(); });
    }
    void Clear() override {
        messages_.UnRegisterAll();
        signIns_ = {};
    }

private:
    void listenToPlayer(), listenToHeroes(), listenToThings();
    template <class... Params, class... Args> void raise(const engine::Action<Params...>& action, Args&&... args) {
        team.actionCaller.CallAction(action, std::forward<Args>(args)...);
    }

    // ---- the player and his sign-in
    void OnUserAckBack(const NFMsg::UserAck& ack);
    void OnUserAttrAckBack(const NFMsg::UserAttrAck& ack) {
        if (ack.id == team.id) team.SetTeamAttribute(AttributeName(ack.attr), ack.value);
    }
    void OnLoadChangePartnerNameAck(const NFMsg::LoadChangePartnerNameAck& ack) {
        team.name = ack.name;
        if (EventHandle::Instance) EventHandle::Instance->onUpdateRoleInfo();
        raise(team.actionStrName, ack.name);
        outside().analytics->setPlayer(ack.name);
    }
    void OnKickLogoutAck(const NFMsg::KickLogoutAck&) { kick(0); }
    void OnKickRealIdCheckAck(const NFMsg::YoungTipAck& ack) {
        constexpr int notices[] = {1050, 1051, 1049, 112};
        kick(ack.type >= 1 && ack.type <= 4 ? notices[ack.type - 1] : 0);
    }
    void kick(int notice);
    void LoadHintTextAck(const NFMsg::HintTextAck& ack) { GameNotice::ShowNotcieFormatted(ack.nType, ack.param); }
    void OnScrollTextAck(const NFMsg::ScrollTextAck& ack) { GameNotice::ShowScrollText(ack.key, ack.param); }
    void OnGuideAck(const NFMsg::GuideAck& ack) { team.actionGuide(ack.guide, false); }
    void OnDotQueryAck(const NFMsg::NewMsgQueryAck& ack) { team.OperaNewMsg(CityEventType(ack.type), true); }
    void OnEventQueryAck(const NFMsg::EventQueryAck& ack) {
        for (const NFMsg::CityEvent& event : ack.eventList)
            team.SetCityEvent(CityEventType(event.type), event.config, event.finishTime, event.show == 1);
        raise(team.actionQueryEvent);
    }
    void OnFreeVpAck(const NFMsg::FreeVpAck& ack) {
        team.FreeVP = ack.free_vp;
        team.FreeVPTime = ack.time;
        team.actionFreeVPUpdate();
    }

    // ---- heroes
    void OnLoadPartnerAck(const NFMsg::LoadPartnerAck& ack) {
        for (const NFMsg::MsgPartner& partner : ack.partners) team.AddPartner(partner, PartnerPlace::normal);
    }
    void OnPartnerAck(const NFMsg::PartnerAck& ack) {
        if (const PartnerPtr hero = team.AddPartner(*ack.partner, PartnerPlace::normal)) hero->SetIsNew(true);
        team.OperaNewMsg(CityEventType::PartnerHeadIcon, true);
    }
    PartnerPtr hero(std::int64_t id) {
        PartnerPtr found = team.GetPartner(id);
        if (!found) engine::error("Can not find the partnerid = ", id);
        return found;
    }
    void OnPartnerAttrAck(const NFMsg::PartnerAttrAck& ack) {
        if (const PartnerPtr it = hero(ack.id)) it->SetPartnerAttribute(AttributeName(ack.attr), ack.value);
    }
    void OnEternalPartnerAttrAck(const NFMsg::EternalPartnerAttrAck& ack) {
        if (const PartnerPtr it = hero(ack.id)) it->SetPartnerAttribute(AttributeName(ack.attr), ack.value);
    }
    void OnPartnerLongAttrAck(const NFMsg::PartnerLongAttrAck& ack) {
        if (const PartnerPtr it = hero(ack.id)) it->SetPartnerLongAttribute(AttributeName(ack.attr), ack.value);
    }
    void OnAbilityAck(const NFMsg::AbilityAck& ack) {
        if (const PartnerPtr it = team.GetPartner(ack.partnerid)) it->UpdateAbilityMsg(*ack.ability);
    }
    void OnPartnerDivertAck(const NFMsg::PartnerDivertAck& ack) { team.actionPartnerDivert(ack); }

    // ---- bonds, lineups and skills
    void OnLoadPartnerFateAck(const NFMsg::LoadPartnerFateAck& ack) {
        for (const NFMsg::MsgPartnerFate& one : ack.fates) update(one);
    }
    void OnPartnerFateAck(const NFMsg::PartnerFateAck& ack);
    FatePtr update(const NFMsg::MsgPartnerFate& msg) {
        FatePtr fate = team.GetPartnerFate(msg.configID);
        if (!fate) return {};
        fate->level = msg.level;
        fate->PropertyLevel = msg.propertyLevel;
        return fate;
    }
    void OnLoadLineUpAck(const NFMsg::LoadLineUpAck& ack) {
        for (const NFMsg::MsgLineup& lineup : ack.lineups) team.AddLineupInfo(lineup);
    }
    void OnLineupAck(const NFMsg::LineupAck& ack) { team.AddLineupInfo(*ack.lineup); }
    void OnLoadSkillAck(const NFMsg::LoadSkillAck& ack) {
        for (const NFMsg::MsgSkill& skill : ack.skills) team.AddSkillInfo(skill);
    }
    void OnSkillAck(const NFMsg::SkillAck& ack) { team.UpdateSkillInfo(*ack.skill); }

    // ---- items, equipment, formations
    void OnLoadItemAck(const NFMsg::LoadItemAck& ack) {
        listedItems_.Begin();
        for (const NFMsg::MsgItem& item : ack.items) add(item);
    }
    void OnItemAck(const NFMsg::ItemAck& ack) { add(*ack.item); }
    void add(const NFMsg::MsgItem& item) {
        listedItems_.Add(item.id);
        team.AddItem(item);
    }
    void OnLoadEquipAck(const NFMsg::LoadEquipAck& ack) {
        listedEquips_.Begin();
        for (const NFMsg::MsgEquip& equip : ack.equips) add(equip);
    }
    void OnEquipAck(const NFMsg::EquipAck& ack) { add(*ack.equip); }
    void add(const NFMsg::MsgEquip& equip) {
        listedEquips_.Add(equip.id);
        team.AddEquip(equip);
    }
    void dropWhatIsGone() {
        for (const ItemInfoPtr& item : team.GetItemList())
            if (listedItems_.LeavesOut(item->id)) team.RemoveItem(item->id);
        for (const EquipPtr& equip : team.GetAllEquips())
            if (listedEquips_.LeavesOut(equip->id)) team.RemoveEquip(equip->id);
        listedItems_ = listedEquips_ = {};
    }
    void OnRemoveEquipAck(const NFMsg::RemoveEquipAck& ack) { team.RemoveEquip(ack.equip); }
    void OnLoadFormationAck(const NFMsg::LoadFormationAck& ack) {
        for (const NFMsg::MsgFormation& formation : ack.formations) team.UpdateFormationInfo(formation);
    }
    void OnFormationAck(const NFMsg::FormationAck& ack) { team.UpdateFormationInfo(*ack.formation); }
    void OnPCReplaceAck(const NFMsg::PCReplaceAck& ack) {
        const PartnerPtr it = team.GetPartner(ack.partnerid);
        if (!it) return;
        it->SetPartnerCard(ack.grid, ack.config);
        raise(team.actionPCReplace, ack.grid, ack.config, ack.partnerid);
    }
    void OnLoadPCUpStarAck(const NFMsg::PCUpStarAck& ack) { raise(team.actionPCUpStar, ack.config); }
    void OnLoadPCConvertAck(const NFMsg::PCConvertAck& ack) { raise(team.actionPCConvert, ack.grid); }
    void OnLoadPCResolveAck(const NFMsg::PCResolveAck& ack) { raise(team.actionPCResolve, ack.suipian, ack.gold); }
    void OnPartnerSellAck(const NFMsg::PartnerSellAck& ack) { raise(team.actionPartnerResolve, ack.suipian); }

    // ---- gifts
    void OnGiftQueryAck(const NFMsg::GiftQueryAck& ack) {
        int config = 0;
        for (const int left : ack.countList) team.AddGiftInfo(++config, left);
        raise(team.actionGiftInfoUpdate, GiftPtr());
    }
    void OnBuyGiftAck(const NFMsg::BuyGiftAck& ack) {
        raise(team.actionGiftInfoUpdate, team.AddGiftInfo(ack.config, ack.leftCount));
    }
    void OnGiftItemAck(const NFMsg::GiftItemAck& ack) {
        std::vector<ItemInfoPtr> items;
        for (const NFMsg::MsgRewardItem& one : ack.items)
            if (ItemInfoPtr item = ItemInfo::NewItemInfo(one)) items.push_back(std::move(item));
        raise(team.actionGetGiftItem, items);
    }
    void OnRewardGiftAck(const NFMsg::RewardGiftAck& ack) { raise(team.actionUseGift, ack.rewarditem); }

    // ---- results of battles that the server has fought
    void OnArenaCombatResultAck(const NFMsg::ArenaCombatResultAck& ack) {
        team.actionArenaCombatResult(ack);
        // Where the battle of this scene has told its own result, the fight that has ended was skipped.
        if (GetCurStageType() == StageType::CombatStage && Door::IsBattleOpenOrAwaited())
            Door::SetResultCallback([ack] { Door::OpenArenaEnd(ack); });
        else
            team.actionArenaCombatEnd(ack);
    }
    void OnAdventureCombatResultAck(const NFMsg::AdventureCombatResultAck& ack) {
        Door::SetResultCallback([ack] { Door::OpenAdventureEnd(ack); });
    }

    TeamManager& team;
    MsgListener messages_;
    engine::Subscription signIns_;
    ListedAnew listedItems_, listedEquips_;
};

void Answers::listenToPlayer() {
    messages_.Register(this, &Answers::OnUserAckBack, &Answers::OnUserAttrAckBack, &Answers::OnLoadChangePartnerNameAck,
                       &Answers::OnKickLogoutAck, &Answers::OnKickRealIdCheckAck, &Answers::LoadHintTextAck,
                       &Answers::OnScrollTextAck, &Answers::OnGuideAck, &Answers::OnDotQueryAck,
                       &Answers::OnEventQueryAck, &Answers::OnFreeVpAck, &Answers::OnGiftQueryAck,
                       &Answers::OnBuyGiftAck, &Answers::OnGiftItemAck, &Answers::OnRewardGiftAck);
}
void Answers::listenToHeroes() {
    messages_.Register(this, &Answers::OnLoadPartnerAck, &Answers::OnPartnerAck, &Answers::OnPartnerAttrAck,
                       &Answers::OnPartnerLongAttrAck, &Answers::OnEternalPartnerAttrAck, &Answers::OnAbilityAck,
                       &Answers::OnPartnerDivertAck, &Answers::OnLoadPartnerFateAck, &Answers::OnPartnerFateAck,
                       &Answers::OnLoadLineUpAck, &Answers::OnLineupAck, &Answers::OnLoadSkillAck, &Answers::OnSkillAck,
                       &Answers::OnLoadFormationAck, &Answers::OnFormationAck, &Answers::OnArenaCombatResultAck,
                       &Answers::OnAdventureCombatResultAck);
}
void Answers::listenToThings() {
    messages_.Register(this, &Answers::OnLoadItemAck, &Answers::OnItemAck, &Answers::OnLoadEquipAck,
                       &Answers::OnEquipAck, &Answers::OnRemoveEquipAck, &Answers::OnPCReplaceAck,
                       &Answers::OnLoadPCUpStarAck, &Answers::OnLoadPCConvertAck, &Answers::OnLoadPCResolveAck,
                       &Answers::OnPartnerSellAck);
}

void Answers::OnUserAckBack(const NFMsg::UserAck& ack) {
    using enum AttributeName;
    team.id = ack.idAcconut;
    team.name = ack.name;
    const std::pair<AttributeName, int> record[] = {
        {money, ack.money},
        {gold, ack.gold},
        {vp, ack.vp},
        {g_coin, ack.g_coin},
        {honor, ack.honor},
        {mercenary_time, ack.mercenary_time},
        {mercenary_level, ack.mercenary_level},
        {mercenary_endless_level, ack.mercenary_endless_level},
        {adventure_formation, ack.ad_formation},
        {silent_formation, ack.silent_formation},
        {arena_atk_formation, ack.arena_atk_formation},
        {arena_def_formation, ack.arena_def_formation},
        {friend_formation, ack.friend_formation},
        {peak_formation, ack.peak_formation},
        {flag, ack.flag},
        {adventure_level, ack.ad_level},
        {adventure_diff_level, ack.ad_diff_level},
        {adventure_hell_level, ack.ad_hell_level},
        {level, ack.level},
        {adventure_story, ack.adventure_story},
        {market_pos_count, ack.market_pos_count},
        {sign_count, ack.signCount},
        {sign_flag, ack.signFlag},
        {array_pos_count, ack.array_pos_count},
        {exp, ack.exp},
        {card_point, ack.card_point},
        {soul_point, ack.soul_point},
        {skill_card_flag, ack.skill_card_flag},
        {skill_card_now, ack.skill_card_now},
        {battle_pass_brave_reward, ack.battle_pass_brave_reward},
        {battle_pass_reward, ack.battle_pass_reward},
        {battle_pass_level, ack.battle_pass_level},
        {battle_pass_exp, ack.battle_pass_exp},
        {bind_recommend_game, ack.bind_games},
        {head, ack.head},
        {ticket, ack.ticket},
    };
    team.AreaID = ack.area;
    for (const auto& [attribute, value] : record) team.SetTeamAttribute(attribute, value);
    ProtoBuffUtil::PlayerId = ack.idAcconut;
    team.actionGuide(ack.guide, true);
    outside().analytics->setPlayer(team.name);
    outside().analytics->setLevel(team.Level());
}

void Answers::kick(int notice) {
    team.IsKicked = true;
    const auto leave = [] { TeamManager::Instance->actionGotoLogin(); };
    constexpr int general = 999;
    if (notice && GameNotice::ShowLastWord(notice, leave)) return;
    if (!GameNotice::ShowLastWord(general, leave)) leave();
}

void Answers::OnPartnerFateAck(const NFMsg::PartnerFateAck& ack) {
    const FatePtr known = team.GetPartnerFate(ack.fate->configID);
    const int before = known ? known->PropertyLevel : 0;
    if (const FatePtr fate = update(*ack.fate)) {
        for (const PartnerPtr& one : team.GetPartnerList())
            if (one->HasFate(fate->ConfigID())) one->UpdatePropertyChange();
        team.actionPartnerFateUpdate(fate, before);
    }
    team.endless->CheckEndless(false);
}

}  // namespace

std::unique_ptr<IGameData> makeAnswers(TeamManager& team) { return std::make_unique<Answers>(team); }

}  // namespace game
