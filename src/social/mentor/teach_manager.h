// Mentors and apprentices: who they are, their gifts of stamina, the heroes they lend, and the graduation.
#pragma once
#include <set>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/fwd.h"
#include "net/msg_listener.h"
#include "player/ordered_map.h"
#include "social/friends/friend_info.h"

namespace game {

struct FormationInfo;

class TeachManager final : public IGameData {
public:
    static inline TeachManager* Instance = nullptr;
    static constexpr int mostRelations = 5, MaxVpCount = 5;
    ~TeachManager() override;
    void Init() override;
    void Clear() override;

    // ---- relations. Each has its msgMentor.
    static bool IsTeacher();  // the player takes apprentices; else he takes mentors
    static FriendType SoughtType() { return IsTeacher() ? FriendType::Student : FriendType::Teacher; }
    void LoadMentor();
    const std::vector<FriendPtr>& TeacherList() const { return mListTeacher; }
    FriendPtr FindTeacher(std::int64_t id) const;
    void RemoveMentor(std::int64_t id);
    void SetMentorMsg(const NFMsg::FriendWatchAck& figures);
    engine::Action<> actionLoadMentor;
    engine::Action<const FriendPtr&> actionQueryMentor;  // his figures are here

    // ---- new ones
    enum class Batch { current = 1, next = 2 };
    void TuiJianMentor(Batch batch);  // tuijian: recommended players
    void QueryMentor(const std::string& name);
    bool IsFull() const { return std::ssize(mListTeacher) >= mostRelations; }
    bool RefusesAsFull() const;                              // with a notice
    bool ApplyMentor(const std::vector<std::int64_t>& ids);  // false: refused as full
    bool HasAppliedTo(std::int64_t id) const { return FriendAddList.contains(id); }
    void SendMentorAddReq(std::int64_t id, bool agree);
    engine::Action<const std::vector<NFMsg::MsgQueryFriend>&, std::int64_t /*next batch*/, FriendType> actionTuiJian;

    // ---- stamina
    void SendFriendVp(std::int64_t id, FriendVP type);
    bool CanSendMulti() const, CanReciveMulti() const;
    int VpCount = 0;  // collected today
    engine::Action<> actionLoadVP;

    // ---- lent heroes and the graduation
    void QueryFriendPartnerList(int braveId);
    PartnerPtr GetPartner(std::int64_t id) const { return mDicFriendPartners.get(id); }
    std::vector<PartnerPtr> GetPartnerList() const;
    engine::Action<> actionLoadTeacherPartnerList;
    static bool MayGraduate(const FriendInfo& relation);
    void Graduate(std::int64_t id, const FormationInfo& formation);

private:
    void checkGiftDot() const;  // when the list is known
    void OnLoadTeacherAck(const NFMsg::LoadTeacherAck& ack);
    void OnQueryTeacherAck(const NFMsg::QueryTeacherAck& ack) { actionTuiJian(ack.teachers, ack.time, SoughtType()); }
    void OnTeacherUpdateAck(const NFMsg::TeacherUpdateAck& ack);
    void OnLoadMentorVpAck(const NFMsg::LoadMentorVpAck& ack);
    void OnLoadMentorReciveVpAck(const NFMsg::LoadMentorReciveVpAck& ack);
    void OnLoadTeacherPartnerAck(const NFMsg::LoadTeacherPartnerAck& ack);
    void OnGraduateCombatEndAck(const NFMsg::GraduateCombatEndAck& ack);

    std::vector<FriendPtr> mListTeacher;
    OrderedMap<std::int64_t, PartnerPtr> mDicFriendPartners;
    std::set<std::int64_t> FriendAddList;
    MsgListener messages_;
};

}  // namespace game
