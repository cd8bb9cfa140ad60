// The store's life.
#include "player/team_manager.h"

#include "account/outside/event_handle.h"
#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/kingdom.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "net/msg_manager.h"
#include "player/battle_pass.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/explore_state.h"
#include "player/fun_manager.h"
#include "player/gift_info.h"
#include "player/other_players.h"
#include "player/partner_returns.h"
#include "player/player_gifts.h"
#include "player/player_looks.h"
#include "player/player_requests.h"
#include "player/player_services.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_parts.h"
#include "player/up_tasks.h"
#include "player/week_quiz.h"
#include "player/window_memory.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

static const GameDataEntry<TeamManager> teamEntry{"TeamManager"};

TeamManager::TeamManager()
    : requests(std::make_unique<PlayerRequests>()),
      runes(std::make_unique<RuneStore>(*this)),
      runeSets(std::make_unique<RuneSets>(*this)),
      looks(std::make_unique<PlayerLooks>(*this)),
      returns(std::make_unique<PartnerReturns>(*this)),
      otherPlayers(std::make_unique<OtherPlayers>()),
      explore(std::make_unique<ExploreState>(*this)),
      endless(std::make_unique<EndlessState>(*this)),
      quiz(std::make_unique<WeekQuiz>()),
      upTasks(std::make_unique<UpTasks>(*this)),
      battlePass(std::make_unique<BattlePass>(*this)),
      gifts(std::make_unique<PlayerGifts>(*this)),
      services(std::make_unique<PlayerServices>(*this)),
      memory(std::make_unique<WindowMemory>()),
      answers_(makeAnswers(*this)),
      models_(makeModelStore(*this)),
      parts_{answers_.get(), models_.get(),  runes.get(),      runeSets.get(),    looks.get(),
             returns.get(),  explore.get(),  endless.get(),    quiz.get(),        upTasks.get(),
             gifts.get(),    services.get(), battlePass.get(), otherPlayers.get()} {}

TeamManager::~TeamManager() {
    if (Instance == this) Instance = nullptr;
}

static ChannelRole role() {
    const TeamManager& team = *TeamManager::Instance;
    const auto* server = row<ServerNameData>(team.AreaID);
    return {
        .serverName = server ? LanguageManager::GetLanguage(server->NameLid) : "",
        .serverID = std::to_string(team.AreaID),
        .gameRoleName = team.name,
        .gameRoleID = team.IDStr(),
        .gameRoleBalance = std::to_string(team.Money()) + GameUtils::GetAttributeName(AttributeName::money),
        .vipLevel = "1",
        .gameRoleLevel = std::to_string(team.Level()),
        .partyName = Door::KingdomName(),
        .roleCreateTime = "1000000000",
    };
}

void TeamManager::Init() {
    Instance = this;
    EventHandle::GetRoleInfo = role;
    mAttributeEvent.actionAttributeChange.listen(
        [this](AttributeName attribute, int old, int now) { OnTeamPropertyChange(attribute, old, now); });
    for (IGameData* part : parts_) part->Init();

    MsgManager& server = *MsgManager::Instance;
    server_ += server.actionPlayerId.add([this](std::int64_t player) { id = player; });
    server_ += server.actionLoadUserEnd.add(
        [this](const NFMsg::LoadUserEndAck& ack, bool reconnected) { OnLoadUserEnd(ack, reconnected); });
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] {
        actionCaller.CallAction(actionResetClearData, true);
        SetActionMute(true);
    });
    mEventListener.RegisterEvent(GeneratorType::ReConnectEnd, [this] {
        actionCaller.CallAction(actionResetClearData, false);
        // Windows show the new values. As equal ones, or what he has gained would be told as news.
        for (const AttributeName one : std::exchange(unheard_, {}))
            actionTeamPropertyChange(one, GetTeamAttribute(one), GetTeamAttribute(one));
    });
    addFormations(GameParamData::Instance.formationCount);
}

void TeamManager::Clear() {
    OpenServerTime = 0;
    mDicDot.clear();
    mAttributeEvent.Clear();
    mDicPartnerFate.clear();
    mDicLineupInfo.clear();
    mDicSkillInfo.clear();
    mDicGiftInfo.clear();
    formations_ = {};
    chosenFormations_ = {};
    mEventList.clear();
    mWaitEventList.clear();
    dicReceiveLvStates.clear();
    dicReceiveStarStates.clear();
    *memory = {};
    for (IGameData* part : parts_) part->Clear();
    mEventListener.UnRegisterAll();
    server_.clear();
    EventHandle::GetRoleInfo = nullptr;
}

void TeamManager::OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected) {
    SetTeamAttribute(AttributeName::npc_flag, ack.npc_flag);
    SetTeamAttribute(AttributeName::npc_reward, ack.npc_reward);
    SetTeamAttribute(AttributeName::maincity_type, ack.maincity_type);
    SetMainCityFlag(ack.maincity_flag);
    OpenServerTime = ack.open_server_time;
    for (const PartnerPtr& hero : GetPartnerList()) hero->UpdateEquipProperty();
    if (reconnected) return SetActionMute(false);

    requests->CheckVersion();
    endless->QueryMercenary();
    if (FunManager::IsOpen(FunType::rune)) runeSets->QueryRuneSets();  // or their runes would be for sale
    tellNotices();
    if (EventHandle::Instance) EventHandle::Instance->onEnterRole();
}

}  // namespace game
