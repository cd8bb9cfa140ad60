#include "kit/items/task_select_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/activities/kingdom_market_window.h"
#include "modes/kingdom/society/activities/kingdom_skill_window.h"
#include "modes/kingdom/society/activities/kingdom_task_window.h"
#include "modes/kingdom/society/activities/kingdom_taxes_tip.h"
#include "modes/kingdom/society/join/kingdom_join_window.h"
#include "modes/kingdom/society/pages/kingdom_level_up_window.h"
#include "modes/kingdom/society/pages/kingdom_text_dialogs.h"
#include "modes/kingdom/society/pages/kingdom_window.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/rivals.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(KingdomFounding) {
    tap("MainWindow/kingdom");
    tap("KingdomJoinPage/join");
    UNTIL(sees("Applied") && sees("Withdraw"));
    station<KingdomJoinWindow>("applied");
    tap("KingdomJoinPage/join");
    UNTIL(sent<NFMsg::KingdomApplyReq>().size() == 2 && !sees("Applied"));
    MUST_EQ(sent<NFMsg::KingdomApplyReq>().back().handle, 0);
    tap("KingdomJoinPage/members");
    tap("KingdomUI#3");
    tap("KingdomJoinPage/join");
    UNTIL(seesNotice(3216));
    station("full");

    tap("KingdomJoinPage/build");
    type("KingdomBuildTip/name", "Oak");
    type("KingdomBuildTip/notice", "We meet at dusk.");
    station<KingdomBuildTip>("founding");
    tap("KingdomBuildTip/ok");
    UNTIL(sees("You have founded the kingdom Oak!"));
    station<KingdomWindow>("home");
    MUST(!opened<KingdomJoinWindow>() && !opened<KingdomBuildTip>());

    tap("KingdomWindow/KingdomMember");
    tap("KingdomMemberPage/applicants");
    tap("KingdomMemberUI#0");
    station("applicant");
    tap("KingdomMemberPage/first");
    UNTIL(player().of<sample::Kingdom>().members.size() == 6);
    seconds(1);
    tap("KingdomMemberPage/members");
    tap("KingdomMemberUI#1");
    tap("KingdomMemberPage/first");
    station("posts");
    tap("KingdomMemberPage/bishop");
    UNTIL(sees("[f392ff]Bishop"));

    tap("KingdomWindow/KingdomRank");
    tap("KingdomRankPage/byWars");
    tap("KingdomRankUI#1");
    UNTIL(sees("welcome in Thorn"));
    station("ranking");

    tap("KingdomWindow/KingdomMsg");
    tap("KingdomMsgPage/rename");
    type("KingdomNameWindow/input", "Alder");
    station<KingdomNameWindow>("rename");
    tap("KingdomNameWindow/ok");
    UNTIL(sees("Kingdom: Alder") && !opened<KingdomNameWindow>());
    tap("KingdomMsgPage/notice");
    type("KingdomNoticeTip/input", " Bring torches.");
    station<KingdomNoticeTip>("notice");
    tap("KingdomNoticeTip/ok");
    UNTIL(seesNotice(3164));
    tap("KingdomMsgPage/levelUp");
    station<KingdomLevelUpWindow>("level");
    tap("KingdomLevelUpWindow/ok");
    UNTIL(sees("Level: 2") && !opened<KingdomLevelUpWindow>());
    tap("KingdomWindow/close");
    UNTIL(canTap("MainWindow/kingdom"));
}

WALK(KingdomInvitation) {
    tap("MainWindow/kingdom");
    tap("KingdomJoinWindow/KingdomInvite");
    tap("KingdomInviteUI#0");
    UNTIL(sees("welcome in Thorn"));
    station("invited");
    tap("KingdomInvitePage/join");
    UNTIL(sees("Kingdom: Thorn"));
    MUST(!canTap("KingdomMsgPage/rename") && !canTap("KingdomMsgPage/levelUp"));
    tap("KingdomMsgPage/player");
    tap("KingdomMsgPage/recall");
    confirm();
    UNTIL(sees("Recall started"));
    station("knight");
    tap("KingdomMsgPage/notice");
    confirm();
    tap("MainWindow/kingdom");
    tap("KingdomJoinWindow/KingdomJoin");
    tap("KingdomJoinPage/build");
    UNTIL(seesNotice(1054));
    MUST(!opened<KingdomBuildTip>());
}

WALK_FROM_START(KingdomDuties) {
    sample::makeKing(player(), server().clock);
    signIn();
    const TeamManager& team = *TeamManager::Instance;
    const PartnerPtr warrior = team.GetPartnerByConfigID(1001);
    const int hp = warrior->GetProperty(PropertyType::MaxHp), gold = team.KingdomGold();
    tap("MainWindow/kingdom");
    tap("KingdomWindow/KingdomEvent");
    station("events");

    tap("KingdomEventPage/taxes");
    tap("KingdomTaxesTip/pay");
    UNTIL(sees("1/2"));
    station<KingdomTaxesTip>("taxes");
    tap("KingdomTaxesTip/pay");
    UNTIL(sees("3/3") && team.KingdomGold() == gold + 200);
    tap("KingdomTaxesTip/close");

    tap("KingdomEventPage/tasks");
    tap("KingdomTaskWindow/task4/submit");
    tap("TaskSelectUI#0");
    tap("TaskSelectUI#0");
    station<TaskSelectWindow>("choice");
    tap("TaskSelectWindow/ok");
    UNTIL(sees("Handed in: 2/20") && !opened<TaskSelectWindow>());
    station<KingdomTaskWindow>("tasks");
    tap("KingdomTaskWindow/close");

    tap("KingdomEventPage/technology");
    tap("KingdomSkillWindow/levelUp");
    UNTIL(window<KingdomSkillWindow>().mLabProPerty1->text() == "3%");
    station("technology");
    tap("KingdomSkillWindow/close");

    tap("KingdomEventPage/market");
    tap("KingdomMarketWindow/mGoAdd");
    station<KingdomMarketWindow>("market");
    const int tonics = team.GetItemCountByConfigID(15);
    tap("KingdomMarketWindow/buy");
    UNTIL(team.GetItemCountByConfigID(15) == tonics + 2);
    tap("KingdomMarketWindow/close");
    tap("KingdomWindow/close");
    UNTIL(canTap("MainWindow/kingdom"));
    MUST(warrior->GetProperty(PropertyType::MaxHp) > hp);
}

}  // namespace game
