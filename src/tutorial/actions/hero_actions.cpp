// Actions on the hero book and the hero's window.
#include "hero/book/partner_book_window.h"
#include "hero/detail/partner_window.h"
#include "model/hero/partner_info.h"
#include "player/partner_returns.h"
#include "player/team_manager.h"
#include "tutorial/actions/overlay_action.h"

namespace game {

namespace {

// Points the player at widgets of the hero book and the hero's window, and sets which hero the
// book puts first. The overlay actions turn a hero's config into the path of its cell and hand
// that to demandTap, which ends the step on the tap. CheckTutorialStarUp stores its choice in
// partner_sort_config, where TutorialShowStarUpPartner reads it back to find the cell, so a lesson
// that relies on the choice has to run the check first.
std::string bookCellOf(const std::string& config) {
    return engine::join("UIRoot(Clone)/PartnerBookWindow(Clone)/scroll/", config, "/UnlockedBookUI(Clone)/root");
}

struct TutorialShowForgeEquip : OverlayAction {
    MACHINE_ACTION(TutorialShowForgeEquip)
    void build(TutorialWindow& overlay) override {
        const auto* window = OpenedWindow<PartnerWindow>();
        if (!window || !window->Hero()) return;
        // Slots are numbered from 1 and the list from 0, hence the + 1: if slots 1 and 2 are empty
        // and 3 is worn, the loop stops at 2, the third entry.
        std::size_t slot = 0;
        while (slot < window->mEquipUIList.size() && !window->Hero()->GetEquip(int(slot) + 1)) ++slot;
        // With six entries and nothing worn, slot ends at 6 and 6 % 6 gives 0.
        const auto& shown = window->mEquipUIList[slot % window->mEquipUIList.size()];  // the first, if all are empty
        demandTap(overlay, shown->object().getInChildren<ui::TouchArea>()->object().path());
    }
};

struct TutorialShowForgePartner : OverlayAction {
    MACHINE_ACTION(TutorialShowForgePartner)
    void build(TutorialWindow& overlay) override {
        // The book must be open by the time the state is entered, as build runs just once here;
        // without it no tap is demanded.
        if (auto* book = OpenedWindow<PartnerBookWindow>())
            demandTap(overlay, bookCellOf(book->GetFirstPartnerConfig()));
    }
};

struct TutorialShowStarUpPartner : OverlayAction {
    MACHINE_ACTION(TutorialShowStarUpPartner)
    void build(TutorialWindow& overlay) override {
        demandTap(overlay, bookCellOf(std::to_string(TeamManager::Instance->returns->partner_sort_config)));
    }
};

// Chooses the hero for the lesson on stars, who then comes first in the book.
struct CheckTutorialStarUp : engine::MachineAction {
    MACHINE_ACTION(CheckTutorialStarUp)
    VALUE(int, PartnerConfig, 0)  // 0: the first who can
    VALUE(bool, SetPartner, false)
    EVENT(Exist)
    EVENT(NotExist)

    void onEnter() override {
        // Without SetPartner the stored choice is cleared to 0, and a fixed PartnerConfig is
        // stored without asking whether that hero can gain a star. Both send Exist at once; only
        // the search goes on below.
        if (!SetPartner || PartnerConfig != 0) return putFirst(SetPartner ? PartnerConfig() : 0);
        for (const int starter : {101, 102, 202, 301}) {
            const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(starter);
            // One of these four above one star is enough for NotExist, and no hero is chosen then.
            // Those the player lacks, or has at star 1, don't count.
            if (!hero || hero->Star() <= 1) continue;
            send(NotExist);
            return finish();
        }
    }

    void onUpdate() override {
        // onEnter has already answered these cases. Otherwise the search repeats on each update
        // until some hero can gain a star.
        if (!SetPartner || PartnerConfig != 0) return;
        const auto ready = TeamManager::Instance->GetPartnerList(&PartnerInfo::CanStarUp);
        if (!ready.empty()) putFirst(ready.front()->ConfigID());
    }

    void putFirst(int config) const {
        // Scrolls back to the start, where the chosen hero will stand.
        if (auto* book = OpenedWindow<PartnerBookWindow>()) book->mScroll->ResetPosition();
        TeamManager::Instance->returns->partner_sort_config = config;
        send(Exist);
    }
};

struct TutorialBookWndDrag : engine::MachineAction {
    MACHINE_ACTION(TutorialBookWndDrag)
    VALUE(bool, SetPartner, false)  // its list can be dragged

    void onEnter() override {
        // Leaving the state doesn't undo this, so a list locked here needs a later action to
        // release it.
        if (auto* book = OpenedWindow<PartnerBookWindow>()) book->SetDragEnable(SetPartner);
    }
};

}  // namespace

}  // namespace game
