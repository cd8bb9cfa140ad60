// The mail box.
#include "sample/server/rivals.h"
#include "sample/server/stock.h"
#include "sample/server/veteran.h"
#include "schema/mail.wire.h"

namespace sample {
namespace {

struct MailBox {
    enum Status { unread, read, received };
    enum Operation { readOne, receiveOne, deleteOne, receiveAll, deleteAll };
    std::vector<NFMsg::MsgMail> mails;

    static bool claimable(const NFMsg::MsgMail& mail) { return !mail.rewards.empty() && mail.status != received; }
};

const Veteran firstMails([](Player& player, const Clock& clock) {
    enum Template { welcome = 1, friendsThanks = 6, dragonHunt = 7 };
    constexpr int lesserPotion = 15, potion = 16;
    const auto ago = [&clock](std::int64_t hours) { return int(clock.now() - hours * Clock::hour); };
    player.of<MailBox>().mails = {
        {.id = 1, .config = dragonHunt, .createtime = ago(50), .param = {"3.8%"}},
        {.id = 2,
         .config = friendsThanks,
         .createtime = ago(26),
         .rewards = {{.config = potion, .num = 2}},
         .param = {rival(1).name}},
        {.id = 3,
         .config = welcome,
         .createtime = ago(1),
         .rewards = {{.config = lesserPotion, .num = 5}, {.config = potion, .num = 1}}}};
});

// Only a mail that is pushed lights the city's dot.
const Loading newestMail([](Session& session) {
    const auto& mails = session.player->of<MailBox>().mails;
    if (!mails.empty() && mails.back().status == MailBox::unread) session.send(NFMsg::MailNewAck{mails.back()});
});

const Answer<NFMsg::QueryMailReq> wholeBox([](Session& session, const NFMsg::QueryMailReq&) {
    session.send(NFMsg::LoadMailAck{session.player->of<MailBox>().mails});
});

// False: it doesn't apply to this mail.
bool operate(Session& session, NFMsg::MsgMail& mail, int operation) {
    switch (operation) {
        case MailBox::readOne: mail.status = std::max<int>(mail.status, MailBox::read); return true;
        case MailBox::receiveOne:
        case MailBox::receiveAll:
            if (!MailBox::claimable(mail)) return false;
            for (const NFMsg::MsgRewardItem& reward : mail.rewards) Stock(session).give(reward.config, reward.num);
            mail.status = MailBox::received;
            return true;
        default: return !MailBox::claimable(mail);
    }
}

const Answer<NFMsg::MailOperateReq> mailOperation([](Session& session, const NFMsg::MailOperateReq& request) {
    auto& mails = session.player->of<MailBox>().mails;
    NFMsg::MailOperateAck ack{.type = request.nType};
    for (NFMsg::MsgMail& mail : mails)
        if ((request.nType >= MailBox::receiveAll || mail.id == request.id) && operate(session, mail, request.nType))
            ack.mailid.push_back(mail.id);
    if (request.nType == MailBox::deleteOne || request.nType == MailBox::deleteAll) {
        for (const std::int64_t id : ack.mailid) {
            std::erase_if(mails, [id](const NFMsg::MsgMail& mail) { return mail.id == id; });
            session.send(NFMsg::MailDelAck{id});
        }
    }
    session.send(ack);
});

}  // namespace
}  // namespace sample
