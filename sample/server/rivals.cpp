#include "sample/server/rivals.h"

#include <algorithm>

#include "sample/server/hero/heroes.h"

namespace sample {
namespace {

NFMsg::MsgFormationPartner listed(const NFMsg::MsgPartner& hero) {
    return {.patnerid = hero.configID, .star = hero.star, .level = hero.level, .cloth = hero.cloth};
}

Rival makeRival(int number) {
    static constexpr const char* names[rivalCount] = {
        "Isolde", "Corvin", "Maeve", "Tobias", "Sable",  "Fenwick", "Nerys", "Osric",  "Linnet", "Dunstan",
        "Briar",  "Emrys",  "Petra", "Alder",  "Sorrel", "Quill",   "Hazel", "Merrin", "Tamsin", "Pip"};
    constexpr int heroKinds = 16, cells[] = {1, 2, 3, 6, 8};
    Rival made{.id = (100 + number) * 10000 + 1,
               .name = names[number - 1],
               .head = (1 + number % 4) * 100000 + 1 + number * 3 % heroKinds,
               .level = 46 - number};
    const int heroes = number > 15 ? 3 : 5;  // who has just found his way to the arena can beat the last ones
    for (int i = 0; i < heroes; ++i) {
        const int config = 1001 + (number * 3 + i * 5) % heroKinds;
        made.heroes.push_back(makeHero(made.id * 10 + i, config, 27 - number, 3 - (number - 1) / 7));
        made.heroes.back().formation = cells[i];
        made.team.push_back(listed(made.heroes.back()));
    }
    return made;
}

}  // namespace

const Rival& rival(int number) {
    static const auto all = [] {
        std::vector<Rival> made;
        for (int one = 1; one <= rivalCount; ++one) made.push_back(makeRival(one));
        return made;
    }();
    return all[std::size_t(number - 1) % all.size()];
}

const Rival* findRival(std::int64_t id) {
    for (int number = 1; number <= rivalCount; ++number)
        if (rival(number).id == id) return &rival(number);
    return nullptr;
}

std::vector<Ranked> board(Session& session, int ownScore, int best) {
    std::vector<Ranked> all;
    for (int number = 1; number <= rivalCount; ++number) {
        const Rival& one = rival(number);
        const int score = int(std::int64_t(best) * (rivalCount + 1 - number) / rivalCount);
        all.push_back({one.id, one.name, one.head, one.level, score, 0, one.team});
    }
    if (ownScore != 0) {
        Heroes heroes(session);
        const NFMsg::UserAck& user = heroes.stock.state.user;
        all.push_back({session.player->id, user.name, user.head, user.level, ownScore, 0, {}});
        for (const NFMsg::MsgFormationPos& place : heroes.stock.state.formations.at(0).pos)
            if (const NFMsg::MsgPartner* hero = heroes.find(place.partnerid)) all.back().team.push_back(listed(*hero));
    }
    std::ranges::stable_sort(all, std::greater(), &Ranked::score);
    int place = 0;
    for (Ranked& one : all) one.place = ++place;
    return all;
}

}  // namespace sample
