#include "hero/comments/partner_msg_manager.h"

#include "content/cells.h"
#include "engine/base/log.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "wire/number.h"

namespace game {
namespace {

const GameDataEntry<PartnerMsgManager> partnerMsgEntry{"PartnerMsgManager"};

constexpr int commentPosted = 37, commentRefused = 38, likeRefused = 39;

// "id|text|likes|liked&..."
std::vector<PartnerMsgStruc> analysisMsg(std::string_view entries) {
    std::vector<PartnerMsgStruc> comments;
    bool unreadable = false;
    for (const std::string_view entry : split(entries, '&')) {
        const auto fields = split(entry, '|');
        if (entry == " " || (!fields.empty() && fields[0] == "0")) continue;
        PartnerMsgStruc one;
        if (fields.size() < 4 || !wire::readNumber(fields[2], one.upCount) || !wire::readNumber(fields[3], one.iszan)) {
            unreadable = true;
            continue;
        }
        one.id = fields[0];
        one.msg = fields[1];
        comments.push_back(std::move(one));
    }
    if (unreadable) engine::error("The comment board sent entries that can't be read");
    return comments;
}

// The marks that separate the replies become their full-width forms.
std::string withoutSeparators(std::string_view text) {
    std::string safe;
    for (const char letter : text)
        safe += letter == '#' ? "＃" : letter == '&' ? "＆" : letter == '|' ? "｜" : std::string(1, letter);
    return safe;
}

}  // namespace

void PartnerMsgManager::Clear() {
    mDicDiscuss.clear();
    signedIn_ = std::make_shared<bool>();
}

void PartnerMsgManager::Ask(const char* path, int partner, WebLoader::Form form, Reader read) {
    form.insert(form.begin(),
                {{"user", std::to_string(TeamManager::Instance->id)}, {"partner", std::to_string(partner)}});
    WebLoader::Instance->DownLoadPlatform(
        path, 0, std::move(form),
        [path, read = std::move(read), signedIn = std::weak_ptr(signedIn_)](
            WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
            if (signedIn.expired() || result != WWWFormResult::success || text == "0" || text.empty()) return;
            if (!read(split(text, '#'))) engine::error("Can not read the reply of ", path);
        });
}

PartnerDiscussMsgStruc* PartnerMsgManager::BoardOf(std::string_view partner) {
    const auto found = mDicDiscuss.find(wire::readNumber<int>(partner).value_or(0));
    return found == mDicDiscuss.end() ? nullptr : &found->second;
}

void PartnerMsgManager::QueryDiscuss(int partner, int list) {
    Ask("xq7/xq7_partner_discuss_query.php?", partner, {{"type", std::to_string(list)}},
        [this](const Fields& fields) { return OnBoard(fields); });
}

// hero, own rating, up, down, comments, their number, list
bool PartnerMsgManager::OnBoard(const Fields& fields) {
    using wire::readNumber;
    PartnerDiscussMsgStruc fresh;
    if (fields.size() < 7) return true;
    if (!readNumber(fields[0], fresh.id) || !readNumber(fields[1], fresh.type) ||
        !readNumber(fields[2], fresh.upCount) || !readNumber(fields[3], fresh.downCount) ||
        !readNumber(fields[5], fresh.maxCount) || !readNumber(fields[6], fresh.listtype))
        return false;
    PartnerDiscussMsgStruc& board = mDicDiscuss[fresh.id];
    if (fields[4] == "0") {
        fresh.msgListredu = std::move(board.msgListredu);
        fresh.msgListzuixin = std::move(board.msgListzuixin);
    } else {
        fresh.ListOf(fresh.listtype) = analysisMsg(fields[4]);
    }
    board = std::move(fresh);
    actionPartnerDiscuss(board, 1);
    return true;
}

void PartnerMsgManager::GetNextPage(int partner, int list, int page) {
    const auto found = mDicDiscuss.find(partner);
    if (found == mDicDiscuss.end()) return;
    PartnerDiscussMsgStruc& board = found->second;
    if (std::ssize(board.ListOf(list)) < page * PAGECOUNT)
        return Ask("xq7/xq7_partner_discuss_rank.php?", partner,
                   {{"type", std::to_string(list)}, {"start", std::to_string((page - 1) * PAGECOUNT)}},
                   [this, page](const Fields& fields) { return OnPage(fields, page); });
    board.listtype = list;
    actionPartnerDiscuss(board, page);
}

// hero, list, comments
bool PartnerMsgManager::OnPage(const Fields& fields, int page) {
    PartnerDiscussMsgStruc* board = fields.size() >= 3 ? BoardOf(fields[0]) : nullptr;
    if (!board) return true;
    if (!wire::readNumber(fields[1], board->listtype)) return false;
    std::vector<PartnerMsgStruc>& known = board->ListOf(board->listtype);
    for (PartnerMsgStruc& comment : analysisMsg(fields[2]))
        if (!std::ranges::count(known, comment.id, &PartnerMsgStruc::id)) known.push_back(std::move(comment));
    actionPartnerDiscuss(*board, page);
    return true;
}

void PartnerMsgManager::SendGood(int partner, const std::string& comment) {
    Ask("xq7/xq7_partner_discuss_good.php", partner, {{"talkid", comment}},
        [this](const Fields& fields) { return OnGood(fields); });
}

// "false", or hero, comment, likes
bool PartnerMsgManager::OnGood(const Fields& fields) {
    if (fields.size() == 1 && fields[0] == "false") {
        GameNotice::ShowNotcie(likeRefused);
        return true;
    }
    PartnerDiscussMsgStruc* board = fields.size() >= 3 ? BoardOf(fields[0]) : nullptr;
    int likes = 0;
    if (!board || !wire::readNumber(fields[2], likes)) return false;
    for (auto* list : {&board->msgListredu, &board->msgListzuixin})
        if (const auto liked = std::ranges::find(*list, fields[1], &PartnerMsgStruc::id); liked != list->end()) {
            liked->upCount = likes;
            liked->iszan = 1;
        }
    actionPartnerDiscuss(*board, 0);
    return true;
}

void PartnerMsgManager::SendTalk(int partner, std::string_view text) {
    Ask("xq7/xq7_partner_discuss_talk.php?", partner, {{"talk", withoutSeparators(text)}}, [](const Fields& fields) {
        if (fields == Fields{"true"}) GameNotice::ShowNotcie(commentPosted);
        if (fields == Fields{"false"}) GameNotice::ShowNotcie(commentRefused);
        return true;
    });
}

void PartnerMsgManager::PingJia(int partner, int rating) {
    Ask("xq7/xq7_partner_discuss.php?", partner, {{"press", std::to_string(rating)}},
        [this](const Fields& fields) { return OnRating(fields); });
}

// hero, own rating, up, down
bool PartnerMsgManager::OnRating(const Fields& fields) {
    PartnerDiscussMsgStruc* board = fields.size() >= 4 ? BoardOf(fields[0]) : nullptr;
    if (!board || !wire::readNumber(fields[1], board->type) || !wire::readNumber(fields[2], board->upCount) ||
        !wire::readNumber(fields[3], board->downCount))
        return false;
    actionPartnerDiscuss(*board, 0);
    return true;
}

}  // namespace game
