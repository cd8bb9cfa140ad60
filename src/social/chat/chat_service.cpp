#include "social/chat/chat_service.h"

#include <algorithm>

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "core/logging.h"
#include "doors/mercenary.h"
#include "doors/profile.h"
#include "doors/social.h"
#include "engine/text/literal.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "social/chat/announcements.h"
#include "social/chat/chat_format.h"
#include "social/friends/friend_manager.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"

namespace game {
namespace {

template <class Key> const ChatLines& linesOf(const std::map<Key, ChatLines>& lists, Key key) {
    static const ChatLines none;
    const auto found = lists.find(key);
    return found == lists.end() ? none : found->second;
}

ChatPtr lineOfNow(std::int64_t sender, std::string_view text, ChatType channel, int title) {
    return std::make_shared<FriendChatInfo>(sender, text, TeamManager::Instance->AreaID, GameTime::CurrentTime(),
                                            channel, title);
}

// None: it is to be dropped.
ChatPtr channelLine(const NFMsg::WorldChatLoadMsgAck& ack, std::int64_t time) {
    constexpr int recruitingText = 410443;
    const bool callsDragon = ack.msgType == ChatContent::dragonCall, recruits = ack.msgType == ChatContent::recruiting;
    const auto pieces = callsDragon || recruits ? ChatFormat::Pieces(ack.msg, ',') : std::vector<std::string>();
    if (recruits && pieces.size() < ChatContent::recruitingPieces) return nullptr;
    const std::string text = pieces.empty() ? ack.msg : AnnouncedText(recruits ? recruitingText : ack.msgType, pieces);
    const auto line =
        std::make_shared<FriendChatInfo>(callsDragon ? 0 : ack.id, text, ack.area, time, ChatType(ack.type), ack.title);
    if (line->id != 0) {
        line->icon = ack.icon;
        line->name = ack.name;
        line->level = ack.level;
    }
    line->msgType = ack.msgType;
    line->kingdom = ack.kingdom;
    line->rank = ack.rank;
    line->ParamList = pieces;
    return line;
}

}  // namespace

ChatService& Chats() { return *FriendManager::Instance->chats; }

void ChatService::Init() {
    using Self = ChatService;
    messages_.Register(this, &Self::OnLoadChatAck, &Self::OnLoadOffFriendChatAck, &Self::OnWorldChatListAck,
                       &Self::OnWorldChatLoadMsgAck, &Self::OnWorldChatSystemMsgAck, &Self::OnWorldChatPartnerAck);
    mEventListener.RegisterEvent(GeneratorType::ReConnectBegin, [this] { mDicChatInfoList.clear(); });
}

void ChatService::Clear() {
    messages_.UnRegisterAll();
    mEventListener.UnRegister(GeneratorType::ReConnectBegin);
    mChatMsgs.clear();
    toLoad_.clear();
    mDicChatInfoList.clear();
    mListNewMsgID.clear();
    mListFriendChatGroup.clear();
}

// ---- channels

const ChatLines& ChatService::GetWorldChatMsg(ChatType type, std::int64_t partner) const {
    return type == ChatType::siliao && partner > 0 ? GetChatMsgByID(partner) : linesOf(mDicChatInfoList, type);
}

ChatLines ChatService::GetMainWorldChat() const {
    ChatLines newest;
    const auto consider = [&newest](const ChatLines& lines) {
        for (const ChatPtr& line : lines) {
            const auto older = [&line](const ChatPtr& other) { return other->creatTime <= line->creatTime; };
            newest.insert(std::ranges::find_if(newest, older), line);
            if (newest.size() > 2) newest.pop_back();
        }
    };
    for (const auto& [partner, lines] : mChatMsgs) consider(lines);
    for (const auto& [channel, lines] : mDicChatInfoList) consider(lines);
    return newest;
}

void ChatService::AddWorldChat(const ChatPtr& line) {
    ChatLines& lines = mDicChatInfoList[line->type];
    lines.push_back(line);
    if (RemoveChat && lines.size() > keptLines) lines.erase(lines.begin(), lines.end() - keptLines);
    actionRefreshWorldChat(line);
}

// The lines that come with the sign-in count on from it, and so keep their order.
std::int64_t ChatService::nextLineTime() {
    const std::int64_t now = GameTime::CurrentTime();
    if (lastAddMsgTime == 0) lastAddMsgTime = now;
    return lastAddMsgTime < now ? now : ++lastAddMsgTime;
}

void ChatService::OnWorldChatLoadMsgAck(const NFMsg::WorldChatLoadMsgAck& ack) {
    if (mListReportPlayer.contains(ack.id)) return;
    const std::int64_t time = nextLineTime();
    if (IsAnnouncement(ack)) {
        for (const ChatPtr& line : ReadAnnouncements(ack)) AddWorldChat(line);
    } else if (const ChatPtr line = channelLine(ack, time)) {
        if (line->type == ChatType::combat && GetCurStageType() == StageType::CombatStage)
            Door::ShowPmText(line->id, line->Preview());
        AddWorldChat(line);
    }
}

void ChatService::OnWorldChatSystemMsgAck(const NFMsg::WorldChatSystemMsgAck& ack) {
    const NoticeBoardData* notice = row<NoticeBoardData>(ack.configid);
    if (!notice) return Debuger::LogError(engine::join("NoticeBoardData is NULL,ID:", ack.configid));
    std::vector<std::string> shown;
    for (const std::string& parameter : ack.chatparams) shown.push_back(engine::literal(parameter));
    for (int i = 0; notice->isShowScreen == 1 && i < notice->count; ++i)
        GameNotice::ShowSystemNotcie(LanguageManager::GetLanguageFormatted(notice->desLID, shown));
    AddWorldChat(lineOfNow(0, AnnouncedText(notice->desLID, ack.chatparams), ChatType::systemchat, 0));
}

// ---- writing

void ChatService::Say(ChatType type, std::int64_t partner, std::string_view text, int hero) {
    if (type != ChatType::siliao) return SendWorldChatMsg(text, type, hero ? ChatContent::hero + hero : 0);
    // The server echoes no private line.
    const TeamManager& team = *TeamManager::Instance;
    const std::string travelling = ChatFormat::ToWire(text);
    const ChatPtr line = lineOfNow(team.id, travelling, type, team.Title());
    line->name = team.name;
    AddChatMsg(partner, line);
    NetworkManager::Instance().ImportantSend(
        NFMsg::SendChatReq{.id = partner, .msg = travelling, .partner = ChatContent::hero + hero});
}

void ChatService::SendWorldChatMsg(std::string_view text, ChatType type, int msgType) {
    const bool isQuestion = msgType / 1000 == ChatContent::question / 1000;  // its answers stand one below the other
    NetworkManager::Instance().ImportantSend(NFMsg::WorldChatSendMsgReq{.id = TeamManager::Instance->id,
                                                                        .type = int(type),
                                                                        .msgType = msgType,
                                                                        .msg = ChatFormat::ToWire(text, isQuestion)});
}

// ---- private chats

const ChatLines& ChatService::GetChatMsgByID(std::int64_t partner) const { return linesOf(mChatMsgs, partner); }

// Once: the answer brings all of them.
void ChatService::LoadFriendChat(std::int64_t partner) {
    const auto known = toLoad_.try_emplace(partner, GetChatMsgByID(partner).empty()).first;
    if (!std::exchange(known->second, false)) return;
    mChatMsgs.erase(partner);
    Send(NFMsg::LoadFriendChatReq{.id = partner});
}

bool ChatService::ShowMark(std::int64_t partner) const { return std::ranges::count(mListNewMsgID, partner) > 0; }

void ChatService::AddChatMsg(std::int64_t partner, const ChatPtr& line) {
    mChatMsgs[partner].push_back(line);
    actionGetFrienfChat(partner);
}

void ChatService::markUnread(std::int64_t partner) {
    if (!ShowMark(partner)) mListNewMsgID.push_back(partner);
    TeamManager::Instance->OperaNewMsg(CityEventType::FriendSiliao, true);
}

void ChatService::OnWatchedChat(std::int64_t partner) {
    std::erase(mListNewMsgID, partner);
    for (FriendChatGroup& recent : mListFriendChatGroup)
        if (recent.id == partner) recent.isNew = false;
    if (mListNewMsgID.empty()) TeamManager::Instance->OperaNewMsg(CityEventType::FriendSiliao, false);
    actionRefeshMark();
}

void ChatService::ForgetPrivateChat(std::int64_t partner) {
    mChatMsgs.erase(partner);
    toLoad_.erase(partner);
    OnWatchedChat(partner);
}

void ChatService::OnLoadChatAck(const NFMsg::LoadChatAck& ack) {
    const TeamManager& team = *TeamManager::Instance;
    if (!ack.me) {
        markUnread(ack.id);
        if (friends.FriendCount() == 0) friends.QueryFriend();
    }
    RefreshFriendChat(ack.id);
    const ChatFace partner = SetFriendChat(ack.id);
    if (partner.icon == 0 || partner.level == 0) QueryWorldChatMsg(ack.id, false, false);
    const ChatPtr line = lineOfNow(ack.me ? team.id : ack.id, ack.chatMsg, ChatType::siliao, ack.title);
    line->rank = ack.rank;
    line->name = ack.me ? team.name : partner.name;  // never the one that the line claims
    AddChatMsg(ack.id, line);
    if (!line->name.empty()) actionRefreshWorldChat(line);  // else when his name is known
    actionRefeshMark();
}

void ChatService::OnLoadOffFriendChatAck(const NFMsg::LoadOffFriendChatAck& ack) {
    for (const std::int64_t partner : ack.friendid) {
        toLoad_[partner] = true;
        markUnread(partner);
        RefreshFriendChat(partner);
        if (SetFriendChat(partner).name.empty()) QueryWorldChatMsg(partner, false, false);
    }
    if (!ack.friendid.empty() && friends.FriendCount() == 0) friends.QueryFriend();
    actionRefeshMark();
}

// ---- recent partners

bool ChatService::FriendChatDot() const { return std::ranges::any_of(mListFriendChatGroup, &FriendChatGroup::isNew); }

void ChatService::RefreshFriendChat(std::int64_t partner, bool isNew) {
    const auto known = std::ranges::find(mListFriendChatGroup, partner, &FriendChatGroup::id);
    if (known != mListFriendChatGroup.end())
        known->isNew = isNew;
    else
        mListFriendChatGroup.push_back({SetFriendChat(partner), partner, isNew});
}

void ChatService::RemoveFriendChat(std::int64_t partner) {
    Send(NFMsg::RemoveWorldChatReq{.id = partner});
    std::erase_if(mListFriendChatGroup, [partner](const FriendChatGroup& one) { return one.id == partner; });
    OnWatchedChat(partner);
}

std::int64_t ChatService::NeighbourOf(std::int64_t partner) const {
    const auto& all = mListFriendChatGroup;
    const auto place = std::size_t(std::ranges::find(all, partner, &FriendChatGroup::id) - all.begin());
    if (place + 1 < std::min(all.size(), mostPartners - 1)) return all[place + 1].id;
    return place > 0 ? all[place - 1].id : 0;
}

void ChatService::OnWorldChatListAck(const NFMsg::WorldChatListAck& ack) {
    mListFriendChatGroup.clear();
    for (const NFMsg::MsgWorldChat& one : ack.list)
        mListFriendChatGroup.push_back(
            {{.icon = one.icon, .level = one.leve, .name = one.name}, one.id, ShowMark(one.id)});
}

// ---- other players

ChatFace ChatService::SetFriendChat(std::int64_t player) const {
    if (const auto asked = mDicWorldChatPartnerInfo.find(player); asked != mDicWorldChatPartnerInfo.end())
        return {asked->second.icon, asked->second.level, asked->second.area, asked->second.name};
    if (const FriendPtr known = friends.GetFriendOrMentor(player))
        return {known->headID(), known->Level(), known->Area(), known->mName()};
    const auto recent = std::ranges::find(mListFriendChatGroup, player, &FriendChatGroup::id);
    return recent == mListFriendChatGroup.end() ? ChatFace() : ChatFace(*recent);
}

void ChatService::QueryWorldChatMsg(std::int64_t player, bool siliao, bool showTip) {
    if (showTip)
        AwaitAnswer(
            actionRefreshFriendChat,
            [this, siliao](std::int64_t id) { Door::OpenPlayerTip(mDicWorldChatPartnerInfo.at(id), siliao); },
            [player](std::int64_t id) { return id == player; });
    Send(NFMsg::WorldChatPartnerReq{.id = player});
}

void ChatService::OnWorldChatPartnerAck(const NFMsg::WorldChatPartnerAck& ack) {
    const ChatLines& world = GetWorldChatMsg(ChatType::world);
    const auto written = std::ranges::find(world, ack.id, &FriendChatInfo::id);
    mDicWorldChatPartnerInfo[ack.id] = {ack, written == world.end() ? 0 : (*written)->areaid};
    for (FriendChatGroup& recent : mListFriendChatGroup)
        if (recent.id == ack.id) recent = {SetFriendChat(ack.id), ack.id, recent.isNew};
    for (const ChatPtr& line : GetChatMsgByID(ack.id))
        if (line->id == ack.id && std::exchange(line->name, ack.name).empty()) actionRefreshWorldChat(line);
    actionRefreshFriendChat(ack.id);
}

void ChatService::ReportPlayer(std::int64_t player) {
    mListReportPlayer.insert(player);
    for (auto& [channel, lines] : mDicChatInfoList)
        std::erase_if(lines, [player](const ChatPtr& line) { return line->id == player; });
    Send(NFMsg::ReportPlayerReq{.id = player});
    actionReporePlayer();
}

// ---- doors

engine::Subscription Door::OnWorldChat(std::function<void(const ChatPreview&)> hear) {
    if (!FriendManager::Instance) return {};
    return Chats().actionRefreshWorldChat.add([hear](const ChatPtr& line) { hear(line->Preview()); });
}

engine::Subscription Door::OnPlayerReported(std::function<void()> then) {
    return FriendManager::Instance ? Chats().actionReporePlayer.add(std::move(then)) : engine::Subscription();
}

std::vector<ChatPreview> Door::MainWorldChat() {
    std::vector<ChatPreview> previews;
    if (!FriendManager::Instance) return previews;
    for (const ChatPtr& line : Chats().GetMainWorldChat()) previews.push_back(line->Preview());
    return previews;
}

bool Door::HasFriendChatDot() { return FriendManager::Instance && Chats().FriendChatDot(); }
void Door::QueryPlayerCard(std::int64_t player) { Chats().QueryWorldChatMsg(player, false, true); }

}  // namespace game
