// The formation window's hero list, its sources, and the items for a chosen hero.
#include "doors/arena.h"
#include "doors/hero.h"
#include "doors/seasonal.h"
#include "doors/social.h"
#include "doors/team_dungeon.h"
#include "formation/window/array_window.h"
#include "formation/window/editor_parts.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr std::size_t healing = 0, reviving = 1;

bool itemFits(std::size_t item, std::optional<int> hpRate) {
    return hpRate && (item == reviving ? *hpRate <= 0 : *hpRate > 0 && *hpRate < 10000);
}

}  // namespace

void ArrayWindow::initHeroList() {
    for (const auto& button : mFriendBtns) button->SetInfo("grxx-js2", "grxx-js1", {}, {});
    filter_.Init(mListCareerUI, [this] {
        Rules().choicePartner = nullptr;
        RefreshPartners();
    });
    InitHeroList(
        *mScrollPartner, [this](const PartnerInfo& hero) { return Rules().Look(hero); },
        [this](const PartnerPtr& hero) { OnClickPartner(hero); });
    mEternalFinalItemUI1->actionClickInfo = [this](const IconPtr&) { OnClickUseItem(healing); };
    mEternalFinalItemUI2->actionClickInfo = [this](const IconPtr&) { OnClickUseItem(reviving); };
}

void ArrayWindow::RefreshPartners() {
    ShowHeroes(*mScrollPartner, mLabNoPartner->object(), filter_, Rules().SourceHeroes());
    RefreshItem();
}

void ArrayWindow::refreshHeroCells() {
    mScrollPartner->RefreshCurrent(true);
    RefreshItem();
}

void ArrayWindow::OnChooseRace() { filter_.ChooseRaces(); }

// ---- sources

void ArrayWindow::ChangePartnerType(HeroSource source) {
    const bool friends = Rules().OffersFriends();
    Rules().source = source == HeroSource::friends && !friends ? HeroSource::own : source;
    mFriendBtns.at(std::size_t(HeroSource::friends))->object().setActive(friends);
    const float places[] = {friends ? -158.f : -54.f, -54, 51};
    for (std::size_t i = 0; i < std::size(places); ++i) {
        PlaceX(&mFriendBtns.at(i)->object(), places[i]);
        mFriendBtns[i]->RefreshSelect(HeroSource(i) == Rules().source);
    }
    RefreshPartners();
}

void ArrayWindow::chooseSource(HeroSource source) {
    GameUtils::PlaySound("page");
    if (source == Rules().source) return;
    ChangePartnerType(source);
    if (param_.braveId == 0) return;
    if (source == HeroSource::friends) Door::QueryFriendPartnerList(param_.braveId);
    if (source == HeroSource::teacher) Door::QueryTeacherPartnerList(param_.braveId);
}

void ArrayWindow::OnCliskSelf() { chooseSource(HeroSource::own); }
void ArrayWindow::OnCliskFriend() { chooseSource(HeroSource::friends); }
void ArrayWindow::OnClickTeacher() { chooseSource(HeroSource::teacher); }

// ---- a tap on a hero

void ArrayWindow::OnClickPartner(const PartnerPtr& hero) {
    if (!Door::CanClickArrayPartner() || Door::IsCompetitionMatching()) return;
    if (Rules().ChoosesHeroes())
        toggleChoice(hero);
    else if (!hero->IsFriend())
        Door::OpenPartner(hero);
}

void ArrayWindow::toggleChoice(const PartnerPtr& hero) {
    Rules().choicePartner = Rules().choicePartner == hero ? nullptr : hero;
    RefreshItem();
}

void ArrayWindow::OnClickShowPartnerWindow() {
    if (!Rules().choicePartner) return;
    GameUtils::PlaySound("page");
    Door::OpenPartner(Rules().choicePartner);
}

// ---- items

void ArrayWindow::RefreshItem() {
    const PartnerPtr hero = Rules().choicePartner;
    MarkRow(mTrSelect, *mScrollPartner, [hero](const ScrollItem& item) { return hero && item == ScrollItem(hero); });
    mTrEternalBtns->setActive(bool(hero));
    if (!hero) return;
    FinalItemUI* const cells[] = {mEternalFinalItemUI1, mEternalFinalItemUI2};
    for (const std::size_t which : {healing, reviving}) {
        const IntPair item = Rules().Items()[which];
        const bool fits = itemFits(which, Rules().HpRate(*hero));
        cells[which]->object().setActive(fits);
        if (!fits) continue;
        cells[which]->SetFinalItemUI(ItemInfo::NewItemInfo(item.first, item.second), item.second);
        cells[which]->labNum->object().setActive(true);
        if (item.second == 0) cells[which]->labNum->setText("0");
    }
}

void ArrayWindow::OnClickUseItem(std::size_t which) {
    constexpr int notEnough = 3035;
    const PartnerPtr hero = Rules().choicePartner;
    const IntPair held = Rules().Items()[which];
    const ItemInfoPtr item = hero ? ItemInfo::NewItemInfo(held.first, 1) : nullptr;
    if (!item) return;
    if (held.second == 0) return GameNotice::ShowNotcie(notEnough, item->Name());
    if (itemFits(which, Rules().HpRate(*hero))) Rules().UseItem(*hero, held.first);
}

}  // namespace game
