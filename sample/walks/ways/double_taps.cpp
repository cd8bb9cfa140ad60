// The second tap of a double one is not meant for what the first has brought.
#include "engine/ui/input.h"
#include "hero/book/partner_book_window.h"
#include "sample/walks/support/walk.h"
#include "social/mail/mail_manager.h"

namespace game {
namespace {

void doubleTap(sample::Play& play, const sample::Target& target) {
    constexpr int finger = 5;
    play.seconds(1);
    const auto at = target.pixel();
    if (!at) play.fail(engine::join("no finger can reach ", target.name()));
    for (int tap = 0; tap < 2; ++tap) {
        ui::touchDown(finger, at->x, at->y);
        play.frames();
        ui::touchUp(finger, at->x, at->y);
        play.frames(4);
    }
    play.seconds(1);
}

}  // namespace

WALK(DoubleTaps) {
    doubleTap(*this, "MainWindow/hero");
    MUST(opened<PartnerBookWindow>());
    station("heroes");
    tap("PartnerBookWindow/close");

    tap("scene:mail");
    tap("MailWindow/claimAll");
    window("PrizeWindow");
    seconds(0.6);
    tap(Vec2(40, 40));
    const std::size_t mails = MailManager::Instance->MailList().size();
    MUST(mails >= 2);
    doubleTap(*this, "MailItemUI#0/action");
    MUST_EQ(MailManager::Instance->MailList().size(), mails - 1);
    station("one mail deleted");
}

}  // namespace game
