/*
 * Keeps two sets of heroes: those the player lends, as a working choice beside the saved one, and
 * those lent to him, held by id. Toggle changes only the working choice, and
 * SendSetFriendHelpPartner sends it if it differs from the saved one. Answers from the server
 * replace the stored data and then raise an action, so that listeners read the new state. The Door
 * functions at the end hand this data to other modules.
 */
#include "social/friends/help_heroes.h"

#include <algorithm>

#include "core/game_time.h"
#include "doors/social.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"

namespace game {

void HelpHeroes::Init() {
    messages_.Register(this, &HelpHeroes::OnFriendHelpPartnerListAck, &HelpHeroes::OnLoadFriendPartnerAck);
}

void HelpHeroes::Clear() {
    messages_.UnRegisterAll();
    FriendHelpList.clear();
    mDicFriendPartners.clear();
}

// ---- lent by the player

void HelpHeroes::QueryFriendHelpList() { Send(NFMsg::QueryFriendHelpPartner{}); }
// Never negative: with freetime 100 and the clock at 130 the result is 0, not -30.
std::int64_t HelpHeroes::SecondsLocked() const { return std::max<std::int64_t>(0, freetime - GameTime::CurrentTime()); }

bool HelpHeroes::IsInFriendHelp(std::int64_t hero) const {
    return std::ranges::any_of(FriendHelpList, [hero](const PartnerPtr& lent) { return lent->id == hero; });
}

// Removal is tried before the limit is tested, so a full list of four can still shrink. Only a
// fifth hero gives false, and the list then stays as it was.
bool HelpHeroes::Toggle(const PartnerPtr& hero) {
    if (std::erase_if(FriendHelpList, [id = hero->id](const PartnerPtr& lent) { return lent->id == id; })) return true;
    if (FriendHelpList.size() >= mostLent) return false;
    FriendHelpList.push_back(hero);
    return true;
}

bool HelpHeroes::SendSetFriendHelpPartner() {
    // Order does not count: the same heroes chosen in another order are no change.
    if (std::ranges::is_permutation(FriendHelpList, *saved_)) return false;
    NFMsg::SendSetFriendHelpPartner request;
    for (const PartnerPtr& hero : FriendHelpList) request.listPartnerID.push_back(hero->id);
    // An empty choice goes out as the single id 0, not as an empty list.
    if (FriendHelpList.empty()) request.listPartnerID = {0};
    Send(request);
    saved_.Sent(FriendHelpList);
    return true;
}

void HelpHeroes::OnFriendHelpPartnerListAck(const NFMsg::FriendHelpPartnerListAck& ack) {
    // Must be worked out before the stored list is overwritten. An unsaved choice survives the
    // answer; otherwise the working list follows the server.
    const bool isChoosing = !std::ranges::is_permutation(FriendHelpList, *saved_);
    saved_.Stored().clear();
    for (const std::int64_t id : ack.helpPartnerList)
        if (PartnerPtr hero = TeamManager::Instance->GetPartner(id)) saved_.Stored().push_back(std::move(hero));
    if (!isChoosing) FriendHelpList = *saved_;
    freetime = ack.freetime;
    actionQueryHelpList();
}

// ---- lent to him

void HelpHeroes::QueryFriendPartnerList(int braveId) {
    Send(NFMsg::QueryFirendPartnerReq{.braveId = std::max(0, braveId)});
}

std::vector<PartnerPtr> HelpHeroes::GetPartnerList() const {
    std::vector<PartnerPtr> all;
    for (const auto& [id, hero] : mDicFriendPartners)
        if (hero) all.push_back(hero);
    return all;
}

void HelpHeroes::OnLoadFriendPartnerAck(const NFMsg::LoadFriendPartnerAck& ack) {
    // Each answer replaces the whole set, so heroes from an earlier query do not linger.
    mDicFriendPartners.clear();
    for (const NFMsg::MsgFriendPartner& hero : ack.partners)
        mDicFriendPartners[hero.id] = PartnerInfo::NewPartnerInfo(hero);
    actionLoadFriendPartnerList();
}

// ---- doors

std::vector<PartnerPtr> Door::FriendPartners() {
    return FriendManager::Instance ? FriendManager::Instance->help->GetPartnerList() : std::vector<PartnerPtr>();
}

void Door::QueryFriendPartnerList(int braveId) { FriendManager::Instance->help->QueryFriendPartnerList(braveId); }

engine::Subscription Door::OnFriendPartnersLoaded(std::function<void()> then) {
    if (!FriendManager::Instance) return {};
    return FriendManager::Instance->help->actionLoadFriendPartnerList.add(std::move(then));
}

bool Door::IsFriendHelpPartner(std::int64_t hero) {
    return FriendManager::Instance && FriendManager::Instance->help->IsInFriendHelp(hero);
}

}  // namespace game
