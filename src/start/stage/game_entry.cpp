#include "start/stage/game_entry.h"

#include "account/outside/event_handle.h"
#include "content/asset_loader.h"
#include "core/game_setting.h"
#include "core/outside_links.h"
#include "core/session.h"
#include "doors/arena.h"
#include "doors/battle.h"
#include "doors/kingdom_map.h"
#include "doors/mercenary.h"
#include "doors/mercenary_lobby.h"
#include "doors/seasonal.h"
#include "doors/silent.h"
#include "doors/tutorial.h"
#include "net/msg_manager.h"
#include "player/team_manager.h"
#include "start/login/login_window_ex.h"
#include "start/stage/exits.h"
#include "start/stage/player_stage.h"
#include "ui/notice/last_word.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"
#include "wire/number.h"

namespace game {

namespace {

constexpr int roamMap = 1, mercenaryMap = 2, silentMap = 3;

// The server refuses this version: is there a newer application, or only newer content?
void askForUpdate(const std::optional<std::string>& answer) {
    const auto newest = answer ? wire::readNumber<int>(answer->substr(0, answer->find(','))) : std::nullopt;
    const bool contentOnly = newest && GameSetting::MainVersion() >= *newest / 1000;
    UIManager::Instance()->CloseWindow<WaitForLoadingWindow>();
    if (contentOnly) {
        GameNotice::ShowLastWord(1067, GameUtils::GotoLogin, GameUtils::GotoLogin);
        return;
    }
    const auto update = [] {
        GameUtils::GoAppStoreUpdate();
        GameUtils::GotoLogin();
    };
    GameNotice::ShowLastWord(900002, update, GameUtils::GotoLogin);
}

}  // namespace

std::optional<StageType> FirstStage(int mapType) {
    using enum StageType;
    if (mapType == roamMap) return RoamStage;
    if (mapType == mercenaryMap) return Door::HasMercenaryRun() ? MercenaryStage : TownStage;
    if (mapType == silentMap) return Door::HasSilentRun() ? SilentStage : TownStage;
    if (Door::HasCompetitionMatch()) return CompetitionStage;
    if (Door::IsOnKingdomMap()) return Door::KingdomMapStage();
    if (Door::HasPairMercenaryRun()) return PmStage;
    return Door::IsInChristmasMatch() ? ChristmasStage : TownStage;
}

void GameEntry::Listen() {
    subscriptions_.clear();
    MsgManager& server = *MsgManager::Instance;
    // Also that of a player who was only just made.
    subscriptions_ += server.actionPlayerId.add([](std::int64_t id) { Session::accountPlayerID = id; });
    subscriptions_ += server.actionAccountFail.add([this](const NFMsg::AccountFailAck& ack) { OnAccountFail(ack); });
    subscriptions_ += server.actionLoadUserEnd.add(
        [this](const NFMsg::LoadUserEndAck& ack, bool reconnected) { OnLoadUserEnd(ack, reconnected); });
    subscriptions_ += TeamManager::Instance->actionGotoLogin.add(GameUtils::GotoLogin);
}

void GameEntry::OnAccountFail(const NFMsg::AccountFailAck& ack) {
    constexpr int refused = 1, oldVersion = 3;
    TeamManager::Instance->IsKicked = true;  // another attempt would end the same way
    if (ack.ret == oldVersion) return AssetLoader::QueryVersion(askForUpdate);
    if (Stage::GetStage<PlayerStage>()) {  // after a lost connection
        constexpr int signedOut = 999;
        if (!GameNotice::ShowLastWord(signedOut, GameUtils::GotoLogin)) GameUtils::GotoLogin();
        return;
    }
    LoginWindowEx::StopWaiting();
    if (ack.ret == refused) GameNotice::ShowNotcie(32);
}

void GameEntry::OnLoadUserEnd(const NFMsg::LoadUserEndAck& ack, bool reconnected) {
    if (reconnected) return;
    constexpr int opening = 1;                  // this tutorial leads into the game by itself
    if (Door::IsBattleOpenOrAwaited()) return;  // its stage comes by itself
    if (!Door::IsTutorialEnd(opening)) {
        LoginWindowEx::StopWaiting();
        Door::TryAddTutorial(opening);
        if (ack.map_type == roamMap) EventHandle::Instance->onCreatRole();
    } else if (const auto stage = FirstStage(ack.map_type)) {
        TeamManager::Instance->ChangeStage(*stage);
    }
}

}  // namespace game
