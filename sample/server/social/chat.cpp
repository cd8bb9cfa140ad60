// Channels, which echo what the player says, and private chats, in which the other always answers.
#include "sample/server/social/chat.h"

#include "sample/server/kingdom/kingdom.h"
#include "sample/server/social/cards.h"
#include "sample/server/stock.h"
#include "schema/chat.wire.h"

namespace sample {
namespace {

constexpr int worldChannel = 0;

struct ChannelLines {  // that were said while he was there: he gets them again at the next sign-in
    std::vector<NFMsg::WorldChatLoadMsgAck> lines;
    bool othersCall = false;
};

void say(Session& session, NFMsg::WorldChatLoadMsgAck line) {
    session.send(line);
    session.player->of<ChannelLines>().lines.push_back(std::move(line));
}

NFMsg::WorldChatLoadMsgAck saidBy(const Rival& one, std::string text, int channel = worldChannel, int content = 0) {
    return {.id = one.id,
            .name = one.name,
            .icon = one.head,
            .level = one.level,
            .msg = std::move(text),
            .type = channel,
            .area = 1,
            .msgType = content};
}

const Loading earlierChats([](Session& session) {
    NFMsg::WorldChatListAck recent;
    for (const auto& [id, lines] : session.player->of<PrivateChats>().lines)
        if (const Rival* other = findRival(id)) recent.list.push_back({id, other->name, other->head, other->level});
    session.send(recent);
    if (auto& unread = session.player->of<PrivateChats>().unread; !unread.empty())
        session.send(NFMsg::LoadOffFriendChatAck{{unread.begin(), unread.end()}});
    session.send(saidBy(rival(1), R"([{"Text":"Good hunting, everybody!"}, {"Face":"@0"}])"));
    session.send(saidBy(rival(9), R"([{"Text":"Who is up for a duel?"}])"));
    session.send(saidBy(rival(12), R"([{"Text":"Cheap diamonds, ask me how"}, {"Face":"@3"}])"));
    for (const NFMsg::WorldChatLoadMsgAck& line : session.player->of<ChannelLines>().lines) session.send(line);
});

// A while after the sign-in one rival asks for help in the quiz, and one looks for members of his dungeon team.
const Loading callsOfOthers([](Session& session) {
    constexpr int systemChannel = 2, recruiting = 1, question = 2000;
    if (std::exchange(session.player->of<ChannelLines>().othersCall, true)) return;
    session.later(60, [](Session& session) {
        say(session, saidBy(rival(7), "What do gifts between friends give?\nA: Gold\nB: Diamonds\nC: Stamina",
                            worldChannel, question + 3));
        say(session, saidBy(rival(5), "18,Drakkel 1,1,18,90,2,3,4701,1", systemChannel, recruiting));
    });
});

const Answer<NFMsg::WorldChatSendMsgReq> sayInChannel([](Session& session, const NFMsg::WorldChatSendMsgReq& request) {
    say(session, saidBy(*anyPlayer(session, session.player->id), request.msg, request.type, request.msgType));
});

const Answer<NFMsg::SendChatReq> sayInPrivate([](Session& session, const NFMsg::SendChatReq& request) {
    if (!findRival(request.id)) return;
    auto& lines = session.player->of<PrivateChats>().lines[request.id];
    lines.push_back({.id = request.id, .chatMsg = request.msg, .me = true});
    lines.push_back({.id = request.id, .chatMsg = R"([{"Text":"Good to hear from you!"}, {"Face":"@4"}])"});
    session.send(lines.back());
});

const Answer<NFMsg::LoadFriendChatReq> storedLines([](Session& session, const NFMsg::LoadFriendChatReq& request) {
    const auto& all = session.player->of<PrivateChats>().lines;
    session.player->of<PrivateChats>().unread.erase(request.id);
    if (const auto stored = all.find(request.id); stored != all.end())
        for (const NFMsg::LoadChatAck& line : stored->second) session.send(line);
});

const Answer<NFMsg::WorldChatPartnerReq> chatPartner([](Session& session, const NFMsg::WorldChatPartnerReq& request) {
    const auto player = anyPlayer(session, request.id);
    if (!player) return;
    const NFMsg::QueryServiceRankAck card = cardOf(session, *player);
    session.send(NFMsg::WorldChatPartnerAck{.id = card.id,
                                            .name = card.name,
                                            .icon = card.head,
                                            .level = card.level,
                                            .country = kingdomOf(session, card.id).id,
                                            .jjrank = card.arena_rank,
                                            .ybcount = card.partner_count,
                                            .countryname = card.kingdom});
});

}  // namespace
}  // namespace sample
