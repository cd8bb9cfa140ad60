// The web services about heroes: the comment board, and the figures of what players put beside a hero.
#include <algorithm>

#include "engine/base/log.h"
#include "sample/server/local_server.h"
#include "sample/server/web.h"
#include "wire/number.h"

namespace sample {
namespace {

struct HeroBoard {
    struct Comment {
        int id, likes;
        std::string text;
        bool liked = false;
    };
    std::vector<Comment> comments;  // the oldest first
    int rating = 0;                 // the player's own

    HeroBoard() {
        constexpr const char* sayings[] = {
            "Carried me through chapter three. Worth every contract.",
            ("Slow to start, but once the second ability is raised nobody gets past. Put a healer right behind and "
             "keep a card for the third round."),
            "Read the story. I laughed.",
            "Better in the arena than in the campaign.",
            "Needs good boots before anything else.",
            "Five stars at last!",
            "Don't overlook the bonds: they add up."};
        for (int id = 1; id <= 75; ++id) comments.push_back({id, id * 37 % 101, sayings[id % std::size(sayings)]});
    }

    std::string page(int list, int start) const {
        std::vector<Comment> sorted(comments.rbegin(), comments.rend());
        if (list == 1) std::ranges::stable_sort(sorted, std::greater(), &Comment::likes);
        std::string text;
        for (int i = std::max(0, start); i < std::ssize(sorted) && i - start < 30; ++i) {
            const Comment& one = sorted[std::size_t(i)];
            text += engine::join(one.id, "|", one.text, "|", one.likes, "|", int(one.liked), "&");
        }
        return text.empty() ? "0" : text;
    }

    std::string ratings() const { return engine::join(rating, "#", 214 + (rating == 1), "#", 17 + (rating == 2)); }
};

struct HeroBoards {
    std::map<std::string, HeroBoard> byHero;
};

HeroBoard& boardAsked(const WebRequest& request) {
    return request.server.common.of<HeroBoards>().byHero[request["partner"]];
}
int formNumber(const WebRequest& request, const char* field) {
    return wire::readNumber<int>(request[field]).value_or(0);
}

const WebAnswer wholeBoard("xq7/xq7_partner_discuss_query.php", [](const WebRequest& request) {
    const HeroBoard& board = boardAsked(request);
    const int list = formNumber(request, "type");
    return engine::join(request["partner"], "#", board.ratings(), "#", board.page(list, 0), "#", board.comments.size(),
                        "#", list);
});

const WebAnswer boardPage("xq7/xq7_partner_discuss_rank.php", [](const WebRequest& request) {
    const int list = formNumber(request, "type");
    return engine::join(request["partner"], "#", list, "#",
                        boardAsked(request).page(list, formNumber(request, "start")));
});

const WebAnswer likeComment("xq7/xq7_partner_discuss_good.php", [](const WebRequest& request) -> std::string {
    auto& comments = boardAsked(request).comments;
    const auto one = std::ranges::find(comments, formNumber(request, "talkid"), &HeroBoard::Comment::id);
    if (one == comments.end() || std::exchange(one->liked, true)) return "false";
    return engine::join(request["partner"], "#", one->id, "#", ++one->likes);
});

const WebAnswer postComment("xq7/xq7_partner_discuss_talk.php", [](const WebRequest& request) -> std::string {
    auto& comments = boardAsked(request).comments;
    if (request["talk"].empty()) return "false";
    comments.push_back({int(comments.size()) + 1, 0, request["talk"]});
    return "true";
});

const WebAnswer rateHero("xq7/xq7_partner_discuss.php", [](const WebRequest& request) {
    HeroBoard& board = boardAsked(request);
    board.rating = formNumber(request, "press");
    return request["partner"] + "#" + board.ratings();
});

const WebAnswer heroFigures("xq7/xq7_data_statistical_get.php", [](const WebRequest&) {
    return std::string("300|1002,200;1003,141;1005,100;1011,64|200|1,104;3,58;2,22|150|1,81;4,42;2,18");
});

}  // namespace
}  // namespace sample
