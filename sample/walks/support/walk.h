// A walk is a story in real taps, with what must be true at each station. `./test Walk.NAME` plays it unseen,
// `./run --auto NAME --shots DIR` draws its stations, and `./test Stray.NAME` goes on at random from its end.
//     WALK(MailClaim) {                                  // as player01, in the city
//         tap("MainWindow/mail");
//         MailWindow& mails = station<MailWindow>("list");
//         tap("MailCell#0/claim");
//         UNTIL(sees("Claimed"));
//         MUST_EQ(sent<NFMsg::ClaimMailReq>().size(), 1);
//         station("claimed");
//     }
//     WALK_FROM_START(MailEmpty) {                       // sets the server up first
//         player().of<Mails>().list.clear();
//         signIn();
// All that a walk can do: play.h.
#pragma once
#include <map>

#include "sample/walks/support/play.h"

namespace sample {

class Walk : public Play {
public:
    virtual void play() = 0;

    using Make = std::unique_ptr<Walk> (*)();
    static std::map<std::string, Make>& all() {
        static std::map<std::string, Make> walks;
        return walks;
    }
};

}  // namespace sample

#define WALK(name) SAMPLE_WALK(name, signIn())
#define WALK_FROM_START(name) SAMPLE_WALK(name, )

#define SAMPLE_WALK(name, start)                                                                    \
    struct name##Walk final : ::sample::Walk {                                                      \
        void story();                                                                               \
        void play() override {                                                                      \
            start;                                                                                  \
            story();                                                                                \
            check();                                                                                \
        }                                                                                           \
    };                                                                                              \
    static const auto name##WalkEntry = ::sample::Walk::all().emplace(                              \
        #name, []() -> std::unique_ptr<::sample::Walk> { return std::make_unique<name##Walk>(); }); \
    void name##Walk::story()
