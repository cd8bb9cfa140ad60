#include "modes/mercenary/run/hero/dismissal.h"

#include "core/timers.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

void AskToDismiss(const PartnerPtr& hero, std::function<void()> done) {
    constexpr int askToDismiss = 3001, askAboutContracts = 3002;
    const auto dismiss = [hero, done](bool withContracts) {
        return [=] {
            MercenaryManager::Instance->MercenaryPartnerDrop(hero->id, withContracts);
            if (done) done();
        };
    };
    const auto agreed = [hero, dismiss] {
        if (MercenaryManager::Instance->GetItemCountByConfigID(hero->Contract()) < 1) return dismiss(false)();
        TimerManager::StartTimer(0.2f, TimeMode::Once, [=] {  // the first dialog has to close
            GameNotice::ShowConfrimWindow(askAboutContracts, dismiss(true), dismiss(false), {hero->Name()});
        });
    };
    const int refund = hero->GetDropMercenaryCoin(MercenaryManager::Instance->Rules());
    GameNotice::ShowConfrimWindow(askToDismiss, agreed, {}, {hero->Name(), std::to_string(refund)});
}

}  // namespace game
