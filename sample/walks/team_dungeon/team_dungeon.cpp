#include "formation/window/array_window.h"
#include "modes/team_dungeon/forming/team_copy_chat_set_window.h"
#include "modes/team_dungeon/forming/team_copy_creat_window.h"
#include "modes/team_dungeon/forming/team_copy_level_window.h"
#include "modes/team_dungeon/lobby/team_copy_window.h"
#include "modes/team_dungeon/room/team_copy_combat_window.h"
#include "modes/team_dungeon/room/team_copy_end_window.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "modes/team_dungeon/team_notify_window.h"
#include "player/team_manager.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/chat.wire.h"

namespace game {
namespace {

void enterTeamDungeon(sample::Play& play) {
    play.tap("MainWindow/events/Festival");
    play.tap("FestivalEventPage/dungeon");
}

}  // namespace

WALK(TeamDungeonWithOwnTeam) {
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    enterTeamDungeon(*this);
    tap("TeamCopyFindUI#0/TeamCopyPartnerUI#0");
    MUST(station<TeamCopyWindow>("lobby").mTraDot->active() && sees(sample::rival(2).name));
    tap("TeamCopyFindPage/filter");
    tap("TeamCopySelectUI#1");
    station("filter");
    tap(Vec2(640, 300));
    tap("TeamCopyFindPage/refresh");
    UNTIL(teams.GetListTeamCopyFindInfo().size() == 1);
    tap("TeamCopyFindUI#0/apply");
    UNTIL(sees("Withdraw"));

    tap("TeamCopyFindPage/create");
    station<TeamCopyLevelWindow>("difficulties");
    tap("TeamCopyLevelUI#0");
    tap("TeamCopyChatSetWindow/approval");
    tap("TeamCopyChatSetWindow/lowest");
    station<TeamCopyChatSetWindow>("terms");
    tap("ChatSetUI#2");
    tap("TeamCopyChatSetWindow/ok");
    MUST(station<TeamCopyCombatWindow>("room").mTraDot->active());
    MUST(teams.Terms.needsApproval && teams.Terms.minLevel == 3 && teams.Terms.maxLevel == 45);
    MUST(!opened<TeamCopyLevelWindow>() && !opened<TeamCopyWindow>());
    tap("TeamCopyCombatPage/recruit");
    tap("TeamCopyChatSetWindow/ok");
    UNTIL(sent<NFMsg::WorldChatSendMsgReq>().size() == 1);
    MUST(sent<NFMsg::WorldChatSendMsgReq>()[0].msg.ends_with(",1,3,45,1,3,4700,1"));

    tap("tabs/TeamCopyRecord");
    tap("TeamCopyRecordPage/applications");
    station("applications");
    tap("TeamCopyInviteUI#0/accept");
    confirm();
    tap("TeamCopyRecordPage/members");
    UNTIL(canTap("TeamCopyRecordUI#1/remove") && !canTap("TeamCopyRecordUI#0/remove"));
    station("members");

    const int coins = TeamManager::Instance->CopyGold();
    tap("tabs/TeamCopyCombat");
    tap("TeamCopyCombatPage/start");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    auto& end = station<TeamCopyEndWindow>("share");
    MUST(teams.NowLevelPercent > 0 && teams.NowLevelPercent < wholeStrength);
    MUST_EQ(end.mLabHitPercent->text(), "-" + GetPercent(wholeStrength - teams.NowLevelPercent) + "%");
    tap("TeamCopyEndWindow/notify");
    tap("TeamCopyEndWindow/notify");
    UNTIL(seesNotice(3243) && sent<NFMsg::QueryTeamNotifyReq>().size() == 1);
    tap("TeamCopyEndWindow/close");
    station<TeamCopyCombatWindow>("fought");
    UNTIL(seesNotice(109) && sees("2/5"));
    MUST_EQ(TeamManager::Instance->CopyGold(), coins + 100);

    tap("tabs/TeamCopyShop");
    tap("TeamCopyShopPage/GoodsCell#0");
    tap("TeamCopyShopPage/GoodsCell#0/buy");
    UNTIL(TeamManager::Instance->CopyGold() < coins + 100);
    station("shop");
    tap("TeamCopyCombatWindow/help");
    station("contracts that take turns");
    tap("PubContractTipWindow/close");
    tap("tabs/TeamCopyCombat");
    tap("TeamCopyCombatPage/quit");
    confirm();
    window<TeamCopyWindow>();
    MUST(!teams.IsMaster());

    tap("tabs/TeamCopyInvite");
    station("invitations");
    tap("TeamCopyInviteUI#0/accept");
    station<TeamCopyCombatWindow>("a guest");
    MUST(sees("3/5") && !canTap("TeamCopyCombatPage/reset") && !canTap("TeamCopyCombatPage/change"));
    tap("TeamCopyCombatWindow/close");
    UNTIL(canTap("FestivalEventPage/dungeon"));
}

WALK(TeamDungeonMatchedAndCalled) {
    enterTeamDungeon(*this);
    tap("TeamCopyFindPage/match");
    tap("TeamCopyLevelUI#2");
    UNTIL(sees("Auto match failed"));
    tap("TeamCopyLevelUI#0");
    window<TeamCopyCombatWindow>();
    receive(NFMsg::TeamCopyNotifyAck{});
    seconds(1);
    MUST(!opened<TeamNotifyWindow>());

    tap("TeamCopyCombatWindow/close");
    receive(NFMsg::TeamCopyNotifyAck{});
    station<TeamNotifyWindow>("called");
    tap("TeamNotifyWindow/fight");
    station<TeamCopyCombatWindow>("room");
}

WALK(TeamDungeonFromTheChat) {
    server().clock.advance(60);
    tap("MainWindow/chat");
    tap("WorldChatWindow/tab3");
    station("a call for members");
    tap("WorldChatUI#0/bubble");
    UNTIL(TeamCopyManager::Instance->TeamCopyID == 4701);
    MUST_EQ(sent<NFMsg::TeamCopyJoinReq>().at(0).type, 1);
}

WALK(TeamDungeonLed) {
    constexpr int difficulty = 1, another = 2;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const auto members = [&] { return teams.ListTeamCopyHitInfo.size(); };
    TeamCopyManager::Instance->CreatTeam(difficulty, {});
    UNTIL(teams.IsMaster());
    tap("MainWindow/friend");
    tap("FriendItemUI#0/head");
    tap("mMsgPage/more");
    tap("text:Invite to team");
    UNTIL(members() == 2);
    tap("FriendWindow/close");

    enterTeamDungeon(*this);
    tap("TeamCopyCombatPage/start");
    tap("ArrayWindow/ok");
    sample::awaitOwnTurn(*this);
    tap("BattleWindow/surrender");
    confirm();
    window<TeamCopyCombatWindow>();
    MUST(!opened<TeamCopyEndWindow>() && !teams.IsHited() && teams.NowLevelPercent == wholeStrength);

    tap("TeamCopyCombatPage/change");
    tap("TeamCopyLevelUI#1");
    tap("TeamCopyChatSetWindow/ok");
    UNTIL(teams.NowTeamCopyType == another && !opened<TeamCopyLevelWindow>());
    MUST(members() == 2 && teams.IsMaster());
    station("moved");
    tap("TeamCopyCombatPage/reset");
    confirm();
    UNTIL(sent<NFMsg::TeamCopyResetCombatReq>().size() == 1);

    tap("tabs/TeamCopyRecord");
    tap("TeamCopyRecordUI#1/remove");
    UNTIL(members() == 1 && !canTap("TeamCopyRecordUI#1/remove"));
    MUST(teams.IsMaster());
}

// No entrance leads to the cards.
WALK(TeamDungeonCards) {
    TeamCopyChoice choice{.dungeons = TeamCopyManager::Instance->TeamCopyInfoList()};
    for (const int level : {35, 28, 40}) choice.members.emplace_back(NFMsg::MsgTeamCopyHit{.level = level});
    UIManager::Instance()->OpenWindowByParam<TeamCopyCreatWindow>(choice);
    station<TeamCopyCreatWindow>("cards");
    MUST(sees("Opens at level 30") && !canTap("TeamCopyCreatUI#1/choose") && !canTap("TeamCopyCreatUI#0/move"));
    tap("TeamCopyCreatUI#0/choose");
    UNTIL(!opened<TeamCopyCreatWindow>() && TeamCopyManager::Instance->TeamCopyID != 0);
}

}  // namespace game
