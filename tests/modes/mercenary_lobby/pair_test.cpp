#include "doors/mercenary.h"
#include "doors/social.h"
#include "model/hero/partner_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/pair/chat/pm_text_window.h"
#include "modes/mercenary/pair/goods/pm_bag_window.h"
#include "modes/mercenary/pair/heroes/pm_add_skill_window.h"
#include "modes/mercenary/pair/heroes/pm_partner_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/results/pm_result_window.h"
#include "player/team_manager.h"
#include "sample/walks/mercenary_lobby/hall.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"
#include "ui/notice/pop_queue.h"

namespace game {

namespace {

struct PairRun : Game {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    static constexpr std::int64_t runId = 77, other = 990001, heroId = 5;

    // One that the server knows nothing of.
    static NFMsg::PmInfoAck told(bool vanguard, int level = 1) {
        return {.id = runId,
                .gold = 10,
                .stone = 3,
                .level = level,
                .hp = 20,
                .player = {{player01, "Rowan", 100001, 205}, {other, "[ff0000]Ann", 100001, 100}},
                .partners = {{.id = heroId,
                              .configid = 1001,
                              .abilityGirds = {{0, 1}, {1, 1}, {2, 2}},
                              .skillGirds = {{0, 1}, {1, 0}, {2, 0}},
                              .pos = -1,
                              .level = 1}},
                .xianfenger = vanguard ? player01 : other,
                .winCount = 3};
    }
    PmWindow& join(bool vanguard) {
        receive(told(vanguard));
        TeamManager::Instance->ChangeStage(StageType::PmStage);
        UNTIL(canTap("PmWindow/start"));
        return window<PmWindow>();
    }
    PmPartnerWindow& openHero() {
        tap("PmTeamWindow/heroes/0");
        UNTIL(canTap("PmPartnerWindow/abilities/0"));
        return window<PmPartnerWindow>();
    }
};

TEST_F(PairRun, ReadinessAndASwapKeepTheServersPartOfAState) {
    receive(told(true, 0));
    receive(NFMsg::PmStartReadyAck{player01, 1});
    EXPECT_EQ(pair.Vanguard()->state, 201);
    receive(NFMsg::PmStartReplaceAck{.xianfenger = other});
    EXPECT_FALSE(pair.IsXianfeng());
    EXPECT_EQ(pair.Logistics()->state, 200);
}

TEST_F(PairRun, AnswersOfAnotherRunChangeNothing) {
    receive(told(true));
    receive(NFMsg::PmAttrAck{runId + 1, int(AttributeName::gold), 99});
    receive(NFMsg::PmAbilityUpAck{runId + 1, heroId, NFMsg::PmAbilityGird{0, 4}});
    receive(NFMsg::PmDeleteAck{runId + 1});
    EXPECT_EQ(pair.Gold(), 10);
    EXPECT_EQ(pair.GetPartner(heroId)->GetPmAbilityLevel(0), 1);
    receive(NFMsg::PmDeleteAck{runId});
    EXPECT_TRUE(pair.ID() == 0 && pair.GetPartnerCount() == 0 && !pair.Vanguard());
}

TEST_F(PairRun, TheHallOpensTheRunWithItsRoleAndStreak) {
    sample::enterPairHall(*this);
    receive(told(true));
    UNTIL(sees("3-win streak"));
    EXPECT_TRUE(canTap("PmWindow/hire"));
    EXPECT_EQ(window<PmWindow>().mPlayer2->Name->letterCount(), 11);  // the colour code is letters
}

TEST_F(PairRun, OnlyWhoGivesUpHimselfLeavesTheRun) {
    PmWindow& prepared = join(false);
    receive(NFMsg::PmBattlePlayerStateAck{other, 102});
    EXPECT_EQ(prepared.mPlayer1->State->text(), "Gave up");
    receive(NFMsg::PmBattlePlayerStateAck{other, 2});
    EXPECT_EQ(prepared.mPlayer1->State->text(), "Offline");
    EXPECT_FALSE(opened<MercenaryMatchWindow>());
    receive(NFMsg::PmBattlePlayerStateAck{player01, 102});
    UNTIL(canTap("MercenaryMatchWindow/seek"));
    EXPECT_EQ(pair.ID(), 0);
}

TEST_F(PairRun, ThePriceFollowsTheNumberOfHeroes) {
    PmWindow& prepared = join(true);
    EXPECT_EQ(prepared.mLabPartnerCost->text(), "8");
    receive(NFMsg::PmPartnerAck{NFMsg::PmPartner{.id = 6, .configid = 1, .pos = -1}});
    EXPECT_EQ(prepared.mLabPartnerCost->text(), "11");
    tap("PmWindow/hire");
    UNTIL(seesNotice(3035));
}

TEST_F(PairRun, AnAbilityStandsInItsOwnSlotUntilItComesLoose) {
    join(true);
    PmPartnerWindow& hero = openHero();
    receive(NFMsg::PmAbilityAck{NFMsg::PmAbility{9, 1, heroId, 2}});
    const AbilityPtr ability = pair.GetAllAbility().at(0);
    EXPECT_EQ(hero.mAbilitys[0]->mLabName->text(), "");
    EXPECT_EQ(hero.mAbilitys[2]->mLabName->text(), ability->Name());
    EXPECT_EQ(ability->Level(), 2);
    receive(NFMsg::PmAbilityAck{NFMsg::PmAbility{9, 1, 0, 2}});
    EXPECT_EQ(hero.mAbilitys[2]->mLabName->text(), "");
    EXPECT_EQ(hero.Hero()->AbilityCount(), 0);
}

TEST_F(PairRun, ASkillMayComeBeforeItsSlotOpens) {
    join(true);
    openHero();
    receive(NFMsg::PmSkillAck{NFMsg::PmSkill{.id = 9, .configid = 101, .partnerid = heroId, .index = 1}});
    check();
    receive(NFMsg::PmSkillUpAck{runId, heroId, NFMsg::PmSkillGird{1, 2}});
    EXPECT_EQ(pair.GetSkillinfo(9)->Level(), 2);
}

TEST_F(PairRun, EachRoleHasItsOwnControlsAndIsRefusedTheOthers) {
    join(false);
    receive(NFMsg::PmAbilityAck{NFMsg::PmAbility{9, 1}});
    PmPartnerWindow& hero = openHero();
    EXPECT_TRUE(hero.mTrOneKey->active() && !hero.mTrUpgrade->active());
    tap("PmPartnerWindow/abilities/0/raise");
    UNTIL(seesNotice(3035));
    tap("PmPartnerWindow/skills/1");
    UNTIL(seesNotice(3094));
    tap("PmPartnerWindow/abilities/0");
    tap("PmAbilitySkillUI#0");
    UNTIL(seesNotice(3092));
    EXPECT_TRUE(sent<NFMsg::PmBattleLevelAbilityReq>().empty() && sent<NFMsg::PmBattleEquipAbilityReq>().empty());

    hero.OnClickClose();
    receive(told(true));
    openHero();
    EXPECT_TRUE(!hero.mTrOneKey->active() && hero.mTrUpgrade->active());
    EXPECT_FALSE(canTap("PmPartnerWindow/abilities/0/raise"));
}

TEST_F(PairRun, TheBagHasAPageForTheRunsItemsOnceThereAreAny) {
    join(true);
    tap("PmWindow/bag");
    window<PmBagWindow>();
    EXPECT_FALSE(canTap("PmBagWindow/pages/1"));
    receive(NFMsg::PmItemAck{NFMsg::PmItem{.id = 9, .configid = 1541}});
    tap("PmBagWindow/pages/1");
    tap("PmItemUI#0");
    UNTIL(sees("Owned: 1"));
    receive(NFMsg::PmRemoveItemAck{.item = 9});
    UNTIL(!sees("Owned: 1"));
}

TEST_F(PairRun, ASkillThatIsMissingHoldsUpNoPopUp) {
    join(true);
    GameNotice::ShowPopShowWnd(PopShowType::PmAddSkill, SkillPtr());
    receive(NFMsg::PmInvitationAck{other, player01, "Ann"});
    UNTIL(seesNotice(3090));
    EXPECT_FALSE(opened<PmAddSkillWindow>());
}

TEST_F(PairRun, AResultShowsTheBonusOfItsStreak) {
    join(true);
    struct Case {
        bool won;
        int streak;
        const char* bonus;
    };
    for (const auto [won, streak, bonus] :
         {Case{true, 3, "+2"}, {true, 7, "+3"}, {false, -2, "+1"}, {false, -1, nullptr}}) {
        receive(NFMsg::PmResultAck{.win = won, .subhp = 4, .wincount = streak});
        seconds(0.5);
        const auto& rows = won ? window<PmResultWindow>().trWinRewards : window<PmResultWindow>().trFailRewards;
        EXPECT_EQ(rows[0]->mLabValue->text(), won ? "+10" : "-4");
        EXPECT_EQ(rows[1]->object().active() ? rows[1]->mLabValue->text() : "", bonus ? bonus : "");
        tap("PmResultWindow/close");
        UNTIL(canTap("PmWindow/start"));
    }
    EXPECT_TRUE(sent<NFMsg::PmWaitNextLevelReq>().empty());  // no battle was shown
}

TEST_F(PairRun, ALineIsTrimmedAndKeepsItsBlanksApartFromTheRequests) {
    join(true);
    tap("PmWindow/chat");
    type("PmChatWindow/input", "   ");
    tap("PmChatWindow/send");
    UNTIL(seesNotice(3025));
    type("PmChatWindow/input", " a b ");
    tap("PmChatWindow/send");
    UNTIL(sent<NFMsg::PmTextReq>().size() == 1);
    EXPECT_EQ(sent<NFMsg::PmTextReq>().back().text, "a\u3000b");
    UNTIL(sees("a b"));
}

TEST_F(PairRun, LinesWaitForAFreeLaneAndTheLastOneClosesTheirWindow) {
    for (int i = 0; i < 5; ++i) Door::ShowPmText(other, {.name = "Ann", .msg = "Hello"});
    UNTIL(GameNotice::pmTextQueue.size() == 3);
    frames(3);
    EXPECT_EQ(GameNotice::pmTextQueue.size(), 3);
    seconds(6);
    EXPECT_TRUE(GameNotice::pmTextQueue.empty());
    EXPECT_TRUE(sees("Hello") && canTap("MainWindow/bag"));
    UNTIL(!opened<PmTextWindow>());
}

TEST_F(PairRun, AReconnectionBringsTheRunBackIntoTheOpenWindow) {
    sample::enterPairHall(*this);
    sample::invitePartner(*this);
    tap("MercenaryMatchWindow/swap");
    sample::beginPairRun(*this);
    PmPartnerWindow& hero = openHero();
    const PartnerPtr before = hero.Hero();
    sample::cutConnection(*this);
    UNTIL(hero.Hero() != before);
    tap("PmPartnerWindow/skills/0/raise");
    UNTIL(hero.mSkills[0]->mLabLevel->text() == "2");
}

}  // namespace

}  // namespace game
