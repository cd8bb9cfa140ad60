#include "social/mail/mail_manager.h"

#include <algorithm>

#include "model/item/item_info.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

const GameDataEntry<MailManager> mailManagerEntry{"MailManager"};

bool receives(MailOperate type) { return type == MailOperate::award || type == MailOperate::awardall; }

}  // namespace

MailManager::~MailManager() {
    if (Instance == this) Instance = nullptr;
}

void MailManager::Init() {
    using Self = MailManager;
    Instance = this;
    messages_.Register(this, &Self::OnLoadMailAck, &Self::OnLoadMailNewAck, &Self::OnLoadMailDelAck,
                       &Self::OnLoadMailOperateAck);
}

void MailManager::Clear() {
    mListMails.clear();
    messages_.UnRegisterAll();
}

void MailManager::QueryMail() {
    if (told_.IsFresh()) return actionMailQuery();
    if (!IsUnderWay<NFMsg::QueryMailReq>()) Send(NFMsg::QueryMailReq{});
}

const std::vector<MailPtr>& MailManager::MailList(bool isSort) {
    const auto order = [](const MailPtr& mail) {
        return std::tuple(mail->status, !mail->HaveReward(), -std::int64_t(mail->creattime));
    };
    if (isSort) std::ranges::stable_sort(mListMails, {}, order);
    return mListMails;
}

bool MailManager::HasClaimable() const { return std::ranges::any_of(mListMails, &MailInfo::IsClaimable); }

void MailManager::SendMailOprate(std::int64_t id, MailOperate type) {
    Send(NFMsg::MailOperateReq{.id = id, .nType = int(type)});
    if (receives(type)) GameNotice::HoldToastsForAnswer();
}

void MailManager::CheckMailDot() const {
    const bool unread = std::ranges::count(mListMails, MailStatus::NOREAD, &MailInfo::status) > 0;
    TeamManager::Instance->OperaNewMsg(CityEventType::Mail, unread || HasClaimable());
}

MailInfo* MailManager::find(std::int64_t id) const {
    const auto found = std::ranges::find(mListMails, id, &MailInfo::id);
    return found == mListMails.end() ? nullptr : found->get();
}

void MailManager::OnLoadMailAck(const NFMsg::LoadMailAck& ack) {
    told_.Now();
    mListMails.clear();
    for (const NFMsg::MsgMail& msg : ack.mails)
        if (MailPtr mail = MailInfo::Build(msg)) mListMails.push_back(std::move(mail));
    actionMailQuery();
}

void MailManager::OnLoadMailNewAck(const NFMsg::MailNewAck& ack) {
    const MailPtr mail = MailInfo::Build(*ack.mail);
    if (!mail) return;
    mListMails.push_back(mail);
    if (mail->status != MailStatus::ATTACH) TeamManager::Instance->OperaNewMsg(CityEventType::Mail, true);
    actionMailUpdate(true);
}

void MailManager::OnLoadMailDelAck(const NFMsg::MailDelAck& ack) {
    std::erase_if(mListMails, [&ack](const MailPtr& mail) { return mail->id == ack.id; });
    actionMailUpdate(false);
}

// What is deleted goes by a message of its own.
void MailManager::OnLoadMailOperateAck(const NFMsg::MailOperateAck& ack) {
    const auto type = MailOperate(ack.type);
    if (type == MailOperate::delall) return actionMailUpdate(true);
    if (type != MailOperate::read && !receives(type)) return;
    Prizes received;
    for (const std::int64_t id : ack.mailid) {
        MailInfo* mail = find(id);
        if (!mail) continue;
        mail->status = receives(type) ? MailStatus::ATTACH : std::max(mail->status, MailStatus::READ);
        std::ranges::copy(mail->KnownRewards(), std::back_inserter(received.items));
    }
    if (receives(type)) ShowPrize(std::move(received));
    actionMailOpera(type);
}

}  // namespace game
