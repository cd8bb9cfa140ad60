/*
 * Checks the player's hand: which cards may be played, how a press becomes a drag and a drag a
 * request, and how cards move, change colour and leave. Where a card is dragged, the tests look at
 * the requests that were sent, so a refused card shows as no request. Some tests ask SkillUseRules
 * directly, without any touch. Where the sample has no fitting card, a skill row is rewritten
 * before the deal.
 */
#include "battle/effects/effects.h"
#include "battle/play/screen/hand/skill_use_rules.h"
#include "engine/ui/input.h"
#include "tests/battle/engine/board.h"
#include "tests/battle/play/screen/battle_screen.h"
#include "ui/change_colors.h"

namespace game {
namespace {

using Korvane::BuffType;
using Korvane::KorSkillFlag;
using Korvane::SkillType;

struct BattleHand : BattleScreen {
    std::vector<NFMsg::KorUseSkillReq> plays() { return sent<NFMsg::KorUseSkillReq>(); }
    // Passes the change through the controller and hands the cards it returns to the screen. The
    // extra cost is set, not added: change(1, 0) after change(1, 0, 9) takes it away again.
    void change(std::int64_t id, int flags, int mpEx = 0, std::function<void()> callback = {}) {
        screen->RefreshSkillState(
            BattleSkillCtr::GetInst().ChangeSkillState({{.id = id, .cardtype = flags, .mpex = mpEx}}),
            std::move(callback));
    }
    // Counts the card widgets below the hand, including one that is no longer held but still
    // burns.
    std::size_t cardsOnScreen() {
        std::vector<BattleSkillCard*> all;
        hand().object().collect(all);
        return all.size();
    }
};

TEST_F(BattleHand, RefusesACardForTheFirstReasonThatHolds) {
    using Error = SkillUseError;
    // The order in which buffs are held does not decide the answer: in the second case XuanYun
    // comes before ChenMo, yet InChenMo is expected. What stops one type may leave another alone:
    // PingFan on the enemy refuses Attack but not AddBuff.
    const struct {
        SkillType type;
        std::vector<BuffType> onUser, onEnemy;
        Error error;
        const char* limits = "";
    } cases[] = {
        {SkillType::Attack, {}, {}, Error::None},
        {SkillType::Attack, {BuffType::XuanYun, BuffType::ChenMo}, {}, Error::InChenMo},
        {SkillType::Attack, {BuffType::MoTong}, {}, Error::InShiFa},
        {SkillType::Attack, {BuffType::WangQu}, {}, Error::InWangQu},
        {SkillType::Attack, {BuffType::MaBi}, {}, Error::None},
        {SkillType::Attack, {}, {BuffType::PingFan}, Error::InFouDing},
        {SkillType::AddBuff, {}, {BuffType::PingFan}, Error::None},
        {SkillType::JingHua, {BuffType::XuanYun}, {}, Error::None},
        {SkillType::JingHua, {BuffType::ChenMo, BuffType::MaBi}, {}, Error::InMaBi, "ChenMo,MaBi"},
        {SkillType::ChongFeng, {BuffType::ChanRao}, {}, Error::InChanRao},
        {SkillType::ChongFeng, {BuffType::BuDong}, {}, Error::SelectError},
        {SkillType::SetMapOil, {}, {}, Error::GridError},
        {SkillType::Prison, {}, {}, Error::None},
        {SkillType::Illusion, {}, {}, Error::None},
    };
    open();
    field().CreateMapField(22, int(BattleFieldGridInfo::Terrain::fire), 0, 0, 0);
    for (const auto& one : cases) {
        // The numbers run on over both holders, because each buff of a case needs a table row of
        // its own.
        int id = 0;
        for (const auto& [holder, buffs] : {std::pair(warrior, one.onUser), {nearest, one.onEnemy}}) {
            // Clears what the last case left, also for a holder whose list is empty this time.
            actor(holder).UpdataBuff({});
            for (const BuffType buff : buffs) actor(holder).OnChangeBuff(buffOf(buff, ++id));
        }
        const SkillData skill{
            .skillType = int(one.type), .targetType = 1, .needCareer = 1, .actionID = 7, .useLimit = one.limits};
        EXPECT_EQ(SkillUseRules::CanUseSkill(skill, &actor(warrior)), one.error) << "case " << &one - cases;
    }

    const SkillData& swing = *row<SkillData>(heavySwing);
    EXPECT_EQ(SkillUseRules::CanUseSkill(swing, &actor(archer)), Error::SelectError) << "another career";
    EXPECT_EQ(SkillUseRules::CanUseSkill(swing, nullptr), Error::SelectError);
    EXPECT_EQ(SkillUseRules::CanUseSkill(*row<SkillData>(brightIdea), nullptr), Error::None);
    constexpr int mending = 105;  // heals one of the own side
    actor(archer).OnChangeBuff(buffOf(BuffType::DaiDing));
    EXPECT_EQ(SkillUseRules::CanUseSkill(*row<SkillData>(mending), &actor(archer)), Error::None) << "he only receives";
    field().MoveActorPos(actor(warrior), 0);
    EXPECT_EQ(SkillUseRules::CanUseSkill(swing, &actor(warrior)), Error::SelectError) << "nobody in reach";
    // Same place and same card, but another answer: being a clone is reported ahead of having
    // nobody in reach.
    actor(warrior).IsClone = true;
    EXPECT_EQ(SkillUseRules::CanUseSkill(swing, &actor(warrior)), Error::InvalidTarget);
}

TEST_F(BattleHand, RefusesACardUnderEveryBuffThatForbidsCards) {
    open();
    // The board is there to ask the engine's own effects whether they forbid cards. The screen has
    // to agree in both directions, so a harmless buff that blocks a card fails the test too.
    Korvane::Board board({"a......B"}, Korvane::allEffects());
    board.start();
    const SkillData skill{.skillType = int(SkillType::AddBuff), .targetType = 1, .needCareer = 1};
    for (int i = 0; i < Korvane::buffTypeCount; ++i) {
        const BuffType type{i};
        const Korvane::KorBuffData data{.configID = 1, .buffType = type};
        Korvane::KorBuffImpact* const buff = Korvane::allEffects().GetBuffImp(board['a'], nullptr, data, nullptr);
        if (!buff || type == BuffType::IsClone) continue;  // a clone is judged by its master
        const bool isSpirit = type == BuffType::WangQu || type == BuffType::SiGe;
        actor(warrior).UpdataBuff({});
        actor(warrior).OnChangeBuff(buffOf(type));
        EXPECT_EQ(SkillUseRules::CanUseSkill(skill, &actor(warrior)) != SkillUseError::None,
                  isSpirit || buff->ProhibitUseSkill())
            << "buff type " << i;
    }
}

TEST_F(BattleHand, ACardIsDraggedOutBeyondThirtyPixelsAndPutBackAtTen) {
    deal({heavySwing});
    const Vec2 start = *sample::Target(card(1)).pixel();
    press(start);
    EXPECT_TRUE(hand().centerCard->working());
    // The steps depend on each other: 30 isn't far enough to leave the hand and 31 is, but once
    // out, the card stays out at 10.5 and goes back only at 10. The gap between the two limits
    // keeps a finger that trembles near one of them from flipping the card to and fro.
    for (const auto& [up, out] : {std::pair(30.0f, false), {31, true}, {10.5f, true}, {10, false}}) {
        moveTo(start + Vec2(0, up));
        EXPECT_EQ(BattleSkillCtr::GetInst().IsSelecting(), out) << up;
        EXPECT_EQ(hand().arrow->working(), out) << up;
        EXPECT_EQ(hand().centerCard->working(), !out) << up;
    }
    release();
    EXPECT_FALSE(hand().centerCard->working());

    press(start);  // a call comes in while the card is aimed
    moveTo(bodyOf(warrior));
    ui::cancelTouches();
    release();
    EXPECT_FALSE(BattleSkillCtr::GetInst().IsSelecting() || hand().arrow->working());
    EXPECT_TRUE(plays().empty());
}

TEST_F(BattleHand, SendsWhatMayBePlayedAndExplainsTheRest) {
    deal({heavySwing, twinArrows, ember, powderTrap});
    drag(card(1), bodyOf(archer));  // a warrior's card
    change(2, int(KorSkillFlag::suoding));
    drag(card(2), bodyOf(archer));
    actor(mage).OnChangeBuff(buffOf(BuffType::ChenMo));
    drag(card(3), bodyOf(mage));
    EXPECT_TRUE(sees("silenced"));
    // The trap is refused on cell 30 while this list holds it; the same card goes through on 31
    // further down.
    field().logicPosTab = {30};
    drag(card(4), field().GetFieldPos(30)->position());
    // Heavy swing costs 2, so with 9 more it needs 11, and only 10 were dealt.
    change(1, 0, 9);
    drag(card(1), bodyOf(warrior));
    EXPECT_TRUE(seesNotice(1));
    EXPECT_TRUE(plays().empty());

    change(1, 0);
    drag(card(1), bodyOf(warrior));
    drag(card(4), field().GetFieldPos(31)->position());
    ASSERT_EQ(plays().size(), 2u);
    EXPECT_EQ(std::tuple(plays()[0].skillid, plays()[0].targeter), std::tuple(1, warrior));
    EXPECT_EQ(std::tuple(plays()[1].skillid, plays()[1].targeter, plays()[1].pos), std::tuple(4, 0, 31));
}

TEST_F(BattleHand, AForgingCardNeedsAnotherToWorkOn) {
    constexpr int forge = brightIdea, king = 122;
    changed<SkillData>(forge).skillType = int(SkillType::ZhuJian);
    changed<SkillData>(forge).needCareer = 1;
    changed<SkillData>(king).skillType = int(SkillType::KingPower);
    deal({forge});
    // Alone in the hand the card is played. With others beside it, one of them has to be fit to
    // work on: a second forging card, a KingPower card and an archer's card don't count, a
    // warrior's card does, as forge was given career 1 above.
    const std::pair<std::vector<int>, bool> cases[] = {{{}, true},
                                                       {{forge}, false},
                                                       {{forge, king}, false},
                                                       {{forge, twinArrows}, false},
                                                       {{forge, heavySwing}, true}};
    for (const auto& [others, played] : cases) {
        BattleSkills held = hand().HeldCards();
        for (const int other : others) held.emplace_back(NFMsg::MsgKorSkill{std::ssize(held) + 1, other});
        const std::size_t before = plays().size();
        SkillUseRules::UseSelect(held[0], held);
        EXPECT_EQ(plays().size() - before, played) << testing::PrintToString(others);
    }
}

TEST_F(BattleHand, ATransformingCardIsPlayedByItsOwnerOnAnEnemy) {
    constexpr int anyEnemyAction = 66;
    SkillData& skill = changed<SkillData>(ember);
    skill.skillType = int(SkillType::Transform);
    skill.targetType = int(Korvane::SkillTargetType::OtherSide);
    skill.actionID = anyEnemyAction;
    deal({ember});
    drag(card(1), bodyOf(archer));
    actor(12).IsBoss = true;
    drag(card(1), bodyOf(12));
    EXPECT_TRUE(seesNotice(3264));
    // The card is dropped on an enemy, but the mage is the one who plays it, so his own stun
    // refuses it.
    actor(mage).OnChangeBuff(buffOf(BuffType::XuanYun));
    drag(card(1), bodyOf(14));
    EXPECT_TRUE(sees("stunned"));
    EXPECT_TRUE(plays().empty());

    actor(mage).UpdataBuff({});
    actor(14).OnChangeBuff(buffOf(BuffType::XuanYun));  // on the target it is no hindrance
    drag(card(1), bodyOf(14));
    ASSERT_EQ(plays().size(), 1u);
    EXPECT_EQ(plays()[0].targeter, 14);
}

TEST_F(BattleHand, TheSecondSideSendsTheCellAsTheEngineNumbersIt) {
    // Has to come before deal(), which opens the screen and sends the record.
    std::swap(combat.teams[0], combat.teams[1]);
    deal({powderTrap});
    drag(card(1), field().GetFieldPos(1)->position());
    ASSERT_EQ(plays().size(), 1u);
    // Cell 1 is row 1 of column 0. For the second side the columns count from the other end, 7 - 0
    // = 7, and the row stays: 1 + 5 * 7 = 36.
    EXPECT_EQ(plays()[0].pos, 36);
}

TEST_F(BattleHand, TheCostThatIsShownIsTheOneThatCounts) {
    deal({heavySwing}, 2);
    EXPECT_EQ(card(1).mpLab->text(), "2");
    field().RefreshMp(1);
    EXPECT_EQ(card(1).mpLab->color(), lossColor);
    // The cost of 2 less 1 gives 1, which the single point left can pay, so the card turns from
    // the loss colour to green and can be played.
    field().OnChangeBuff(buffOf(BuffType::AddSkillCost, 1, -1));
    EXPECT_EQ(card(1).mpLab->text(), "1");
    EXPECT_EQ(card(1).mpLab->color(), engine::rgb(0x0ACC32));
    drag(card(1), bodyOf(warrior));
    EXPECT_EQ(plays().size(), 1u);

    EXPECT_TRUE(screen->CheckCanUseSkill(1));
    EXPECT_TRUE(sent<NFMsg::KorSkillFinishReq>().empty());
    // Asking has an effect: when the answer is no, the request to finish the turn goes out. The
    // check that none was sent therefore stands before this line.
    EXPECT_FALSE(screen->CheckCanUseSkill(0));
    EXPECT_EQ(sent<NFMsg::KorSkillFinishReq>().size(), 1u);
}

TEST_F(BattleHand, TellsExactlyOnceThatItsCardsHaveSettled) {
    deal({heavySwing, twinArrows, ember, powderTrap});
    int told = 0;
    const auto tell = [&told] { ++told; };
    screen->RefreshSkillState(hand().HeldCards(), tell);
    EXPECT_EQ(told, 1) << "nothing moves";

    change(1, int(KorSkillFlag::xiaohui) | int(KorSkillFlag::backin), 0, tell);
    frames(3);
    // The cards are still on their way from the change above, so its callback waits for these new
    // flights as well and comes once, not twice.
    hand().UseCard(2);  // moves them all again
    EXPECT_EQ(told, 1);
    seconds(1);
    EXPECT_EQ(told, 2);
    EXPECT_EQ(cardsOnScreen(), 3u) << "one still burns";
    EXPECT_NEAR(card(3).Angle(), 2.2, 0.01);
    EXPECT_NEAR(card(4).object().localPosition().x, -card(3).object().localPosition().x, 0.01);

    change(3, int(KorSkillFlag::backin), 0, tell);
    // Clearing the hand in mid-flight still owes the caller his callback, and gives it at once.
    hand().Clear();
    EXPECT_EQ(told, 3);
    EXPECT_EQ(cardsOnScreen(), 0u);

    // The widgets serve again, and nothing of their old flights goes on.
    hand().RefreshSkill(BattleSkillCtr::GetInst().Init({{5, ember}, {6, ember}, {7, ember}, {8, ember}}));
    seconds(3);
    EXPECT_EQ(told, 3);
    EXPECT_EQ(cardsOnScreen(), 4u);
    for (const BattleSkillCard* one : hand().Cards()) {
        EXPECT_EQ(one->mUIPanel->alpha(), 1);
        EXPECT_EQ(one->object().localScale(), Vec3(1));
    }
}

TEST_F(BattleHand, KeepsEachNameClearOfTheNextCard) {
    deal(std::vector<int>(10, twinArrows));
    const auto& cards = hand().Cards();
    ASSERT_EQ(cards.size(), 10u);
    for (std::size_t i = 0; i + 1 < cards.size(); ++i) {
        const engine::ui::Label& name = *cards[i]->nameLabel;
        const float end = name.object().localPosition().x + float(name.width()) / 2;
        // Both sides are measured from the middle of card i. With homes 100 apart and frames 120
        // wide, the next card's edge would lie at 100 - 60 = 40, and the name has to end there or
        // earlier.
        EXPECT_LE(end, cards[i + 1]->home.x - cards[i]->home.x - float(cards[i]->frame->width()) / 2) << i;
    }
}

TEST_F(BattleHand, DropsCardsThatNobodyCanPlayAndEndsADragWithTheTurn) {
    constexpr int ofAPriest = 106;
    deal({heavySwing, ofAPriest});
    EXPECT_EQ(hand().Cards().size(), 1u);
    EXPECT_FALSE(BattleSkillCtr::GetInst().GetSkillInst(2));

    press(card(1));
    moveTo(bodyOf(warrior));
    // The other side's turn begins while the card is aimed: the aim ends, the card fades to half,
    // and neither this release nor a fresh drag sends anything.
    receive(NFMsg::KorTurnRoundAck{.combatID = combatId, .teamid = -1, .round = 1});
    EXPECT_FALSE(BattleSkillCtr::GetInst().IsSelecting());
    EXPECT_EQ(card(1).mUIPanel->alpha(), 0.5f);
    release();
    drag(card(1), bodyOf(warrior));
    EXPECT_TRUE(plays().empty());
}

}  // namespace
}  // namespace game
