// A friend, an applicant, a mentor or an apprentice.
#pragma once
#include <memory>
#include <optional>

#include "schema/friends.wire.h"
#include "schema/mentor.wire.h"

namespace game {

enum class FriendType { Friend = 0, Student = 1, Teacher = 2 };
enum class FriendVP { sendSingle = 0, sendMulti = 1, reciveSingle = 2, reciveMulti = 3 };  // gifts of stamina

class FriendInfo {
public:
    explicit FriendInfo(NFMsg::MsgFriend record) : msg(std::move(record)) {}
    FriendInfo(const NFMsg::MsgMentor& record, FriendType type) : msg{.id = record.id}, msgMentor(record), Type(type) {}

    NFMsg::MsgFriend msg;
    std::optional<NFMsg::MsgMentor> msgMentor;  // of all but friends and applicants; it then tells who he is
    FriendType Type = FriendType::Friend;
    NFMsg::FriendWatchAck figures;  // all 0 until they are asked for

    std::int64_t ID() const { return msg.id; }
    int headID() const { return msgMentor ? msgMentor->icon : msg.headID; }
    const std::string& mName() const { return msgMentor ? msgMentor->name : msg.name; }
    int Level() const { return msgMentor ? msgMentor->level : msg.level; }
    int Area() const { return msgMentor ? msgMentor->area : msg.area; }
    int ApplyType() const { return msg.apply_type; }        // 0: for friendship; else for a mentorship
    bool isOnTime() const { return lastSeen() != online; }  // he is away

    std::string Name() const;     // to be shown, with his server
    std::string StrTime() const;  // when he was last seen

private:
    static constexpr std::int64_t online = 1;
    std::int64_t lastSeen() const { return msgMentor ? msgMentor->time : msg.time; }
};
using FriendPtr = std::shared_ptr<FriendInfo>;

}  // namespace game
