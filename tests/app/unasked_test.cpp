// Unasked.NAME plays the walk NAME, and at one of its stations the server says something that nobody has asked for. The
// player answers what opens, and the story goes on to its end. If he follows where that leads, or the story has lost
// what it is about, he finds the way home. A third of the walks in the normal run. With a seed all do, and hear others:
//     UNASKED_SEED=1 build/dev/tests/game_tests --gtest_filter='Unasked.*'
// UNASKED_AT=3 names the station, or all of them, UNASKED=duel what is said, and UNASKED_ANSWER=yes or no his answer.
#include <ranges>
#include <regex>

#include "engine/ui/touch.h"
#include "player/city_event.h"
#include "sample/server/city/dragons.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/kingdom/map.h"
#include "sample/server/mercenary_lobby/pair.h"
#include "sample/server/rivals.h"
#include "sample/server/tasks/tasks.h"
#include "sample/walks/support/interlude.h"
#include "schema/arena.wire.h"
#include "schema/chat.wire.h"
#include "schema/friends.wire.h"
#include "schema/gear.wire.h"
#include "schema/kingdom_war.wire.h"
#include "schema/legend.wire.h"
#include "schema/mail.wire.h"
#include "schema/mentor.wire.h"
#include "schema/peak.wire.h"
#include "schema/player.wire.h"
#include "schema/seasonal.wire.h"
#include "schema/shops.wire.h"
#include "schema/stronghold.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tasks.wire.h"
#include "schema/team_dungeon.wire.h"
#include "support/game.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

using namespace NFMsg;
using sample::rival;
using sample::Session;
using sample::Stock;

const MishapTests unasked{"Unasked", std::getenv("UNASKED_SEED"), 41, 0};

struct Word {
    const char* name;
    std::function<void(Session&)> say;
    std::set<std::string_view> opens{};  // now or later
    const char* ends = "";               // the walks that are about what is gone then
};

template <class... Acks> auto tells(const Acks&... acks) {
    return [=](Session& s) { (s.send(acks), ...); };
}
template <class Ack, class Later> auto tellsAndTakesBack(const Ack& ack, const Later& later) {
    return [=](Session& s) {
        s.send(ack);
        s.later(1, [later](Session& s) { s.send(later); });
    };
}
auto gives(AttributeName name, int amount) {
    return [=](Session& s) { Stock(s).add(name, amount); };
}

MsgFriend asFriend(int number) {
    const sample::Rival& one = rival(number);
    return {.id = one.id, .time = 1, .headID = one.head, .name = one.name, .level = one.level, .area = 1};
}

void chat(Session& s) {
    for (int type = 0; type < 8; ++type)
        s.send(WorldChatLoadMsgAck{.id = rival(2).id,
                                   .name = rival(2).name,
                                   .icon = rival(2).head,
                                   .level = 40,
                                   .msg = "Hello!",
                                   .type = type,
                                   .area = 1});
}
void pairGone(Session& s) {
    auto& pair = s.player->of<sample::PairRecord>();
    s.cancel(pair.waitingWork);
    if (pair.told.id) s.send(PmDeleteAck{std::exchange(pair, {}).told.id});
}
void partnerGivesUp(Session& s) {
    if (sample::Pair pair(s); pair.underWay()) pair.setState(pair.told.player.back(), sample::Pair::gaveUp);
}

void expelled(Session& s) {
    if (!sample::isMember(*s.player)) return;
    Stock(s).set(AttributeName::kingdom_post, 0);
    s.send(KingdomIdAck{.id = 0, .name = std::exchange(s.player->of<sample::Kingdom>(), {}).record.name});
}
void accepted(Session& s) {
    if (sample::isMember(*s.player)) return;
    const MsgKingdomJoin& other = sample::otherKingdoms()[1];
    sample::joinAsKnight(*s.player, s.clock(), other);
    sample::tellPost(s);
    s.send(KingdomIdAck{.id = other.id, .name = other.name});
}
void demoted(Session& s) {
    constexpr int knight = 10;
    for (MsgKingdomMember& one : s.player->of<sample::Kingdom>().members) {
        if (one.id != s.player->id) continue;
        one.post = knight;
        Stock(s).set(AttributeName::kingdom_post, knight);
        s.send(KingdomMemberAck{one});
    }
}
void memberGone(Session& s) {
    auto& members = s.player->of<sample::Kingdom>().members;
    const auto other = std::ranges::find_if(members, [&s](const auto& one) { return one.id != s.player->id; });
    if (other == members.end()) return;
    s.send(RemoveKingdomMemberAck{other->id});
    members.erase(other);
}
void kingdomRises(Session& s) {
    if (sample::isMember(*s.player)) sample::addToKingdom(s, AttributeName::level, 1);
}
void riftOpens(Session& s) {
    const MsgKingdomMap rift{11, s.clock().now() + 3600, 1};
    s.player->of<sample::KingdomMaps>().copies = {rift};
    s.send(OpenKingdomMapAck{rift});
}
void riftCloses(Session& s) {
    s.player->of<sample::KingdomMaps>().copies.clear();
    s.send(OpenKingdomMapAck{MsgKingdomMap{11, s.clock().now(), 0}});
}
void monstersGone(Session& s) {
    for (auto& [id, map] : s.player->of<sample::KingdomMaps>().maps)
        for (sample::MapMob& mob : map.mobs)
            if (std::exchange(mob.hp, 0) > 0) s.send(RemoveKingdomMapMobAck{mob.seen.id});
}
void teamsRecalled(Session& s) {
    for (const auto& [id, team] : std::exchange(s.player->of<sample::KingdomMaps>().teams, {})) {
        s.send(RemoveKingdomMapTeamAck{id});
        s.send(RemoveKingdomMapTeamDataAck{id});
    }
}
void towersTaken(Session& s) {
    for (int tower = 1; tower <= 12; ++tower)
        s.send(StrongholdTowerUpdateAck{.config = tower,
                                        .formation_count = 2,
                                        .protect_time = s.clock().now(),
                                        .belong = sample::otherKingdoms()[0].id});
}
void dragonsSlain(Session& s) {
    for (const auto& one : std::exchange(s.player->of<sample::Dragons>().all, {}))
        s.send(RemoveSinGragonAck{one.state.id});
}

void newHero(Session& s) {
    for (const auto& one : sample::rows<PartnerData>() | std::views::reverse)
        if (!sample::Heroes(s).ofKind(one.id)) return sample::Heroes(s).give(one.id);
}
void heroGrows(Session& s) {
    sample::Heroes heroes(s);
    if (!heroes.stock.state.partners.empty()) heroes.gainExp(heroes.stock.state.partners.front(), 500);
}
void moneyTaken(Session& s) { Stock(s).set(AttributeName::money, Stock(s).get(AttributeName::money) / 2); }
void mail(Session& s) {
    s.send(MailNewAck{MsgMail{.id = s.clock().now(),
                              .name = "A gift",
                              .info = "For you",
                              .send = "The team",
                              .createtime = int(s.clock().now()),
                              .rewards = {{.config = 15, .num = 2}}}});
}
void dots(Session& s) {
    for (int dot = 0; dot <= 54; ++dot) s.send(NewMsgQueryAck{dot});
}
void eventsBegin(Session& s) {
    for (const CityEventType type :
         {CityEventType::Peak, CityEventType::VortalWar, CityEventType::FateBattle, CityEventType::FunGame})
        s.send(EventQueryAck{{{.type = int(type), .finishTime = int(s.clock().now() + 9000), .show = 1}}});
}
void seasonsEnd(Session& s) {
    const std::int64_t now = s.clock().now(), start = now - 1000;
    s.send(YuanDanServerAck{start, now});
    s.send(ChristmasServerAck{.state = 0, .start_time = start, .end_time = now});
    s.send(FestivalServerAck{.start_time = start, .event_end_time = now, .end_time = now});
    s.send(CollectWordsServerAck{start, now, now});
}

const std::vector<Word>& words() {
    const std::vector<MsgRewardItem> spoils{{.config = 15, .num = 2}};
    const FriendInviteFightingAck duel{rival(2).id, rival(2).name};
    const PmInvitationAck pair{rival(8).id, sample::Play::player01, rival(8).name, rival(8).head};
    const MsgMentor apprentice{.id = rival(11).id,
                               .time = 1,
                               .icon = rival(11).head,
                               .name = rival(11).name,
                               .level = rival(11).level,
                               .area = 1};
    static const std::vector<Word> all{
        // other players
        {"duel", tells(duel), {"ConfirmFriendWindow"}, "SocialChat"},
        {"duel taken back", tellsAndTakesBack(duel, FriendBattleCancleAck{}), {"ConfirmFriendWindow"}},
        {"exchange", tells(InviteExchangeCardAck{rival(3).id, rival(3).name}), {"ConfirmWindow"}},
        {"application", tells(FriendInviteAck{asFriend(9)})},
        {"friend", tells(FriendAck{asFriend(10)})},
        {"friend gone", tells(FriendDelAck{rival(4).id})},
        {"stamina", tells(LoadReciveVpAck{rival(4).id})},
        {"apprentice", tells(TeacherUpdateAck{apprentice, true})},
        {"apprentice's stamina", tells(LoadMentorReciveVpAck{apprentice.id})},
        {"chat", chat, {}, "BattleScreenMarks"},
        {"pair", tells(pair), {"ConfirmWindow"}},
        {"pair taken back", tellsAndTakesBack(pair, PmInvitationCancelAck{pair.id}), {"ConfirmWindow"}},
        {"pair gone", pairGone, {}, "Pair.*"},
        {"partner gives up", partnerGivesUp, {}, "Pair.*"},
        {"team calls", tells(TeamCopyNotifyAck{}), {"TeamNotifyWindow"}},
        {"team gone", tells(TeamCopyAttrAck{}, TeamCopyKickResultAck{sample::Play::player01}), {}, "TeamDungeon.*"},
        {"team joined", tells(TeamCopyAttrAck{4701, 0}), {}, "TeamDungeon.*"},
        {"team not found", tells(TeamCopyMatchFailedAck{})},
        {"team's level ends", tells(TeamCopyLevelEnd{})},
        // the kingdom
        {"expelled", expelled, {}, "Kingdom.*"},
        {"accepted", accepted, {}, "Kingdom(Founding|Invitation)"},
        {"demoted", demoted, {}, "Kingdom.*"},
        {"member gone", memberGone},
        {"kingdom rises", kingdomRises, {"KingdomLevelUpWindow"}, "KingdomDuties"},
        {"war report",
         tells(KingdomWarReportAck{KingdomWarReport{.name = "Oak", .win_count = 2}, KingdomWarReport{.name = "Elm"}})},
        {"war's road", tells(KingdomWarCombatResultAck{1, 2})},
        {"stronghold starts", tells(StrongholdStartAck{})},
        {"stronghold ends",
         tells(StrongholdFinishAck{.rank = 2, .rewarditem = spoils, .point = 30}),
         {"StrongholdEndWindow"},
         "KingdomStronghold"},
        {"tower", tells(StrongholdTowerUpdateAck{.config = 1, .formation_count = 3, .break_count = 1})},
        {"towers taken", towersTaken, {}, "KingdomStronghold"},
        {"rift opens", riftOpens, {}, "KingdomMap.*"},
        {"rift closes", riftCloses},
        {"expedition back", tells(KingdomExpeditionBackAck{30, spoils}), {"KingdomRewardWindow"}, "BattleScreenMarks"},
        {"monsters gone", monstersGone, {}, "KingdomMap.*"},
        {"teams recalled", teamsRecalled, {}, "KingdomMap.*"},
        // what the player has
        {"level", gives(AttributeName::level, 1), {"TeamLevelUpWindow"}},
        {"gold", gives(AttributeName::gold, 500), {}, "SkillLevelUp"},
        {"money taken", moneyTaken, {}, "ProfileOwn"},
        {"item", [](Session& s) { Stock(s).give(15, 3); }},
        {"item taken", [](Session& s) { Stock(s).give(15, -Stock(s).count(15)); }, {}, "RoamingMap"},
        {"hero", newHero, {"PartnerTextureWindow", "PartnerGetWindow"}, "VortalWar"},
        {"hero grows", heroGrows},
        {"skin",
         [](Session& s) { s.send(AddClothesAck{sample::rows<PartnerClothesData>().front().id}); },
         {"PartnerTextureWindow", "PartnerGetWindow"},
         "ShopStore"},
        {"frame", tells(AddHeadIconFrameAck{3}), {"PrizeWindow"}},
        {"achievement", tells(AchieveUnlockStateAck{AchieveData{.configID = 3, .progress = 50}})},
        {"achievement's reward",
         tells(AchieveUnlockStateAck{AchieveData{3, 50, true, 1718000000}}),
         {"AchievementRewardWindow"}},
        {"free stamina", tells(FreeVpAck{true, 2})},
        {"mail", mail},
        {"mail gone", tells(MailDelAck{1}, MailDelAck{2}, MailDelAck{3}), {}, "SocialMail"},
        // news
        {"announcement", tells(ScrollTextAck{"The server restarts in 10 minutes", 1}), {}, "Ways.*"},
        {"notice", tells(HintTextAck{1015, {}})},
        {"dots", dots, {}, "Tasks.*"},
        {"events begin", eventsBegin, {"EventWindow"}},
        {"seasons end", seasonsEnd, {}, "Festival.*|NewYear.*|Winter.*|Words.*|ProfileOwn|TeamDungeonCards"},
        {"winter closes", tells(ChristmasStateAck{0}), {}, "WinterMatch"},
        {"champion", tells(PeakTopAck{rival(3).id, rival(3).head, rival(3).name, 0})},
        {"no defence", tells(LegendCheckDefFormationAck{30})},
        {"dragon", tells(SinGragonTownAck{{{77, 2}}}), {}, "ShopStore"},
        {"dragons slain", dragonsSlain, {}, "CityDragon.*"},
        {"dragon's reward", [](Session& s) { s.send(SinGragonRewardAck{Stock(s).giveReward(12)}); }, {"PrizeWindow"}},
    };
    return all;
}

class UnaskedTest : public testing::Test {
public:
    explicit UnaskedTest(std::string name) : name_(std::move(name)), dice_(unasked.luck(name_)) {}

    void TestBody() override {
        try {
            StopOnTheWay(
                name_, std::getenv("UNASKED_AT"), dice_, [this](const Stop& stop) { hear(stop.walk); }, true);
        } catch (const Home&) {
        }
        std::cout << std::endl;
    }

private:
    struct Home {};  // the story ends there

    void hear(sample::Play& play) {
        const char* const wish = std::getenv("UNASKED");
        const char* const answer = std::getenv("UNASKED_ANSWER");
        const auto& all = words();
        const Word& word =
            wish ? *std::ranges::find(all, std::string_view(wish), &Word::name) : all[dice_() % all.size()];
        if (reachable(word.opens)) return;  // the story's own
        const bool agrees = answer ? answer == std::string_view("yes") : dice_() % 2 == 0;
        std::cout << ", the server says: " << word.name << std::flush;
        word.say(*play.server().sessions().back());
        if (std::regex_match(name_, std::regex(word.ends))) goHome(play);
        sample::interlude = [this, &play, &word, agrees, shown = 0]() mutable {
            constexpr int aMoment = 45;  // frames
            if (isAnswering_ || engine::ui::touchCount()) return;
            const MyWindow* window = reachable(word.opens);
            shown = window ? shown + 1 : 0;
            if (shown < aMoment) return;
            isAnswering_ = true;
            agrees ? agree(play, *window) : dismiss(play, *window);
            isAnswering_ = false;
        };
        play.seconds(2.5);
    }

    static const MyWindow* reachable(const std::set<std::string_view>& windows) {
        const auto isWanted = [windows](const MyWindow* one) { return windows.contains(one->className()); };
        if (std::ranges::none_of(UIManager::Instance()->OpenWindows(), isWanted)) return nullptr;
        for (const engine::Object* node : sample::reachableNodes())
            if (const auto* owner = node->getInParents<MyWindow>(); owner && isWanted(owner)) return owner;
        return nullptr;
    }

    static void dismiss(sample::Play& play, const MyWindow& window) {
        Leave(play, [name = window.wndName()](const MyWindow& one) { return one.wndName() == name; });
    }

    void agree(sample::Play& play, const MyWindow& window) {
        static const std::map<std::string_view, std::string> questions{
            {"ConfirmFriendWindow", "ok"}, {"ConfirmWindow", "mTrOk"}, {"TeamNotifyWindow", "fight"}};
        const auto question = questions.find(window.className());
        if (question == questions.end()) return dismiss(play, window);
        std::cout << ", he agrees" << std::flush;
        play.tap(engine::join(window.className(), "/", question->second));
        Settle(play);
        if (play.canTap("ArrayWindow/ok")) play.tap("ArrayWindow/ok");  // a duel wants a formation
        goHome(play);
    }

    [[noreturn]] void goHome(sample::Play& play) {
        // The roaming maps and the guide end with their story.
        static const std::set<std::string> homes{"MainWindow", "RoamMapWindow", "NewRoamMapWindow", "TutorialWindow"};
        const auto isAway = [](const MyWindow& one) { return !IsAside(one) && !homes.contains(one.wndName()); };
        const auto isHome = [&] {
            const auto open = UIManager::Instance()->OpenWindows();
            return GetCurStageType() != StageType::CombatStage &&
                   std::ranges::none_of(open, [&](const MyWindow* one) { return isAway(*one); });
        };
        for (int tries = 0; tries < 10 && !isHome() && !StagesItsOwnBattles(name_); ++tries) {
            Settle(play);  // a fight may begin
            GiveUpBattle(play);
            Leave(play, isAway);
        }
        if (!isHome() && !StagesItsOwnBattles(name_)) play.fail("there is no way home");
        throw Home();
    }

    std::string name_;
    std::mt19937 dice_;
    bool isAnswering_ = false;
};

}  // namespace

void RegisterUnasked() { unasked.registerAll<UnaskedTest>(); }

}  // namespace game
