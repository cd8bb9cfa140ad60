// The player's mail box: loaded once a connection, and kept current by the server.
#pragma once
#include "core/asked.h"
#include "core/game_data.h"
#include "net/msg_listener.h"
#include "schema/mail.wire.h"
#include "social/mail/mail_info.h"

namespace game {

enum class MailOperate { read = 0, award = 1, del = 2, awardall = 3, delall = 4 };

class MailManager final : public IGameData {
public:
    static inline MailManager* Instance = nullptr;
    ~MailManager() override;
    void Init() override;
    void Clear() override;

    void QueryMail();
    const std::vector<MailPtr>& MailList(bool isSort = false);  // sorted: what is still to do first, then the newest
    bool HasClaimable() const;
    void SendMailOprate(std::int64_t id, MailOperate type);
    void SendAllMailOperate(MailOperate type) { SendMailOprate(0, type); }
    void CheckMailDot() const;

    engine::Action<> actionMailQuery;                        // the box is current
    engine::Action<bool /*from the top*/> actionMailUpdate;  // mails came or went
    engine::Action<MailOperate> actionMailOpera;             // read or received

private:
    MailInfo* find(std::int64_t id) const;
    void OnLoadMailAck(const NFMsg::LoadMailAck& ack);
    void OnLoadMailNewAck(const NFMsg::MailNewAck& ack);
    void OnLoadMailDelAck(const NFMsg::MailDelAck& ack);
    void OnLoadMailOperateAck(const NFMsg::MailOperateAck& ack);

    std::vector<MailPtr> mListMails;
    Asked told_;
    MsgListener messages_;
};

}  // namespace game
