// The profile: which names pass, what is sent when, and what is shown of other players.
#include "doors/profile.h"

#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "social/profile/names/name_rules.h"
#include "social/profile/names/name_windows.h"
#include "social/profile/others/player_partner_window.h"
#include "social/profile/others/player_tip_window.h"
#include "social/profile/partner_head_window.h"
#include "support/game.h"

namespace game {
namespace {

struct ProfileTest : Game {
    TeamManager& team() { return *TeamManager::Instance; }
    PartnerHeadWindow& openProfile() {
        Door::OpenProfile();
        frames(5);
        return window<PartnerHeadWindow>();
    }
};

TEST_F(ProfileTest, ChecksNames) {
    using enum NameFault;
    const struct {
        const char* typed;
        NameFault asPlayer, asShortName;
    } cases[] = {{"", empty, empty},
                 {"\t\u3000 ", empty, empty},
                 {"a", badLength, none},
                 {"abc123", none, none},
                 {"一二三四五六七八九", none, tooLong},
                 {"一二三四五六七八九十", badLength, tooLong},
                 {"😀😀😀😀😀", badLength, tooLong},
                 {"a b", badLetter, badLetter},
                 {"ab ", badLetter, none},
                 {"a\tb", badLetter, badLetter},
                 {"a-b", none, badLetter},
                 {"ＡＢ", none, badLetter},
                 {"Al;9", badLetter, badLetter},  // news of him would end with another message
                 {"Sam,Jr", badLetter, badLetter},
                 {"admin1", forbiddenWord, forbiddenWord}};
    for (const auto& one : cases) {
        EXPECT_EQ(CheckPlayerName(one.typed).fault, one.asPlayer) << one.typed;
        EXPECT_EQ(CheckShortName(one.typed).fault, one.asShortName) << one.typed;
    }
    EXPECT_EQ(CheckPlayerName("\tab").name, "ab");
}

TEST_F(ProfileTest, RenamesOnlyWhoCanPayUnlessItIsFree) {
    team().SetMoney(99);
    UIManager::Instance()->OpenWindow<PlayerNameWindow>();
    frames(5);
    window<PlayerNameWindow>().mInput->setText("Wren");
    window<PlayerNameWindow>().OnClickOK();
    frames(5);
    EXPECT_TRUE(sent<NFMsg::ChangePartnerNameReq>().empty());
    UIManager::Instance()->CloseAllWnd("MainWindow");

    int named = 0;
    UIManager::Instance()->OpenWindowByParam<PlayerNameWindow>([&] { ++named; });
    tap("PlayerNameWindow/dice");
    EXPECT_THAT(window<PlayerNameWindow>().mInput->text(), testing::HasSubstr("·"));
    EXPECT_FALSE(canTap("PlayerNameWindow/cancel"));
    window<PlayerNameWindow>().mInput->setText("Wren");
    tap("PlayerNameWindow/ok");
    UNTIL(named == 1);
    EXPECT_EQ(sent<NFMsg::ChangePartnerNameReq>().size(), 1u);
    EXPECT_TRUE(opened<PlayerNameWindow>());
}

TEST_F(ProfileTest, PaysForOneNameThoughHeCorrectsItBeforeTheAnswer) {
    const int money = team().Money();
    UIManager::Instance()->OpenWindow<PlayerNameWindow>();
    seconds(0.5);
    server().lateness = 1.5;
    for (const char* name : {"Wran", "Wren"}) {
        window<PlayerNameWindow>().mInput->setText(name);
        tap("PlayerNameWindow/ok");
        seconds(0.5);
    }
    seconds(4);
    EXPECT_EQ(money - team().Money(), GameParamData::Instance.changeNameCost);
    EXPECT_FALSE(opened<PlayerNameWindow>());
}

TEST_F(ProfileTest, SendsTheAvatarOnlyIfItDiffers) {
    allowError("777");
    const struct {
        int stored;
        std::size_t requests;
    } cases[] = {{200001, 0}, {100777, 0}, {2, 1}};
    for (const auto& one : cases) {
        team().SetHead(one.stored);
        openProfile();
        tap("PartnerHeadWindow/close");
        frames(3);
        EXPECT_EQ(sent<NFMsg::ChangePartnerHeadIconReq>().size(), one.requests) << one.stored;
    }
    EXPECT_EQ(team().Head(), 100002);
}

TEST_F(ProfileTest, LockedLooksCannotBePicked) {
    PartnerHeadWindow& profile = openProfile();
    tap("PartnerHeadWindow/PartnerHeadIcon");
    tap("PartnerHeadIconPage/locked");
    tap("HeadIconUI#0");
    UNTIL(seesNotice(12));
    tap("PartnerHeadWindow/PartnerHeadFrame");
    tap("PartnerHeadFramePage/locked");
    tap("HeadIconFrameUI#1");
    EXPECT_TRUE(sees("Peak Season 2 Frame"));
    tap("PartnerHeadFramePage/obtain");
    UNTIL(seesNotice(3265));
    tap("PartnerHeadWindow/PartnerSkill");
    tap("PartnerSkillPage/locked");
    tap("SkillFrameUI#0/card");
    profile.OnClickCloseWindow();
    frames(3);
    EXPECT_TRUE(sent<NFMsg::ChangePartnerHeadIconReq>().empty());
    EXPECT_TRUE(sent<NFMsg::ChangeCombatCardReq>().empty());
}

TEST_F(ProfileTest, TheKingdomTabNeedsAKingdomAndAsksInTurns) {
    PartnerHeadWindow& profile = openProfile();
    tap("PartnerHeadWindow/PartnerHeadCountry");
    UNTIL(seesNotice(42));
    EXPECT_TRUE(profile.Shows(PartnerHeadPageType::PartnerHeadMsg));

    receive(NFMsg::PartnerHeadRankAck{.kingdomid = 5, .kingdomname = "Vale"});
    tap("PartnerHeadWindow/PartnerHeadCountry");
    UNTIL(sees("Post: None"));
    EXPECT_EQ(sent<NFMsg::PartnerHeadKingdomRankReq>().size(), 2u);
    tap("PartnerHeadWindow/PartnerHeadCountry");
    UNTIL(sent<NFMsg::PartnerHeadRankReq>().size() == 2);
    EXPECT_TRUE(profile.Shows(PartnerHeadPageType::PartnerHeadCountry));
}

TEST_F(ProfileTest, AnotherLanguageLeadsBackToTheLogin) {
    openProfile();
    tap("PartnerHeadWindow/setting");
    tap("settings/language/change");
    tap("languages/switch");
    EXPECT_TRUE(opened<PartnerHeadWindow>());
    tap("languages/1");
    tap("languages/switch");
    UNTIL(GetCurStageType() != StageType::TownStage);
    EXPECT_EQ(LanguageType(GameSetting::LanguagePackage), LanguageType::Chinese);
}

TEST_F(ProfileTest, TheTipOffersWhatFitsAndASecondTapPutsItAway) {
    WorldChatPartnerInfo other;
    other.id = 4710001;
    other.name = "[ff0000]X";
    other.level = 1;
    Door::OpenPlayerTip(other, true);
    seconds(0.5);
    PlayerTipWindow& tip = window<PlayerTipWindow>();
    EXPECT_NE(tip.mLabName->text(), other.name);
    EXPECT_TRUE(canTap("PlayerTipWindow/mentor") && canTap("PlayerTipWindow/friend"));
    EXPECT_FALSE(canTap("PlayerTipWindow/kingdom") || canTap("PlayerTipWindow/team"));
    EXPECT_EQ(tip.mSprBk1->height(), 258 + 52);

    other.id = team().id;
    Door::OpenPlayerTip(other, true);
    EXPECT_EQ(tip.mSprBk1->height(), 258 - 52);
    Door::OpenPlayerTip(other, true);
    UNTIL(!opened<PlayerTipWindow>());
}

TEST_F(ProfileTest, AnotherPlayersHeroShowsEachRuneOnItsOwnPieceAndBothForms) {
    NFMsg::QueryPlayerPartnerAck hero{.config = 1011, .star = 3, .level = 2045, .rank = 201};
    hero.equip = {{.id = 1, .pos = 1, .configID = 4015}, {.id = 2, .pos = 3, .configID = 4035}};
    hero.rune = {{.id = 1, .config = 5001, .type = 3, .quality = 6}};
    for (const int ability : {31, 32, 33, 34}) hero.ability.push_back({.configID = ability, .level = ability - 30});
    Door::OpenPlayerPartner(hero);
    frames(3);
    EXPECT_FALSE(opened<PlayerPartnerWindow>());

    hero.id = 9;
    Door::OpenPlayerPartner(hero);
    frames(3);
    PlayerPartnerWindow& view = window<PlayerPartnerWindow>();
    EXPECT_EQ(view.labLv->text(), "45");
    EXPECT_EQ(view.labTitle->text(), "Notable hero no. 1");
    EXPECT_NE(view.equipUIs[0]->mLook->sprRare->spriteName(), "zbk-6");
    EXPECT_EQ(view.equipUIs[2]->mLook->sprRare->spriteName(), "zbk-6");
    EXPECT_EQ(view.passiveUIs[0]->labLv->text(), "1");
    tap("PlayerPartnerWindow/form");
    EXPECT_EQ(view.passiveUIs[0]->labLv->text(), "3");
}

}  // namespace
}  // namespace game
