#include "modes/kingdom/society/kingdom_society.h"

#include <algorithm>

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

template <class Entry> std::vector<Entry> entriesOf(const OrderedMap<std::int64_t, Entry>& byId) {
    std::vector<Entry> all;
    for (const auto& [id, entry] : byId) all.push_back(entry);
    return all;
}

template <class Entry> void replaceEntries(OrderedMap<std::int64_t, Entry>& byId, const std::vector<Entry>& all) {
    byId.clear();
    for (const Entry& entry : all) byId[entry.id] = entry;
}

}  // namespace

std::string KingdomInfo::CombatStr() const {
    using LanguageManager::GetLanguage;
    constexpr int wins = 410433, losses = 410434, draws = 45050;
    const std::string decided = engine::join(msg.combat_win, GetLanguage(wins), msg.combat_fail, GetLanguage(losses));
    return msg.combat_equal < 1 ? decided : engine::join(decided, msg.combat_equal, GetLanguage(draws));
}

KingdomSociety& Society() { return *KingdomManager::Instance->society; }

void KingdomSociety::Init() {
    messages_.Register(this, &KingdomSociety::OnLoadKingdomJoinAck, &KingdomSociety::OnQueyKingdomJoinAck,
                       &KingdomSociety::OnLoadKingdomInviteAck, &KingdomSociety::OnKingdomInviteAck,
                       &KingdomSociety::OnLoadKingdomAcceptAck, &KingdomSociety::OnKingdomAcceptAck,
                       &KingdomSociety::OnLoadKingdomMemberAck, &KingdomSociety::OnKingdomMemberAck,
                       &KingdomSociety::OnRemoveKingdomMemberAck, &KingdomSociety::OnQueryKingdomMemberAck,
                       &KingdomSociety::OnQueryKingdomMemberGloryAck);
}

void KingdomSociety::Clear() {
    mDicKingdomInfo.clear();
    mDicKingdomInvite.clear();
    mDicKingdomAccept.clear();
    mDicKingdomMember.clear();
    messages_.UnRegisterAll();
}

// ---- finding one

void KingdomSociety::LoadKingdom(const std::string& name) { Send(NFMsg::LoadKingdomReq{.name = AsOneField(name)}); }

void KingdomSociety::QueyKingdom(std::int64_t id) {
    const KingdomPtr known = GetKingdomInfo(id);
    if (known && known->mKingdomMessage) return actionQueryKingdom(*known->mKingdomMessage);
    Send(NFMsg::QueyKingdomReq{.id = id});
}

void KingdomSociety::KingdomApply(std::int64_t id, bool apply) {
    if (const KingdomPtr known = GetKingdomInfo(id)) {
        known->msg.applied = apply;
        actionLoadKingdomJoin();
    }
    Send(NFMsg::KingdomApplyReq{.id = id, .handle = apply});
}

void KingdomSociety::CreateKingdom(const std::string& name, const std::string& notice) {
    Send(NFMsg::KingdomBuildReq{.name = name, .des = notice});
}

std::vector<KingdomPtr> KingdomSociety::GetKingdomInfoList() const { return entriesOf(mDicKingdomInfo); }

bool KingdomSociety::CheckRejoinWait() const {
    constexpr int leftRecently = 1054;
    const std::int64_t wait = std::int64_t(TeamManager::Instance->KingdomCD()) +
                              KingdomParamData::Instance.kingdomExitTimeGap - GameTime::CurrentTime();
    if (wait > 0) GameNotice::ShowNotcie(leftRecently, GameUtils::GetShopTime(wait));
    return wait <= 0;
}

void KingdomSociety::OnLoadKingdomJoinAck(const NFMsg::LoadKingdomJoinAck& ack) {
    mDicKingdomInfo.clear();
    for (const NFMsg::MsgKingdomJoin& one : ack.kingdoms) {
        if (const auto* level = row<KingdomData>(one.level))
            mDicKingdomInfo[one.id] = std::make_shared<KingdomInfo>(KingdomInfo{one, level->numberLimit});
        else
            engine::error("Can not find the kingdom level = ", one.level);
    }
    actionLoadKingdomJoin();
}

void KingdomSociety::OnQueyKingdomJoinAck(const NFMsg::QueyKingdomJoinAck& ack) {
    if (const KingdomPtr known = GetKingdomInfo(ack.id)) known->mKingdomMessage = ack;
    actionQueryKingdom(ack);
}

// ---- invitations

void KingdomSociety::LoadKingdomInvite() {
    kingdom.MayQuery(KingdomQueryTime::Invite) ? Send(NFMsg::LoadKingdomInviteReq{}) : actionLoadKingdomInvite();
}

void KingdomSociety::HandleKingdomInvite(std::int64_t invitation, bool accept) {
    Send(NFMsg::KingdomInviteHandleReq{.id = invitation, .result = accept});
}

void KingdomSociety::KingdomInvite(std::int64_t player) { Send(NFMsg::KingdomInviteReq{.id = player}); }
std::vector<NFMsg::MsgKingdomInvite> KingdomSociety::GetKingdomInviteList() const {
    return entriesOf(mDicKingdomInvite);
}

void KingdomSociety::OnLoadKingdomInviteAck(const NFMsg::LoadKingdomInviteAck& ack) {
    replaceEntries(mDicKingdomInvite, ack.invites);
    actionLoadKingdomInvite();
}

void KingdomSociety::OnKingdomInviteAck(const NFMsg::KingdomInviteAck& ack) {
    if (mDicKingdomInvite.erase(ack.id)) actionLoadKingdomInvite();
}

// ---- applicants

void KingdomSociety::LoadKingdomAccept() {
    kingdom.MayQuery(KingdomQueryTime::Accept) ? Send(NFMsg::LoadKingdomAcceptReq{}) : actionLoadKingdomAccept();
}

void KingdomSociety::KingdomAccept(std::int64_t player, bool accept) {
    Send(NFMsg::KingdomAcceptReq{.id = player, .result = accept});
}

std::vector<NFMsg::MsgKingdomAccept> KingdomSociety::GetKingdomAcceptList() const {
    return entriesOf(mDicKingdomAccept);
}

bool KingdomSociety::HasApplicantsToAnswer() const {
    return kingdom.Kingdom().accept_flag > 0 && kingdom.HasRight(&KingdomPositionData::handleApply);
}

void KingdomSociety::OnLoadKingdomAcceptAck(const NFMsg::LoadKingdomAcceptAck& ack) {
    replaceEntries(mDicKingdomAccept, ack.accepts);
    applicantsChanged();
}

void KingdomSociety::OnKingdomAcceptAck(const NFMsg::KingdomAcceptAck& ack) {
    mDicKingdomAccept.erase(ack.id);
    applicantsChanged();
}

void KingdomSociety::applicantsChanged() {
    kingdom.Kingdom().accept_flag = !mDicKingdomAccept.empty();
    actionLoadKingdomAccept();
}

// ---- members

void KingdomSociety::LoadKingdomMember(std::int64_t id) {
    if (id == 0 && !kingdom.MayQuery(KingdomQueryTime::Member)) return actionLoadKingdomMember(0, {});
    Send(NFMsg::LoadKingdomMemberReq{.id = id == 0 ? kingdom.Kingdom().id : id});
}

void KingdomSociety::KingdomMember(std::int64_t player) { Send(NFMsg::KingdomMemberReq{.id = player}); }
void KingdomSociety::KingdomDriveOut(std::int64_t player) { Send(NFMsg::KingdomDriveOutReq{.id = player}); }
void KingdomSociety::QueryKingdomMemberGlory() { Send(NFMsg::QueryKingdomMemberGloryReq{}); }

void KingdomSociety::KingdomAppoint(std::int64_t player, KingdomPost post) {
    Send(NFMsg::KingdomAppointReq{.id = player, .post = int(post)});
}

KingdomSociety::Members KingdomSociety::GetKingdomMemberList() const { return entriesOf(mDicKingdomMember); }

bool KingdomSociety::IsPostFull(KingdomPost post) const {
    const auto* data = row<KingdomPositionData>(int(post));
    const bool byLevel = post == KingdomPost::suzerain;
    if (post == KingdomPost::king || !data || (byLevel && !kingdom.Data())) return false;
    const auto holders = std::ranges::count(GetKingdomMemberList(), int(post), &NFMsg::MsgKingdomMember::post);
    return holders >= (byLevel ? kingdom.Data()->suzerainNumber : data->count);
}

void KingdomSociety::OnLoadKingdomMemberAck(const NFMsg::LoadKingdomMemberAck& ack) {
    if (ack.kingdom_id == 0 || ack.kingdom_id == kingdom.Kingdom().id) replaceEntries(mDicKingdomMember, ack.members);
    actionLoadKingdomMember(ack.kingdom_id, ack.members);
}

void KingdomSociety::OnKingdomMemberAck(const NFMsg::KingdomMemberAck& ack) {
    mDicKingdomMember[ack.members->id] = *ack.members;
    actionLoadKingdomMember(0, {});
}

void KingdomSociety::OnRemoveKingdomMemberAck(const NFMsg::RemoveKingdomMemberAck& ack) {
    mDicKingdomMember.erase(ack.player_id);
    actionLoadKingdomMember(0, {});
}

}  // namespace game
