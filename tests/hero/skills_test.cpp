// The skill window: which skills it lists, and what stands in the way of a level-up.
#include "doors/skills.h"

#include "hero/skills/skill_window.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "sample/server/levels.h"
#include "sample/server/player_state.h"
#include "schema/bag.wire.h"
#include "schema/hero.wire.h"
#include "support/game.h"
#include "ui/items/auto_use_item_window.h"

namespace game {
namespace {

constexpr int heavySwing = 101;  // from level 3: ten of item 3003, 4500 gold, and hero 1001 with two stars

struct SkillWindowTest : GameAtStart {
    SkillWindowTest() { player().of<sample::SkillLevels>().raised[heavySwing] = 3; }
    sample::PlayerState& state() { return player().of<sample::PlayerState>(); }

    SkillWindow& openOn(int skill) {
        signIn();
        Door::OpenSkill(TeamManager::Instance->GetSkillInfo(skill));
        frames(5);
        return window<SkillWindow>();
    }
    std::vector<int> listed() {
        std::vector<int> ids;
        for (const ScrollItem& item : window<SkillWindow>().mScroll->items())
            ids.push_back((*item.as<SkillPtr>())->ConfigID());
        return ids;
    }
    void expectRefusal(int notice) {
        SkillWindow& skills = openOn(heavySwing);
        EXPECT_FALSE(dynamic_cast<SkillUI&>(*skills.mScroll->cells().front()).mTrLevelUp->active());
        tap("SkillWindow/levelUp");
        if (notice != 0) UNTIL(seesNotice(notice));
        EXPECT_TRUE(sent<NFMsg::SkillLevelUpReq>().empty());
    }
};

TEST_F(SkillWindowTest, FiltersByCareerAndListsTheCheapestFirst) {
    SkillWindow& skills = openOn(113);
    EXPECT_EQ(skills.labName->text(), TeamManager::Instance->GetSkillInfo(113)->Name());
    EXPECT_THAT(listed(), testing::ElementsAre(103, 113, 125, 112));

    tap("SkillWindow/careers/20");
    EXPECT_THAT(listed(), testing::UnorderedElementsAre(121, 122));
    tap("SkillWindow/careers/20");  // the chosen one again: all
    EXPECT_EQ(listed().size(), 32);

    Door::OpenSkillsOfCareer(9);
    EXPECT_THAT(listed(), testing::IsEmpty());
    EXPECT_FALSE(skills.labName->object().activeInHierarchy());
    check();
}

TEST_F(SkillWindowTest, ShowsTheSameSkillAfterAnotherStage) {
    signIn();
    Door::OpenSkills();
    tap("SkillWindow/careers/6");
    tap("text:Hopping Frost");
    for (const StageType stage : {StageType::PubStage, StageType::TownStage}) {
        TeamManager::Instance->ChangeStage(stage);
        UNTIL(GetCurStageType() == stage);
    }
    UNTIL(canTap("SkillWindow/levelUp"));
    EXPECT_EQ(window<SkillWindow>().labName->text(), "Hopping Frost");
    EXPECT_EQ(listed().size(), 4);
}

TEST_F(SkillWindowTest, RefusesAtTheHighestLevel) {
    player().of<sample::SkillLevels>().raised[heavySwing] = 5;
    expectRefusal(3021);
    EXPECT_FALSE(window<SkillWindow>().trMats->active());
}

TEST_F(SkillWindowTest, RefusesAHeroWithTooFewStars) {
    state().partners.front().star = 1;
    expectRefusal(3047);
    EXPECT_EQ(window<SkillWindow>().mListCondition[0]->Star->text(), "1/2");
}

TEST_F(SkillWindowTest, RefusesWithoutTheHero) {
    state().partners.front().configID = 1004;
    expectRefusal(3048);
}

TEST_F(SkillWindowTest, RefusesWithoutGold) {
    state().user.gold = 4499;
    expectRefusal(0);
}

TEST_F(SkillWindowTest, TellsAtOnceWhenWhatWasMissingIsThere) {
    state().user.gold = 4499;
    const SkillWindow& skills = openOn(heavySwing);
    const SkillUI& first = dynamic_cast<SkillUI&>(*skills.mScroll->cells().front());
    EXPECT_FALSE(first.mTrLevelUp->active());
    TeamManager::Instance->SetGold(4500);
    EXPECT_TRUE(first.mTrLevelUp->active());
    EXPECT_EQ(skills.mLabNeedGold->color().g, 1);
}

TEST_F(SkillWindowTest, OffersThePacksThatGiveAShortMaterial) {
    constexpr int material = 3003, pack = 6049;
    std::erase_if(state().items, [](const NFMsg::MsgItem& item) { return item.configID == material; });
    state().own(material, 1);
    state().own(pack, 3);
    expectRefusal(0);

    window<AutoUseItemWindow>().OnClickOk();
    const auto opened = sent<NFMsg::SelectableItemUseReq>();
    ASSERT_EQ(opened.size(), 1);
    EXPECT_EQ(std::pair(opened[0].targetCfg, opened[0].count), std::pair(material, 2));
    UNTIL(sees("17/10"));  // eight from each

    tap("SkillWindow/levelUp");
    UNTIL(TeamManager::Instance->GetSkillInfo(heavySwing)->Level() == 4);
}

}  // namespace
}  // namespace game
