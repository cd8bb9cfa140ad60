// One mail as it is shown.
#pragma once
#include <string>
#include <vector>

#include "model/fwd.h"

namespace NFMsg {
struct MsgMail;
}

namespace game {

enum class MailStatus { NOREAD = 0, READ = 1, ATTACH = 2 };  // ATTACH: its rewards are received

struct MailInfo {
    static std::shared_ptr<MailInfo> Build(const NFMsg::MsgMail& msg);  // none: its parameters don't fit its template

    std::int64_t id = 0;
    std::string name, sender, info, time;  // ready for labels
    int creattime = 0;
    MailStatus status = MailStatus::NOREAD;
    std::vector<ItemInfoPtr> rewards;  // none for an item that is unknown

    bool HaveReward() const { return !rewards.empty(); }
    bool IsClaimable() const { return HaveReward() && status != MailStatus::ATTACH; }
    std::vector<ItemInfoPtr> KnownRewards() const;
    int GetDesDayCount() const;  // until it is deleted; may be 0 or less
};
using MailPtr = std::shared_ptr<MailInfo>;

}  // namespace game
