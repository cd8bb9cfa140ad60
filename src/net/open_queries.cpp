/*
 * Remembers queries that still lack an answer, so that they can be sent once more. Sent looks up a
 * message's id in a table cut from one long string and notes the text together with the word that
 * would answer it. Received strikes out the oldest entry waiting for the word that came in, and
 * Take hands over what is left. The entries stand in the order of sending, and the answer to a
 * heartbeat relies on that order to clear all that is older. The views in the table and in the
 * entries point into a string literal, so they stay valid for the whole run.
 */
#include "net/open_queries.h"

#include <algorithm>

#include "wire/message.h"

namespace game {
namespace {

// Every query that changes nothing, feature by feature: its id without the c, and the answer's without the s where that
// is another word.
constexpr std::string_view queries =
    "Heart "
    "QueryArena=Arena QueryFormation QueryArenaTime QueryCompetition QueryCompetitionFormation "
    "KorQuerySoldier=KorSoldier KorQuerySoldierProperty=KorSoldierProperty KorQueryTeamAllSkill=KorTeamAllSkill "
    "KorSettlement "
    "QueryChapter=LoadChapter QueryAdventure=LoadAdventure "
    "WorldChatPartner LoadFriendChat=LoadChat "
    "SinGragonQuery=SinGragon "
    "EternalQueryRecord EternalQuertRandom=EternalQueryRandom EternalCurReward "
    "FateBattleQuery FateBattleShopQuery "
    "FriendQuery=LoadFriend FriendInviteQuery=LoadFriendInvite FriendTuiJian QueryFriend FriendWatch "
    "QueryFirendPartner=FriendPartner "
    "FunGame FunGameShopQuery FunGameTrainQuery FunGamePlayerQuery "
    "QueryRuneSet=QueryRuneSets "
    "GiftQuery QueryBargainPriceGift=BargainPriceGift "
    "GoddessQuery GoddessShop "
    "Kingdom LoadKingdom QueyKingdom LoadKingdomInvite LoadKingdomAccept LoadKingdomMember "
    "QueyKingdomMember=QueryKingdomMember LoadKingdomTask KingdomMarketQuery=LoadKingdomMarket "
    "QueryKingdomMemberGlory "
    "QueyKingdomMapTeam=KingdomMapTeamData QueyKingdomMapMob=KingdomMapMobData QueyKingdomExpeditionShop "
    "KingdomWar QueryKingdomWarRoad=QueryWarRoadFormation KingdomWarData LoadKingdomWarPlayerRank "
    "QueryKingdomWarPlayerRank KingdomWarSituation KingdomWarVideo LoadKingdomItem QueryKingdomWantItem "
    "QueryLegendWar LegendWarFormationQuery QueryLegendFinalGroup QueryLegendBetGroups "
    "QueryMail=LoadMail "
    "LoadTeacher TuiJianTeacher=QueryTeacher QueryTeacher TeacherPartner "
    "QueryMercemary MercenaryQueryLimit=MercenaryLimit MercenaryShopQuery=MercenaryShop "
    "PmBattleQueryPartner=PmPartnerQuery PmBattleShopQuery=PmLoadBattleShop "
    "Peak PeakHistory PeakChampionList=LoadPeakChampionList QueryPeakMatch=LoadPeakMatch QuerySupport=LoadSupport "
    "SupportPlayer QueryPeakRank=LoadPeakRank QueryPeakLastRank QueryPeakChampion=PeakChampion QueryPeakHistoryMatch "
    "HeadRank HeadKingdomRank QueryPlayerFormatnion QueryPlayerArenaDefFormation=QueryPlayerFormatnion "
    "QueryPlayerPartner QueryFrameIcon "
    "WeekQuestion QueryOtherQuestion "
    "AchievementRankQuery=AchievementRank YuanDanRank ArenaRankQuery ArenaRankPartnerQuery CompetitionRank "
    "QueryCompetitionRankPartner MercenaryRankQuery EternalRankQuery VortalRankQuery VortalRankPartner "
    "VortalDataQuery LegendWarRank ChristmasRank JiaLanRank GoddessRank SilentRank TreeRankQuery FunGameRank "
    "FunGameRankQueryPlayer FateBattleRankData FateBattlePlayerData LoadAllServiceRank QueryServiceRank "
    "QueryServiceRankPartner QueryPlayerTip=QueryServiceRank "
    "YuanDan Christmas QueryChristmasShop=ChristmasShop QueryFestivalShop=FestivalShop CollectWordsQuery "
    "CollectWordSearch=CollectWordsSearch QuerySpringShop=SpringShop QueryYuanDanShop=YuanDanShop "
    "QueryGshop=Gshop QueryArenaShop=ArenaShop QueryPeakShop=PeakShop QuerySilentShop=SilentShop QueryRuneShop "
    "QueryTicketShop MarketQuery=Market QueryPubContract=PubContract QueryCardContract=CardContract "
    "QueryPartnerContract=PartnerContract "
    "QuerySilent EndlessJourneyQuery "
    "JiaLanQuery QueryJiaLanShop=JiaLanShop BraveQuery=LoadBrave QueryTree=QueryTreeEnd "
    "Stronghold StrongholdTower LoadStrongholdFormation QueryAllStrongholdFormation QueryStrongholdMember "
    "StrongholdWarShopQuery "
    "WeekTaskQuery QueryUpTaskInfos QueryTask=LoadTask QueryJourney=JourneyQuery "
    "AllAchieveUnlockState=AllAchieveUnlockStateAck QueryTeach=LoadTeach "
    "ExploreQuery=LoadExplore "
    "TeamCopyQuery=CopyFind CopyRefresh=CopyFind TeamCopyTeamSerch=CopyFind CopyInviteQuery=CopyInvite "
    "CopyApplyQuery=CopyApply CopyRecordQuery=CopyRecord QueryTeamCopyShop=TeamCopyShop "
    "VortalQuery VortalOtherArray VortalFormationQuery=VortalFormation VortalIntegralQuery ";
// It stands in the list without a =, so question and answer share this word, and looking at an
// entry's answer is enough to tell a heartbeat from a query.
constexpr std::string_view heartbeat = "Heart";

// Drops the direction letter: cQueryMail becomes QueryMail. The min keeps substr from throwing on
// an empty id, which gives an empty word, and no entry has that as its key.
std::string_view word(std::string_view id) { return id.substr(std::min<std::size_t>(id.size(), 1)); }

}  // namespace

// The map is built on the first call and only read afterwards. Should a query be listed twice,
// emplace keeps the first answer.
const std::map<std::string_view, std::string_view>& OpenQueries::Known() {
    static const auto known = [] {
        std::map<std::string_view, std::string_view> answers;
        for (std::string_view left = queries; !left.empty();) {
            const std::string_view one = left.substr(0, left.find(' '));
            // In "QueryMail=LoadMail" the = is at 9, so the key is the first 9 characters and the
            // answer starts at 10. Where there is no =, find gives npos, and npos + 1 wraps round
            // to 0.
            answers.emplace(one.substr(0, one.find('=')), one.substr(one.find('=') + 1));  // without a =, all of it
            // Skips the word and the blank behind it. The last word of the list needs its blank
            // too, or this would remove more than is left.
            left.remove_prefix(one.size() + 1);
        }
        return answers;
    }();
    return known;
}

void OpenQueries::Sent(std::string_view text) {
    const auto known = Known().find(word(wire::MessageText(text).id));
    // A text that is still open keeps its first place and isn't noted again, so Take can't return
    // it twice. Queries of one kind with different contents are separate entries.
    if (known != Known().end() && std::ranges::find(open_, text, &Query::text) == open_.end())
        open_.push_back({std::string(text), known->second});
}

void OpenQueries::Received(std::string_view id) {
    // Several queries can share an answer, as TeamCopyQuery and CopyRefresh share CopyFind. The
    // oldest of them counts as the one answered.
    const auto found = std::ranges::find(open_, word(id), &Query::answer);
    // An answer nobody waits for changes nothing. With mail, heartbeat and task open, the
    // heartbeat's answer removes the first two and leaves the task, while the task's answer
    // removes the task alone.
    if (found == open_.end()) return;
    // The server answers in turn: what it was asked before a heartbeat that came back, it has nothing to say to.
    open_.erase(found->answer == heartbeat ? open_.begin() : found, found + 1);
}

std::vector<std::string> OpenQueries::Take() {
    std::vector<std::string> texts;
    // The exchange leaves open_ empty, so a text is handed out once and has to pass through Sent
    // again to be noted. Heartbeats are dropped here, as they only served to confirm the others.
    for (Query& query : std::exchange(open_, {}))
        if (query.answer != heartbeat) texts.push_back(std::move(query.text));
    return texts;
}

}  // namespace game
