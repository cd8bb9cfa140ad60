#include "items/runes/sets/rune_exchange_tip.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "model/hero/partner_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/fun_manager.h"
#include "player/partner_returns.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunePartnerUI)
DEFINE_VIEW(RuneSetExCell)
DEFINE_VIEW(RuneExchangeTip)

void RunePartnerUI::OnShow(const PartnerPtr& hero) {
    mLabLevel->setText(hero->Level());
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(hero->QualityIcon());
    mSprUpRare->setSprite(hero->UpQualityIcon());
    const RuneStore::Suit suit = TeamManager::Instance->runes->GetRuneSuitByPartner(hero->id);
    const auto* item = suit.item ? row<BagItemData>(suit.item) : nullptr;
    mSprSuit->object().setActive(item != nullptr);
    if (!item) return;
    mSprSuit->setSprite(engine::join("fs-", item->value));
    mLabSuitCount->setText(suit.count);
}

void RunePartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    actionClickPartner(Data());
}

void RuneSetExCell::OnShow(const ListedRuneSet& entry) {
    mLabName->setText(engine::literal(RuneSetName(entry.set)));
    mSprBk->setSprite(entry.isSelected ? "wg-zd2" : "wg-zd1");
    const RunesBySlot runes = RunesOfSet(entry.set);
    for (std::size_t i = 0; i < runes.size(); ++i) infos[i]->Show(runes[i].get());
}

void RuneSetExCell::OnClicked() {
    GameUtils::PlaySound("click");
    onClicked(Data().set.index);
}

void RuneExchangeTip::onCreated() {
    for (SimpleBtn* tab : {mBtnRuneSet.get(), mBtnPartner.get()})
        tab->SetInfo("ybpj-an2", "ybpj-an1", {1, 1, 1, 1}, {1, 1, 1, 1});
    mScrollSet->WireCells<RuneSetExCell>([this](RuneSetExCell& cell) {
        cell.onClicked = [this](int index) {
            curIndex = index == curIndex ? 0 : index;
            RefreshRuneSets(false);
        };
    });
    mScrollPartner->WireCells<RunePartnerUI>([this](RunePartnerUI& cell) {
        cell.actionClickPartner = [this](PartnerPtr hero) {
            mSelectPartner = std::move(hero);
            refreshChoice();
        };
    });
}

void RuneExchangeTip::SetPartner(const PartnerPtr& hero) {
    mPartner = hero;
    mSelectPartner = nullptr;
    curIndex = 0;
    filter_ = {};
    filter_.Init({mListCareer.begin(), mListCareer.end()}, [this] { RefreshPartner(); });
    PlaceX(&object(), 1000);
    ShowPage(true);
    SetBtnUI(true);
}

void RuneExchangeTip::ShowPage(bool show) { SlideX(&object(), show ? 0 : 1000); }

void RuneExchangeTip::SetBtnUI(bool sets) {
    mBtnRuneSet->RefreshSelect(sets);
    mBtnPartner->RefreshSelect(!sets);
    mTrRuneSetPage->setActive(sets);
    mTrPartnerPage->setActive(!sets);
    if (mPartner) sets ? RefreshRuneSets(true) : RefreshPartner();
}

void RuneExchangeTip::OnClickRuneSetBtn() {
    GameUtils::PlaySound("page");
    if (!mTrRuneSetPage->active()) SetBtnUI(true);
}

void RuneExchangeTip::OnClickPartnerBtn() {
    GameUtils::PlaySound("page");
    SetBtnUI(false);
}

void RuneExchangeTip::OnClickClose() {
    GameUtils::PlaySound("click");
    ShowPage(false);
}

// ---- sets

void RuneExchangeTip::RefreshRuneSets(bool fromStart) {
    std::vector<ListedRuneSet> entries;
    for (const NFMsg::MsgRuneSet& set : ListedRuneSets()) entries.push_back({set, set.index == curIndex});
    mScrollSet->ShowList(entries, fromStart);
    mTrSetHint->setActive(curIndex == 0);
    mTrSetBtns->setActive(curIndex != 0);
    if (curIndex != 0) mLabSetCost->setText(RuneSetCost(RuneSetOf(curIndex), *mPartner));
}

void RuneExchangeTip::OnClickRuneSetExchangeBtn() {
    constexpr int fromHeroLevel = 65, heroTooYoung = 3351, equipmentTooPoor = 3350;
    if (curIndex == 0) return;
    const NFMsg::MsgRuneSet set = RuneSetOf(curIndex);
    if (TeamManager::Instance->Gold() < RuneSetCost(set, *mPartner))
        return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    if (mPartner->Level() < fromHeroLevel) return GameNotice::ShowNotcie(heroTooYoung);
    for (const RunePtr& rune : RunesOfSet(set))
        if (rune && !TakesRune(*mPartner, rune->ItemType)) return GameNotice::ShowNotcie(equipmentTooPoor);
    Send(NFMsg::EquipRuneSetReq{.presetIndex = curIndex, .partnerID = mPartner->id});
}

void RuneExchangeTip::EquipRuneSetRefresh() {
    constexpr int equipped = 3343;
    if (!mPartner || !mTrRuneSetPage->active()) return;
    curIndex = 0;
    RefreshRuneSets(false);
    GameNotice::ShowNotcie(equipped);
}

// ---- heroes

void RuneExchangeTip::RefreshPartner() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<PartnerPtr> heroes =
        team.GetPartnerList([this](const PartnerInfo& one) { return one.id != mPartner->id; });
    filter_.Apply(heroes);
    team.returns->PartnerListSort(heroes);
    if (!std::ranges::count(heroes, mSelectPartner)) mSelectPartner = nullptr;  // the filter hides him
    mScrollPartner->ShowList(heroes);
    refreshChoice();
}

void RuneExchangeTip::refreshChoice() {
    MarkRow(mTrSelect, *mScrollPartner, [this](const ScrollItem& item) { return item == ScrollItem(mSelectPartner); });
    mTrHint->setActive(!mSelectPartner);
    mLabCost->object().setActive(mSelectPartner != nullptr);
    if (mSelectPartner)
        ShowPrice(*mLabCost, TakeOffCost(GetExchangeCount(*mPartner, *mSelectPartner)), TeamManager::Instance->Gold());
}

void RuneExchangeTip::OnChooseRace() {
    if (mPartner) filter_.ChooseRaces();
}

void RuneExchangeTip::OnClickOK() {
    constexpr int levelTooLow = 1030, nothingToSwap = 3284, notEnough = 3035, gold = 100;
    GameUtils::PlaySound("click");
    if (!mSelectPartner) return;
    const int level = FunManager::GetOpenLevel(FunType::rune);
    if (std::min(mPartner->Level(), mSelectPartner->Level()) < level) return GameNotice::ShowNotcie(levelTooLow, level);
    const int count = GetExchangeCount(*mPartner, *mSelectPartner);
    if (count == 0) return GameNotice::ShowNotcie(nothingToSwap);
    if (TeamManager::Instance->Gold() < TakeOffCost(count))
        return GameNotice::ShowNotcie(notEnough, LanguageManager::GetLanguage(gold));
    TeamManager::Instance->runes->RuneExchange(mPartner->id, mSelectPartner->id);
}

}  // namespace game
