// What a player does to raise his heroes, and what the screen then shows.
#include "engine/scene/visuals.h"
#include "figures/actor.h"
#include "figures/preview.h"
#include "hero/bonds/fate_level_up_window.h"
#include "hero/bonds/partner_fate_window.h"
#include "hero/detail/partner_window.h"
#include "hero/growth/partner_add_exp_window.h"
#include "hero/growth/partner_awake_page.h"
#include "hero/growth/partner_level_up_window.h"
#include "hero/growth/partner_progress_window.h"
#include "hero/growth/partner_star_up_window.h"
#include "hero/growth/partner_up_window.h"
#include "hero/heroes.h"
#include "items/sources/item_window.h"
#include "kit/heroes/attribute_change_window.h"
#include "model/hero/partner_fate_info.h"
#include "sample/server/hero/heroes.h"
#include "schema/bag.wire.h"
#include "schema/hero.wire.h"
#include "ui/items/auto_use_item_window.h"

namespace game {
namespace {

using engine::ui::Node;
using engine::ui::tap;

TEST_F(Heroes, FeedsExperience) {
    OpenHero(hero(young));
    ASSERT_TRUE(tap(shown<PartnerWindow>().overview->mTrLevelUp));
    PartnerAddExpWindow& window = shown<PartnerAddExpWindow>();
    AddExpItemUI& small = *window.mItemUIList.at(0);
    Node* add = small.object().find("add");
    EXPECT_FALSE(window.mTrOK->activeInHierarchy());

    // A tap chooses as many as the next level takes: 4810 at 1000 each.
    const int need = hero(young)->GetNormalLevelUpNeedExp(), count = (need + 999) / 1000;
    ASSERT_TRUE(tap(add));
    EXPECT_EQ(small.useCount->text(), std::to_string(count));
    EXPECT_EQ(window.mLabNextLevel->text(), "21");
    EXPECT_GT(std::stoi(window.mNowProperty.at(1)->text()), std::stoi(window.mLastProperty.at(1)->text()));
    ASSERT_TRUE(tap(small.trCutBtn));
    EXPECT_FALSE(window.mLabNextLevel->object().active());
    ASSERT_TRUE(tap(add));

    // The second tap on OK comes before the answer, and spends nothing.
    ASSERT_TRUE(tap(window.mTrOK));
    EXPECT_FALSE(window.mTrOK->activeInHierarchy());
    window.OnClickOK();
    ASSERT_TRUE(client.until([&] { return hero(young)->Level() == 21; }));
    EXPECT_EQ(owned(15), 50 - count);
    EXPECT_EQ(window.mLabNowLevel->text(), "21");
    EXPECT_EQ(hero(young)->Exp(), 1000 * count - need);

    // Held, it adds faster and faster.
    small.OnPressAdd(true);
    seconds(0.6);
    const int first = std::stoi(small.useCount->text());
    seconds(0.5);
    EXPECT_GT(first, 0);
    EXPECT_GT(std::stoi(small.useCount->text()), 3 * first);
    small.OnPressAdd(false);
    // Whatever changes this hero begins the choice anew.
    says(NFMsg::PartnerAttrAck{.id = grown, .attr = int(AttributeName::exp), .value = 5});
    EXPECT_TRUE(window.mTrOK->activeInHierarchy());
    says(NFMsg::PartnerAttrAck{.id = young, .attr = int(AttributeName::exp), .value = 5});
    EXPECT_FALSE(window.mTrOK->activeInHierarchy());

    window.Close();
    team.SetLevel(21);
    ASSERT_TRUE(tap(open<PartnerWindow>()->overview->mTrLevelUp));
    EXPECT_EQ(said(), "A hero can't be above your own level. Raise your level first.");
}

TEST_F(Heroes, Advances) {
    OpenHero(hero(due));
    EXPECT_FALSE(shown<PartnerWindow>().overview->mTrLevelUp->active());
    ASSERT_TRUE(tap(open<PartnerWindow>()->overview->mTrProgress));
    PartnerUpWindow& window = shown<PartnerUpWindow>();
    EXPECT_EQ(window.mLabNowLevel->text() + window.mLabNextLevel->text(), "6070");
    const std::string hp = window.mLastProperty.at(0)->text(), promised = window.mNowProperty.at(0)->text();

    const NFMsg::MsgItem stack{.id = 7, .configID = 3007, .num = 20};
    says(NFMsg::ItemAck{.item = NFMsg::MsgItem{.id = stack.id, .configID = stack.configID, .num = 9}});
    ASSERT_TRUE(tap(window.trUpBtn));
    EXPECT_TRUE(said().starts_with("You need more: ")) << "one is missing";
    EXPECT_FALSE(open<ConfirmWindow>());
    dismiss<ItemWindow>();
    says(NFMsg::ItemAck{.item = stack});

    ASSERT_TRUE(tap(window.trUpBtn));
    agree();
    PartnerProgressWindow& result = shown<PartnerProgressWindow>();
    EXPECT_FALSE(window.HasOpen());
    EXPECT_EQ(hero(due)->PartnerProgress(), 1);
    EXPECT_EQ(hero(due)->MaxLevel(), 70);
    EXPECT_EQ(owned(3007), 10);
    EXPECT_EQ(result.labLvLeft->text() + result.labLvRight->text(), "6070");
    EXPECT_EQ(result.mLastProperty.at(0)->text(), hp);
    EXPECT_EQ(result.mNowProperty.at(0)->text(), promised);
    EXPECT_FALSE(result.labAbilityLab->text().empty());

    // With two stars the next step has to wait.
    says(NFMsg::PartnerAttrAck{.id = due, .attr = int(AttributeName::star), .value = 2});
    ui().OpenWindowByParam<PartnerUpWindow>(hero(due));
    client.frames(2);
    EXPECT_FALSE(window.trUpBtn->active());
    EXPECT_EQ(window.labNeedStar->text(), "Needs 3 stars");
}

TEST_F(Heroes, TakesMaterialsOutOfPacksFirst) {
    client.server().run([this] {
        sample::Session& session = *client.server().sessions().at(0);
        sample::Heroes heroes(session);
        NFMsg::MsgPartner& hero = *heroes.find(due);
        hero.level = 1070;
        heroes.tell(hero, AttributeName::up_level, 1);
        heroes.tell(hero, AttributeName::level, hero.level);
        heroes.stock.give(6049, 2);  // five each of what the player chooses
    });
    ASSERT_TRUE(client.until([this] { return owned(6049) == 2; }));
    ui().OpenWindowByParam<PartnerUpWindow>(hero(due));
    Node* ok = shown<PartnerUpWindow>().trUpBtn;
    ASSERT_TRUE(tap(ok));
    ASSERT_TRUE(tap(shown<AutoUseItemWindow>().object().find("trOffset/ok")));
    ASSERT_TRUE(client.until([this] { return owned(3008) == 10; }));
    EXPECT_EQ(owned(6049), 0);
    EXPECT_EQ(hero(due)->PartnerProgress(), 1) << "the advancement itself is asked for again";
    seconds(0.5);
    ASSERT_TRUE(tap(ok));
    agree();
    ASSERT_TRUE(client.until([this] { return hero(due)->PartnerProgress() == 2; }));
}

TEST_F(Heroes, GainsAStar) {
    OpenHero(hero(young));
    PartnerWindow& window = shown<PartnerWindow>();
    EXPECT_EQ(window.overview->mLabStarUp->text(), "200/80");
    window.overview->OnClickStarUp();
    PartnerStarUpWindow& result = shown<PartnerStarUpWindow>();
    EXPECT_EQ(hero(young)->Star(), 4);
    EXPECT_EQ(window.overview->mLabStarUp->text(), "120/160");
    EXPECT_EQ(result.mLabLastStar->text() + result.mLabNowStar->text(), "34");
    Node* close = result.object().find("window/close");
    EXPECT_TRUE(tap(close));
    EXPECT_TRUE(result.HasOpen()) << "there is a moment to look at it";
    seconds(1.5);
    EXPECT_TRUE(tap(close));
    EXPECT_FALSE(result.HasOpen());

    window.overview->OnClickStarUp();
    EXPECT_EQ(said(), "You need more contracts of this hero.");
}

TEST_F(Heroes, Awakens) {
    OpenHero(hero(grown));
    PartnerWindow& window = shown<PartnerWindow>();
    ASSERT_TRUE(tap(engine::ui::nodeOf(window.mListSimpleBtnUI.at(4))));
    seconds(0.5);
    auto* page = window.object().getInChildren<PartnerAwakePage>();
    ASSERT_TRUE(page);
    std::vector<PartnerAwakeUI*> slots;
    page->object().collect(slots);
    ASSERT_EQ(slots.size(), 12u);
    const auto choose = [&](std::size_t slot) {
        EXPECT_TRUE(tap(engine::ui::nodeOf(slots[slot])));
        seconds(0.4);
    };

    choose(4);
    ASSERT_TRUE(tap(page->trAwakeBtn));
    EXPECT_EQ(said(), "You can't awaken this one. Start with the one above it.");
    choose(1);
    EXPECT_EQ(page->labContent->text(), "Attack +25");
    const int attack = hero(grown)->GetProperty(PropertyType::PhysicalAttack);
    ASSERT_TRUE(tap(page->trAwakeBtn));
    ASSERT_TRUE(client.until([&] { return hero(grown)->IsAwaken(1); }));
    EXPECT_GT(hero(grown)->GetProperty(PropertyType::PhysicalAttack), attack);
    EXPECT_FALSE(slots[1]->sprIcon->grey());
    EXPECT_EQ(owned(3011), 15);
    EXPECT_FALSE(page->sprSelect->object().active());
    seconds(0.4);

    // There are items, but too few of them.
    choose(4);
    ASSERT_TRUE(tap(page->trAwakeBtn));
    EXPECT_EQ(said(), "You need more materials.");
    choose(4);
    EXPECT_LT(page->trLeft->localPosition().x, -500) << "a second tap folds it away";

    window.OnClickClose();
    OpenHero(hero(young));
    seconds(0.5);
    EXPECT_GT(page->object().localPosition().y, 1000) << "the window begins with the abilities";
}

TEST_F(Heroes, RaisesABond) {
    OpenHero(hero(young));
    PartnerWindow& window = shown<PartnerWindow>();
    ASSERT_TRUE(tap(engine::ui::nodeOf(window.mListSimpleBtnUI.at(2))));
    seconds(0.2);
    auto* cell = window.mScrollFates->object().getInChildren<TownPartnerFateUI>();
    ASSERT_TRUE(cell);
    EXPECT_EQ(cell->mLabNowProperty->text(), "0");
    EXPECT_TRUE(cell->mLabNextProperty->object().active()) << "what raising it gives";
    EXPECT_EQ(cell->mLabLevelUpCost->text(), "20/4");
    const int hp = hero(young)->MaxHp();
    ASSERT_TRUE(tap(engine::ui::nodeOf(cell)));  // to read it costs nothing
    client.frames(2);
    EXPECT_EQ(owned(3016), 20);
    ASSERT_TRUE(tap(cell->mTrLevelUp->find("raise")));
    ASSERT_TRUE(client.until([&] { return team.GetPartnerFate(1)->PropertyLevel == 1; }));
    client.frames(2);
    EXPECT_EQ(owned(3016), 16);
    EXPECT_EQ(cell->mLabLevel->text(), "1");
    EXPECT_NE(cell->mLabNowProperty->text(), "0");
    EXPECT_GT(hero(young)->MaxHp(), hp);

    shown<FateLevelUpWindow>().Close();
    seconds(0.2);

    // From here on a harder mercenary run has to be won.
    team.SetTeamAttribute(AttributeName::mercenary_level, 3);
    ASSERT_TRUE(tap(cell->mTrLevelUp->find("raise")));
    EXPECT_TRUE(shown<ConfirmWindow>().mLabInfo->text().find("Hard") != std::string::npos);
}

TEST_F(Heroes, SeesWhatABondNeeds) {
    const FatePtr bond = team.GetPartnerFate(1);
    auto* cell = engine::ui::openView("PartnerFateUI", engine::ui::root())->get<PartnerFateUI>();
    cell->funcPartner = [this] { return hero(due); };
    cell->SetData(0, bond);
    EXPECT_TRUE(cell->mTrLock->active());
    EXPECT_EQ(cell->mListHeadUI.at(0)->mSprIcon->spriteName(), hero(due)->Icon()) << "whose bonds are listed";
    cell->OnClickFate();
    PartnerFateWindow& window = shown<PartnerFateWindow>();
    EXPECT_EQ(window.mListHeadUI.at(0)->mSprIcon->spriteName(), hero(young)->Icon());
    EXPECT_NE(window.mLabDes->text().find("Normal"), std::string::npos) << "the run that activates it";
    EXPECT_EQ(window.mLabNowProperty->text() + window.mLabNextProperty->text(), "0120");
    team.SetLevel(2);
    ASSERT_TRUE(tap(window.object().find("window/challenge")));
    EXPECT_TRUE(said().starts_with("Reach level"));

    bond->PropertyLevel = 6;
    cell->OnClickFate();
    EXPECT_EQ(said(), "This is already at the highest level.");
}

TEST_F(Heroes, AMercenaryRunGoesOnAfterItsPopUps) {
    std::string story;
    stage.type = StageType::MercenaryStage;
    const auto next = GameNotice::actionFinishNoticeTip.add([&] { story += "queue "; });
    const PartnerPtr mercenary = PartnerInfo::NewPartnerInfo(0, 1001, PartnerPlace::mercenary);
    mercenary->SetStar(2);
    mercenary->SetLevel(5);
    GameNotice::ShowPopShowWnd(
        PopShowType::MercenaryLevelUp,
        PartnerLevelUpWindow::Param{mercenary, PartnerPlace::mercenary, [&] { story += "run"; }});
    PartnerLevelUpWindow& window = shown<PartnerLevelUpWindow>();
    EXPECT_EQ(window.mLastProperty.at(0)->text() + window.mNowProperty.at(0)->text(), "45");
    for (std::size_t i = 1; i < 5; ++i)
        EXPECT_GT(std::stoi(window.mNowProperty[i]->text()), std::stoi(window.mLastProperty.at(i)->text())) << i;
    seconds(0.1);
    window.OnClickClose();
    EXPECT_EQ(story, "queue run");
}

TEST_F(Heroes, LiveInTheirWindows) {
    const auto sets = [] {
        std::vector<float> places;
        for (const engine::Camera* camera : engine::Camera::all())
            if (camera->target) places.push_back(camera->object().parent()->position().x);
        return places;
    };
    OpenHero(hero(young));
    client.frames(2);
    ui().OpenWindowByParam<PartnerAddExpWindow>(hero(young));
    PartnerAddExpWindow& window = shown<PartnerAddExpWindow>();
    ASSERT_EQ(sets().size(), 2u);
    EXPECT_EQ(std::abs(sets()[0] - sets()[1]), 50) << "none sees the other's hero";

    const engine::Object* figure = &window.mPreviewCtrl->thePreview()->actor()->object();
    const float before = figure->localEuler().y;
    window.mPreviewCtrl->OnDrag({30, 5});
    EXPECT_NEAR(std::remainder(figure->localEuler().y - before, 360), -30, 0.1);
    window.Close();
    EXPECT_EQ(sets().size(), 1u);
    open<PartnerWindow>()->OnClickClose();
    EXPECT_TRUE(sets().empty());
}

TEST_F(Heroes, StatsFloatUpOneByOne) {
    client.frames(3);  // the first ones of the heroes that have just come
    GameNotice::ClearAttrbuteNotice();
    for (int i = 0; i < 30; ++i) GameNotice::ShowAttributeNotice("line" + std::to_string(i), "");
    AttributeChangeWindow& window = *open<AttributeChangeWindow>();
    const auto lines = [&window] {
        std::vector<AttributeChangeUI*> all;
        window.object().collect(all);
        return all;
    };
    engine::Subscription held = GameNotice::HoldToasts();
    seconds(1);
    EXPECT_TRUE(lines().empty());
    held.end();
    seconds(0.45);
    ASSERT_EQ(lines().size(), 1u);
    EXPECT_EQ(lines()[0]->infoLab->text(), "line5") << "25 wait at most";
    seconds(10.2);
    EXPECT_LE(lines().size(), 6u) << "they are used again";
    EXPECT_TRUE(GameNotice::attributeNoticeQueue.empty());
    OpenHero(hero(young));
    EXPECT_GT(window.depth(), shown<PartnerWindow>().maxDepth()) << "in front of the hero";
}

}  // namespace
}  // namespace game
