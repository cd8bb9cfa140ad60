// What the team dungeon ("copy") is made of: dungeons by difficulty, and the people of teams.
// Shares of the enemies' strength are in hundredths of a percent.
#pragma once
#include <optional>

#include "schema/tables/team_dungeon_rows.wire.h"
#include "schema/team_dungeon.wire.h"
#include "shops/shop_goods.h"

namespace game {

// One open dungeon at one difficulty.
struct TeamCopyInfo {
    static std::optional<TeamCopyInfo> NewTeamCopyInfo(int config, int difficult);  // none: a row is missing

    const TeamCopyData* mTeamCopyData = nullptr;
    const TeamCopyNewData* DifficultData = nullptr;
    int difficult = 1;
    int Progress = 0;  // the levels that the player has passed
    std::int64_t StartTime = 0, RevertTime = 0;

    int ConfigID() const { return mTeamCopyData->id; }
    int MaxLevel() const { return mTeamCopyData->maxLevel; }
    int ModelID() const { return mTeamCopyData->modelId; }
    int OpenLevel() const { return DifficultData->openLevel; }
    int RecLevel() const { return DifficultData->recLevel; }
    bool IsAlwaysExist() const { return mTeamCopyData->type == 0; }  // else it is the festival's
    bool IsPassed() const { return Progress >= MaxLevel(); }
    bool IsOpen() const;
    std::string Name() const;        // of the difficulty
    std::string JourneName() const;  // of the dungeon
    std::string TimeToReset() const;
    std::vector<ItemPtr> GetRewardItems(int level) const;
};

struct TeamCopyPartnerInfo {
    TeamCopyPartnerInfo() = default;
    TeamCopyPartnerInfo(const NFMsg::MsgTeamCopyPartner& msg, bool isMaster);

    int Head = 0, Level = 0;
    std::int64_t ID = 0;
    std::string Name;
    int Process = 0;
    bool IsMaster = false;
    std::string kingname;
    int ServerID = 0;

    std::string KingName() const, ServerName() const;  // to be shown
};

// A team that the finder lists.
struct TeamCopyFindInfo {
    explicit TeamCopyFindInfo(const NFMsg::MsgTeamCopyFind& msg);

    int Level;  // passed
    std::int64_t ID;
    bool IsApply, IsOnline;
    int TeamCopyType;                                   // its difficulty
    std::vector<TeamCopyPartnerInfo> ListBravePartner;  // the master first

    float GetVaerageLevel() const;
};

// An invitation that the player has got, or an application to his team.
struct TeamCopyInviteInfo {
    explicit TeamCopyInviteInfo(const NFMsg::MsgTeamCopyInvite& msg);

    TeamCopyPartnerInfo Partner;
    std::string Name;
    std::int64_t IsOnline;  // 0 or 1: he is; else when he was last seen
    int NowLevel;
    std::int64_t TeamID;
};

// A member and the team's current level. Any other number counts as fighting where it is shown.
enum class TeamCopyResult { notFought = 0, fought = 1, fighting = 2 };

// A member, in the list of members.
struct TeamCopyRecordInfo {
    explicit TeamCopyRecordInfo(const NFMsg::MsgTeamCopyRecord& msg);

    TeamCopyPartnerInfo Partner;
    std::string Name;
    int Level;
    std::int64_t OnlineTime;
    TeamCopyResult Result;
};

// A member's fight against the current level.
struct TeamCopyHitInfo {
    explicit TeamCopyHitInfo(const NFMsg::MsgTeamCopyHit& msg);

    std::int64_t ID;
    std::string Name;
    int Head, Level;
    TeamCopyResult Result;
    int Percent;
};

struct TeamCopyShopInfo : ShopGoods {
    TeamCopyShopInfo(const TeamCopyShopData& row, int count);
    int PriceType;
};

// Who may join a team.
struct TeamCopyTerms {
    bool needsApproval = false;
    int minLevel = 0, maxLevel = 60;  // of the player
    int nowPass = 1;                  // the dungeon's level that he must have reached
};

inline constexpr int wholeStrength = 10000;
std::string GetPercent(int share);  // 1234: "12.34"

}  // namespace game
