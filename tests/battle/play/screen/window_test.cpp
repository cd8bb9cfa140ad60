/*
 * Checks what surrounds the hand: the buttons, speed and clock, the banners and chat, the bars and
 * texts over the field, and the windows for buffs, a fighter and the statistics. The tests change
 * the record or a table row, drive the screen by messages, taps or direct calls, let time pass and
 * then read the widgets. Several depend on exact moments, so the waits belong to what is checked.
 */
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/battle_state_ctr.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/perform/hurt_data.h"
#include "battle/play/screen/details/battle_actor_window.h"
#include "battle/play/screen/details/battle_buff_show_window.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "core/battle_type.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "engine/text/literal.h"
#include "tests/battle/play/screen/battle_screen.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct BattleHud : BattleScreen {
    template <class T> std::vector<T*> shown(const engine::Component& within) {
        std::vector<T*> all;
        within.object().collect(all);
        return all;
    }
};

TEST_F(BattleHud, StartsAutoAndOffersButtonsAsTheKindOfBattleSays) {
    // A request goes out only where the record differs from what the battle should start with. The
    // first case has auto stored but not in the record, so it asks for 1; kingdom has it the other
    // way round and asks for 0. Arena ignores the stored setting and asks for 0, and it doesn't
    // store a later change either. Teach has no auto button and asks for nothing.
    const struct {
        BattleType type;
        bool stored, inRecord;
        std::vector<int> asked;
        bool storesChange;
        const char* buttons;
    } cases[] = {
        {BattleType::brave, true, false, {1}, true, "surrender auto speed "},
        {BattleType::brave, false, false, {}, true, "surrender auto speed "},
        {BattleType::arena, true, true, {0}, false, "surrender auto speed "},
        {BattleType::teach, true, false, {}, true, "surrender speed "},
        {BattleType::kingdom, false, true, {0}, true, "auto speed "},
    };
    const std::string key = engine::join("BATTLE_AUTO_SETTING", player01);
    open();
    for (const auto& one : cases) {
        SCOPED_TRACE(int(one.type));
        seconds(6);  // the same request isn't sent again at once
        // Requests of earlier cases stay in the list, so only those after this count belong to the
        // case.
        const std::size_t before = sent<NFMsg::KorAotoCombatReq>().size();
        CombatManager::Instance->battleType = one.type;
        CombatManager::Instance->StateCtr()->Init();  // a battle of its own
        engine::settings().setInt(key, one.stored);
        own().aoto = one.inRecord;
        screen->Init(combat.teams[0], &own(), {});
        std::vector<int> asked;
        for (const NFMsg::KorAotoCombatReq& request : sent<NFMsg::KorAotoCombatReq>()) asked.push_back(request.aoto);
        EXPECT_EQ(std::vector(asked.begin() + long(before), asked.end()), one.asked);

        seconds(1);
        std::string buttons;
        for (const engine::Object* button : screen->btnList)
            if (button->active()) buttons += button->name() + " ";
        EXPECT_EQ(buttons, one.buttons);
        // With the setting back at 0, IsBattleAuto() can turn true only if the next call stores
        // the change.
        engine::settings().setInt(key, 0);
        screen->ChangeAutoBattle(true);
        EXPECT_EQ(BattleWindow::IsBattleAuto(), one.storesChange);
    }
}

TEST_F(BattleHud, GoesThroughTheSpeeds) {
    // 5 matches none of the speeds and runs as 1. The first tap then leads to the real first
    // speed, which is why 1 stands twice at the start; after that the taps go 2, 4 and back to 1.
    open().SetTimeScale(5);
    for (const auto& [scale, face] :
         {std::pair(1, "zd-sd1"), {1, "zd-sd1"}, {2, "zd-sd2"}, {4, "zd-sd3"}, {1, "zd-sd1"}}) {
        EXPECT_EQ(engine::clock().timeScale, scale);
        EXPECT_EQ(screen->timeScaleBtn->spriteName(), face);
        tap("BattleWindow/speed");
    }
}

TEST_F(BattleHud, EndsTheTurnOnceWhenItsTimeRunsOut) {
    deal({heavySwing});
    EXPECT_TRUE(screen->countDown->countTime->working());
    // Read after deal(), which starts the turn and lets a second pass itself. The two waits end
    // about 2 seconds before and 2 seconds after the limit, so a second request sent soon after
    // the first would be noticed.
    const auto left = double(CombatManager::Instance->GetRoundCountTime() - GameTime::CurrentTime());
    seconds(left - 2);
    EXPECT_TRUE(sent<NFMsg::KorSkillFinishReq>().empty());
    seconds(4);
    ASSERT_EQ(sent<NFMsg::KorSkillFinishReq>().size(), 1u);
    EXPECT_EQ(sent<NFMsg::KorSkillFinishReq>()[0].autoFinish, 1);
}

TEST_F(BattleHud, AnnouncesCardsInOrderAndShowsNamesAsTheyAre) {
    other().name = "[ff0000]Eve";
    combat.teams[1].id = other().id = 20002;  // a player
    open();
    // The brackets in the name would otherwise be taken for a colour code. The literal form makes
    // the label show them as typed.
    const std::string name = engine::literal(other().name);
    EXPECT_EQ(screen->enmeyTeam->name->text(), name);
    // The warrior isn't on the enemy side and there is no skill 0, so the banner falls back to the
    // player's name and a general wording instead of staying away.
    screen->SkillReleaseNotice(false, warrior, 0);  // not of that side
    seconds(1);
    screen->SkillReleaseNotice(false, nearest, heavySwing);
    const auto banners = shown<BattleSkillQueueItem>(*screen->enemySkillQueue);
    ASSERT_EQ(banners.size(), 2u);
    EXPECT_EQ(banners[0]->lable->text(), name + " uses Unkown skill");
    EXPECT_THAT(banners[1]->lable->text(), testing::StartsWith(actor(nearest).BattleName));
    EXPECT_LT(banners[1]->object().localPosition().y, 0);
    // The first banner is now 5.7 seconds old and gone, and the second, 4.7 seconds old, has moved
    // up into its place.
    seconds(4.7);
    EXPECT_FALSE(banners[0]->working());
    EXPECT_EQ(banners[1]->object().localPosition().y, 0);
}

TEST_F(BattleHud, ShowsChatLinesOneAfterTheOther) {
    open().SetTimeScale(int(BattleSpeed::Speed3));
    for (const char* line : {"first", "second"}) screen->ticker->NEWOnGetServerChat({.name = "Ann", .msg = line});
    // Both lines arrive together but wait for each other: after 3.5 seconds only the first shows,
    // after 4.5 only the second, after 8.5 none.
    seconds(3.5);
    EXPECT_TRUE(sees("first") && !sees("second"));
    seconds(1);
    EXPECT_TRUE(sees("second") && !sees("first"));
    seconds(4);
    EXPECT_FALSE(sees("second"));
}

TEST_F(BattleHud, ListsTheBuffsOfASide) {
    open();
    // Just the second is left out of the list, being of kind 2 without an icon. The fourth has no
    // icon either but is of kind 1 and is listed.
    const std::tuple<int, const char*, int> buffs[] = {{1, "trait", 2}, {2, "", 2}, {3, "effect", 3}, {4, "", 1}};
    for (const auto& [id, icon, kind] : buffs) {
        const NFMsg::MsgBuffChange change = buffOf(Korvane::BuffType::ShuXing, id);
        changed<BuffData>(id).icon = icon;
        changed<BuffData>(id).negative = kind;
        field().OnChangeBuff(change);
    }
    const auto icons = shown<BattleBuffUI>(*screen->myTeam);
    ASSERT_EQ(icons.size(), 1u);
    tap(icons[0]);
    auto& list = station<BattleBuffShowWindow>("list");
    std::vector<int> listed;
    for (const ScrollItem& item : list.mScrollBuff->items()) listed.push_back((*item.as<const BuffData*>())->id);
    EXPECT_THAT(listed, ElementsAre(1, 3, 4));
}

TEST_F(BattleHud, FloatsBarsAndTextsOverTheField) {
    own().soldiers[0].hp = 80;
    own().soldiers[0].sp = 40;
    open();
    const BattleHeadUI& bar = *actor(warrior).actorUI();
    // 80 hp and 40 sp make 120, more than the maximum of 100, so the bar is scaled to 120: 80 /
    // 120 = 0.667, and the sp fill the rest up to 1.
    EXPECT_NEAR(bar.hpBar->value(), 0.667, 0.001);
    EXPECT_EQ(bar.spBar->value(), 1);

    engine::Object &point = engine::create("point"), &gone = engine::create("gone");
    screen->ShowHurt(&point, field().GetBattleCamera(), {.hurtValue = 12}, 1);
    screen->ShowGridRound(&point, field().GetBattleCamera(), 3);
    screen->ShowGridRound(&gone, field().GetBattleCamera(), 2);
    // The counter over this object has to go with it, so one counter is left below, the one whose
    // 3 was changed to 9.
    engine::destroy(&gone);
    screen->RefreshGridRound(&point, 9);
    seconds(0.9);
    EXPECT_EQ(shown<BattleHurtTextUI>(*screen).size(), 1u);
    ASSERT_EQ(shown<BattleGridRoundUI>(*screen).size(), 1u);
    EXPECT_EQ(shown<BattleGridRoundUI>(*screen)[0]->valueNumLabel->text(), "9");
    seconds(0.2);
    EXPECT_TRUE(shown<BattleHurtTextUI>(*screen).empty());

    screen->Close();
    EXPECT_TRUE(shown<BattleSceneUIBase>(*screen).empty());
    EXPECT_FALSE(actor(warrior).actorUI()) << "its bar may serve another";
}

TEST_F(BattleHud, WordsEachKindOfHit) {
    using Colors = BattleHurtTextUI::Colors;
    using Type = HurtShowType;
    // The texts are written in names of font symbols, one before each digit: 12 becomes bai1bai2,
    // and a negative value becomes hui without its sign. A critical hit gets bao_ in front, even
    // when it is negative. An unknown type looks like a plain hit. When a text is given it
    // replaces the symbols, and only some types put the number after it.
    const std::tuple<HurtData, const char*, Colors> cases[] = {
        {{12}, "bai1bai2", Colors::Unchanged},
        {{-35}, "hui3hui5", Colors::Unchanged},
        {{7, "", Type::Critical}, "bao_bao7", Colors::Unchanged},
        {{-7, "", Type::Critical}, "bao_hui7", Colors::Unchanged},
        {{7, "", Type::Mofa}, "mofa7", Colors::Unchanged},
        {{7, "", Type(99)}, "bai7", Colors::Unchanged},
        {{0, "", Type::Miss}, "miss", Colors::Unchanged},
        {{-20, "PhysicalAttack"}, "Attack", Colors::Down},
        {{5, "Absorbed", Type::XiShou}, "Absorbed 5", Colors::Up},
        {{5, "Shield", Type::HuDun}, "Shield 5", Colors::Shield},
        {{5, "Immune", Type::Mainyi}, "Immune", Colors::Down},
    };
    for (const auto& [hurt, text, colors] : cases) {
        EXPECT_EQ(BattleHurtTextUI::LookOf(hurt).text, text);
        EXPECT_EQ(BattleHurtTextUI::LookOf(hurt).colors, colors) << text;
    }
    NumberFont font;
    // The list holds pairs of a symbol and what to print for it. bao_ has to win over bao, or an
    // underscore would remain: bao_ gives *, bao nothing, then 1, + and 2.
    font.symbols = {"bao_", "*", "bao", "", "hui", "+"};
    EXPECT_EQ(font.Print("bao_bao1hui2"), "*1+2");
}

TEST_F(BattleHud, ShowsAFighterOnTheFarSideUntilATapBesideItsPage) {
    open();
    const std::tuple<int, int, int> buffs[] = {{1, 1, 0}, {2, 1, 2}, {3, 1, 3}, {4, 2, 0}};
    for (const auto& [id, kind, ignore] : buffs) {
        const NFMsg::MsgBuffChange change = buffOf(Korvane::BuffType::ShuXing, id);
        // Replaces the row that buffOf() has just written, and does so before the fighter gets the
        // buff.
        changed<BuffData>(id) = {.id = id, .negative = kind, .roundParam = 2, .ignore = ignore};
        actor(nearest).OnChangeBuff(change);
    }
    tap(bodyOf(nearest));
    ASSERT_EQ(sent<NFMsg::KorQuerySoldierReq>().size(), 1u);
    receive(NFMsg::KorSoldierAck{.combatID = combatId, .soldierID = nearest, .atk = 77, .ability = {1, 999999}});
    auto& page = station<BattleActorWindow>("page");
    EXPECT_EQ(page.mTrPage->parent(), page.mWdLeft.get());
    std::vector<std::string> rows;
    for (const BattleActorItemUI* one : shown<BattleActorItemUI>(page)) rows.push_back(one->mLabInfo->text());
    // Two abilities and four buffs go in and four rows come out: the ability first, then the
    // trait, then a buff with its rounds and one without.
    EXPECT_THAT(rows,
                ElementsAre(HasSubstr("Ability"), HasSubstr("Trait"), HasSubstr("2 round"), Not(HasSubstr("round"))));

    // A tap on the page itself leaves it open. The answer for the archer, on the other side of the
    // field, then moves the same page to the right.
    tap("BattleActorWindow/page");
    receive(NFMsg::KorSoldierAck{.combatID = combatId, .soldierID = archer});
    seconds(1);
    ASSERT_TRUE(opened<BattleActorWindow>());
    EXPECT_EQ(page.mTrPage->parent(), page.mWdRight.get());
    tap(field().GetFieldPos(15)->position());
    seconds(0.5);
    EXPECT_FALSE(opened<BattleActorWindow>());
}

TEST_F(BattleHud, SortsTheStatisticsAndCrownsTheBest) {
    using Info = NFMsg::MsgSoldierSettlementInfo;
    const auto show = [this](std::vector<NFMsg::MsgTeamSettlementInfo> teams) -> SoldierSettlementWindow& {
        UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>({NFMsg::KorSettlementAck{.teams = teams}});
        return station<SoldierSettlementWindow>("statistics");
    };
    const auto values = [this](const SoldierSettlementUI& column) {
        std::vector<std::string> all;
        for (const DpsResultUI* one : shown<DpsResultUI>(column)) all.push_back(one->labValue->text());
        return all;
    };
    // The first column adds up the last three numbers, so the warrior's 300 + 100, the archer's
    // 399 + 1 and the enemy's 400 are equal. With 400 as the best, a full bar is 204 wide: 300
    // gives 153 and 100 gives 51. The archer's 1 would come to half a unit and is drawn 2 wide.
    SoldierSettlementWindow& stats =
        show({{.name = " 0", .infos = {Info{1001, 0, 300, 100, 0}, Info{1002, 0, 399, 0, 1}}},
              {.name = "Rival", .infos = {Info{424242, 1, 0, 0, 0}, Info{5001, 1, 400, 0, 0}}}});
    EXPECT_EQ(stats.myTeam->mLabName->text(), "10001");
    EXPECT_TRUE(stats.myTeam->mTrMVP->active() && !stats.enemyTeam->mTrMVP->active()) << "of equals, the first";
    const auto rows = shown<DpsResultUI>(*stats.myTeam);
    EXPECT_EQ(std::tuple(rows[0]->mSprV1->width(), rows[0]->mSprV2->width(), rows[0]->mSprV3->working()),
              std::tuple(153, 51, false));
    EXPECT_EQ(rows[1]->mSprV3->width(), 2);
    tap("myTeam/healing");
    EXPECT_THAT(values(*stats.myTeam), ElementsAre("1 [00ff00](100.00%)[-]", "0 (0%)"));
    EXPECT_FALSE(stats.myTeam->mTrMVP->active());
    tap("enemyTeam/taken");
    EXPECT_THAT(values(*stats.enemyTeam), ElementsAre("0 (0%)", "0 (0%)"));

    // 2 * 2147483647 + 2 = 4294967296, one more than 32 bits can hold, so the sum has to be made
    // in a wider type. The missing second team must also clear the rows shown before.
    show({{.infos = {Info{1001, 0, INT32_MAX, INT32_MAX, 2}}}});
    EXPECT_THAT(values(*stats.myTeam), ElementsAre("4294967296 [00ff00](100.00%)[-]"));
    EXPECT_TRUE(values(*stats.enemyTeam).empty());
    show({});
    EXPECT_TRUE(values(*stats.myTeam).empty());
}

}  // namespace
}  // namespace game
