// Kingdoms to join, invitations, applicants and members: KingdomManager::Instance->society.
#pragma once
#include <optional>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "net/msg_listener.h"
#include "player/ordered_map.h"
#include "schema/kingdom.wire.h"

namespace game {

class KingdomManager;
enum class KingdomPost;

// A kingdom of a search or of the ranking.
struct KingdomInfo {
    NFMsg::MsgKingdomJoin msg;
    int MaxMember = 0;
    std::optional<NFMsg::QueyKingdomJoinAck> mKingdomMessage{};  // its details, once they were asked for

    std::int64_t ID() const { return msg.id; }
    bool Applied() const { return msg.applied == 1; }
    std::string CombatStr() const;  // its wars: won, lost and, if any, drawn
};
using KingdomPtr = std::shared_ptr<KingdomInfo>;

class KingdomSociety final : public IGameData {
public:
    using Members = std::vector<NFMsg::MsgKingdomMember>;

    explicit KingdomSociety(KingdomManager& kingdom) : kingdom(kingdom) {}
    void Init() override;
    void Clear() override;

    // ---- finding one. Each list answer makes new entries.
    void LoadKingdom(const std::string& name);  // empty: all
    void QueyKingdom(std::int64_t id);          // details that are known are announced at once
    void KingdomApply(std::int64_t id, bool apply);
    void CreateKingdom(const std::string& name, const std::string& notice);
    std::vector<KingdomPtr> GetKingdomInfoList() const;
    KingdomPtr GetKingdomInfo(std::int64_t id) const { return mDicKingdomInfo.get(id); }
    bool CheckRejoinWait() const;  // false, with a notice: he has left one too recently
    engine::Action<> actionLoadKingdomJoin;
    engine::Action<const NFMsg::QueyKingdomJoinAck&> actionQueryKingdom;

    // ---- invitations
    void LoadKingdomInvite();
    void HandleKingdomInvite(std::int64_t invitation, bool accept);
    void KingdomInvite(std::int64_t player);
    std::vector<NFMsg::MsgKingdomInvite> GetKingdomInviteList() const;
    engine::Action<> actionLoadKingdomInvite;

    // ---- applicants
    void LoadKingdomAccept();
    void KingdomAccept(std::int64_t player, bool accept);
    std::vector<NFMsg::MsgKingdomAccept> GetKingdomAcceptList() const;
    bool HasApplicantsToAnswer() const;  // some wait, and the player's post may
    engine::Action<> actionLoadKingdomAccept;

    // ---- members
    void LoadKingdomMember(std::int64_t id = 0);  // of that kingdom; 0: of the own one
    void KingdomMember(std::int64_t player);      // asks for his details
    void KingdomAppoint(std::int64_t player, KingdomPost post);
    void KingdomDriveOut(std::int64_t player);
    void QueryKingdomMemberGlory();
    Members GetKingdomMemberList() const;
    bool IsPostFull(KingdomPost post) const;
    // A kingdom's whole list; 0 and no list: the own one has changed, or is fresh.
    engine::Action<std::int64_t, const Members&> actionLoadKingdomMember;
    engine::Action<const NFMsg::QueryKingdomMemberAck&> actionQueryKingdomMember;
    engine::Action<const std::vector<NFMsg::KingdomMemberGlory>&> actionQueryKingdomMemberGlory;

private:
    void OnLoadKingdomJoinAck(const NFMsg::LoadKingdomJoinAck& ack);
    void OnQueyKingdomJoinAck(const NFMsg::QueyKingdomJoinAck& ack);
    void OnLoadKingdomInviteAck(const NFMsg::LoadKingdomInviteAck& ack);
    void OnKingdomInviteAck(const NFMsg::KingdomInviteAck& ack);
    void OnLoadKingdomAcceptAck(const NFMsg::LoadKingdomAcceptAck& ack);
    void OnKingdomAcceptAck(const NFMsg::KingdomAcceptAck& ack);
    void OnLoadKingdomMemberAck(const NFMsg::LoadKingdomMemberAck& ack);
    void OnKingdomMemberAck(const NFMsg::KingdomMemberAck& ack);
    void OnRemoveKingdomMemberAck(const NFMsg::RemoveKingdomMemberAck& ack);
    void OnQueryKingdomMemberAck(const NFMsg::QueryKingdomMemberAck& ack) { actionQueryKingdomMember(ack); }
    void OnQueryKingdomMemberGloryAck(const NFMsg::QueryKingdomMemberGloryAck& ack) {
        actionQueryKingdomMemberGlory(ack.members);
    }
    void applicantsChanged();

    KingdomManager& kingdom;
    OrderedMap<std::int64_t, KingdomPtr> mDicKingdomInfo;
    OrderedMap<std::int64_t, NFMsg::MsgKingdomInvite> mDicKingdomInvite;
    OrderedMap<std::int64_t, NFMsg::MsgKingdomAccept> mDicKingdomAccept;
    OrderedMap<std::int64_t, NFMsg::MsgKingdomMember> mDicKingdomMember;
    MsgListener messages_;
};

KingdomSociety& Society();  // of the player who is signed in

}  // namespace game
