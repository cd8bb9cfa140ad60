/*
 * Lets the player pick races on a working copy and writes them to the window memory only on OK.
 * Buttons, check marks and offeredRaces share one index, so their order must match. The first
 * entry of openRace is left out of the offer.
 */
#include "hero/book/select_race_window.h"

#include "content/hero_lookups.h"
#include "doors/hero.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SelectRaceWindow)

static constexpr auto offeredRaces = std::span(GameUtils::openRace).subspan<1>();

void Door::OpenSelectRace(std::function<void()> changed) {
    UIManager::Instance()->OpenWindowByParam<SelectRaceWindow>(std::move(changed));
}

void SelectRaceWindow::OnInitWindow() {
    for (std::size_t i = 0; i < std::min(mBtnList.size(), offeredRaces.size()); ++i) {
        const int race = offeredRaces[i];
        Node& button = *mBtnList[i];
        TouchListener::of(button).click = [this, race](Node&) { OnClickRace(race); };
        if (Node* icon = button.find("icon")) icon->getOrAdd<Sprite>().setSprite(GameUtils::GetCareerRaceIcon(race));
        if (Node* name = button.find("name")) name->getOrAdd<Label>().setText(GameUtils::GetCareerRaceName(race));
    }
}

void SelectRaceWindow::OnOpenWindow() {
    // Starts from the stored choice, so closing without OK drops the edits.
    racelist = TeamManager::Instance->memory->partnerBookRace;
    RefreshMarks();
}

void SelectRaceWindow::RefreshMarks() {
    for (std::size_t i = 0; i < std::min(mRaceList.size(), offeredRaces.size()); ++i)
        mRaceList[i]->setActive(std::ranges::count(racelist, offeredRaces[i]) > 0);
}

void SelectRaceWindow::OnClickRace(int race) {
    GameUtils::PlaySound("click");
    // A click on a chosen race removes it, since erase reports 1. Otherwise it is added: with {1,
    // 2} chosen, 3 gives {3} if isOnly is set and {1, 2, 3} if not.
    if (!std::erase(racelist, race)) {
        if (isOnly) racelist.clear();
        racelist.push_back(race);
    }
    RefreshMarks();
}

void SelectRaceWindow::OnToggleChange(bool several) {
    GameUtils::PlaySound("click");
    // Races already chosen stay when this changes; the next one added replaces them.
    isOnly = !several;
}

void SelectRaceWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    const bool all = racelist.size() >= offeredRaces.size();
    // Choosing every race is stored as an empty list, which the filter reads as no restriction. It
    // is written before the callback, so a list rebuilt there sees the new races.
    TeamManager::Instance->memory->partnerBookRace = all ? std::vector<int>() : racelist;
    if (callback) callback();
    Close();
}

void SelectRaceWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
