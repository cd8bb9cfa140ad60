// Takes one way after another, and comes back to the city after each. A way must lead to a window, a page, a stage or
// a notice, log no error and leave no request unanswered. All that don't are told together, by finish().
#pragma once
#include <set>

#include "sample/walks/support/play.h"

namespace sample {

class Ways {
public:
    using Step = std::function<void()>;
    struct Way {
        std::string name;  // of its picture
        Step approach;     // from the city to where it begins; none: it begins there
        Step enter;
        std::function<bool()> arrived;  // for one that stays within its window
    };

    explicit Ways(Play& play) : play_(play) {}
    void take(const Way& way);
    void finish();

private:
    void follow(const Way& way);
    std::set<std::string> sight() const;
    void settle();
    bool isHome() const;
    void goHome();
    void recover();

    Play& play_;
    std::string faults_;
};

}  // namespace sample
