// Small services: upvotes for other players, partner games, the city's figures, rewards for the growth of heroes, and
// the pop-ups that greet the player in the city.
#pragma once
#include <cstdint>
#include <functional>
#include <vector>

#include "core/event_bus.h"
#include "core/game_data.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct AnniversaryGameAck;
struct BindGamesAck;
struct CheckVersionAck;
struct NameCardPartnerAck;
struct ReceivePartnerGrowRewardAck;
struct UpvoteAck;
struct UpvotePlayerAck;
}  // namespace NFMsg

namespace game {

class TeamManager;
enum class PartnerGrowRewardPageType;
struct RecommendData;

class PlayerServices final : public IGameData {
public:
    explicit PlayerServices(TeamManager& team) : team(team) {}

    // ---- upvotes: three a day
    int Upvote() const { return int(mListUpvotePlayer.size()); }
    bool HasUpvote(std::int64_t player) const;
    void UpvotePlayer(std::int64_t player);
    engine::Action<std::int64_t, int> actionPlayerUpvote;  // how many that player has now

    // ---- partner games: who the player is there
    void BindGames(const RecommendData& game, int playerId, int serverId);
    void AnniversaryGame();  // has been played

    // ---- figures of the city, 1 to 6
    bool HasNpcFlag(int npc) const;        // is there
    bool HasNpcRewardFlag(int npc) const;  // has given its reward
    bool NpcReward(int npc);               // false: too soon after the last request

    // ---- rewards for the growth of heroes, numbered from 0
    void ReqReceivePartnerGrowReward(std::int64_t partner, int index, PartnerGrowRewardPageType type);
    engine::Action<std::int64_t, PartnerGrowRewardPageType, int> onShowGrowReward;

    void PubChange(bool on);  // the board of the tavern's shop
    engine::Action<> actionNameCardPartner;

    int version_flag = 0;  // above 0: there is a gift for the new version
    engine::Action<> actionCheckVersion;
    void CheckBoardAndSign();  // the player has come into the city
    // What the pop-up Sign gets. It runs this at its end, with what brings the next pop-up.
    using Next = std::function<void()>;
    using AfterSign = std::function<void(const Next& next)>;
    // Today's reward of a privilege card waits: the shop shows its page, and runs this when that closes.
    engine::Action<const Next&> actionCardReward;

    void Init() override;
    void Clear() override;

private:
    void OnUpvotePlayerAck(const NFMsg::UpvotePlayerAck& ack);
    void OnUpvoteAck(const NFMsg::UpvoteAck& ack);
    void OnAnniversaryGameAck(const NFMsg::AnniversaryGameAck& ack);
    void OnBindGamesAck(const NFMsg::BindGamesAck& ack);
    void OnCheckVersionAck(const NFMsg::CheckVersionAck& ack);
    void AckReceivePartnerGrowReward(const NFMsg::ReceivePartnerGrowRewardAck& ack);
    void OnNameCardPartnerAck(const NFMsg::NameCardPartnerAck& ack);
    void afterSign(const Next& next);

    TeamManager& team;
    std::vector<std::int64_t> mListUpvotePlayer;
    double npc_time = 0;
    MsgListener messages_;
    EventListener events_;
};

}  // namespace game
