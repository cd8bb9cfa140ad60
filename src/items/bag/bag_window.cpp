// Tabs, grid and selection. What the window makes of the server's answers: bag_answers.cpp.
#include "items/bag/bag_window.h"

#include "content/language_manager.h"
#include "core/scene_helpers.h"
#include "core/stage_type.h"
#include "doors/campaign.h"
#include "doors/gear.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "items/cards/search_card_window.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "kit/unlocks.h"
#include "model/item/rune_item_info.h"
#include "player/fun_manager.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/await_answer.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BagWindow)

namespace {

constexpr BagItemType tabsWithBar[] = {BagItemType::partner, BagItemType::partnercard, BagItemType::rune};
constexpr int bagColumns = 7, bagRows = 5;  // empty places fill these

struct Highlight {
    const char* sprite;
    Vec2 offset;
    int width, height;
};
Highlight highlightOf(const BagEntry& entry) {
    const ItemSubType type = entry.item ? entry.item->ItemType() : ItemSubType::Rune;
    if (type == ItemSubType::Partner) return {"qiyue-xz", {1, 1}, 110, 115};
    if (type == ItemSubType::PartnerCard) return {"yp-kxz", {0.5f, 2}, 120, 130};
    return {"zb-xz", {0, 0}, 106, 105};
}

}  // namespace

void Door::OpenBag() { UIManager::Instance()->OpenWindow<BagWindow>(true); }
void Door::OpenBag(BagItemType tab, std::function<void()> opened) {
    UIManager::Instance()->OpenWindowByParam<BagWindow>({tab, std::move(opened)}, true);
}

void BagWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (std::size_t i = 0; i < mBtns.size(); ++i) {
        mBtns[i]->SetInfo("mx-bz-an1", "mx-bz-an2", {}, {});
        TouchListener::of(mBtns[i]->object()).click = [this, i](Node&) { OnClickPage(BagItemType(i)); };
    }
    for (const BagItemType tab : tabsWithBar)
        barOf(tab)->Init(tab, *typeList, [this] { mScrollItem->RefreshCurrent(true); });
    trItemTip->actionStackDecomposed = [this](int config) {
        if (Decomposition* ticks = Ticks()) ticks->Untick(config);
    };
    trItemTip->actionRuneDecomposed = [this] { mTrRune->Leave(); };
}

void BagWindow::OnOperateRelatedWindow() {
    if (GetCurStageType() != StageType::RoamStage) CurrencyWindow::OpenFor(*this, CurrencyType::SoulGoldMoney);
}

void BagWindow::OnOpenWindow() {
    trItemTip->Reset();
    showTab(IsRecovery());
    if (const auto opened = std::exchange(param_.OnOpened, {})) opened();
}

void BagWindow::OnCloseWindow() {
    Door::CloseRuneKinds();
    param_.OnOpened = nullptr;
}

void BagWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- tabs

BagDecomposeBar* BagWindow::barOf(BagItemType tab) const {
    switch (tab) {
        case BagItemType::partner: return mTrPartner.get();
        case BagItemType::partnercard: return mTraPartnerCard.get();
        case BagItemType::rune: return mTrRune.get();
        default: return nullptr;
    }
}

Decomposition* BagWindow::Ticks() { return barOf(Tab()) ? barOf(Tab())->Ticks() : nullptr; }

void BagWindow::OnClickPage(BagItemType tab) {
    constexpr int runeBagFull = 3281;
    GameUtils::PlaySound("page");
    if (std::exchange(param_.type, tab) == tab) return;
    if (tab == BagItemType::rune && IsRuneBagFull()) GameNotice::ShowNotcie(runeBagFull);
    Door::HideRuneKinds();
    SearchCardWindow::Hide();
    showTab(false);
}

void BagWindow::showTab(bool again) {
    for (std::size_t i = 0; i < mBtns.size(); ++i) mBtns[i]->RefreshSelect(BagItemType(i) == Tab());
    for (const BagItemType tab : tabsWithBar) {
        barOf(tab)->object().setActive(tab == Tab());
        if (!again) barOf(tab)->Leave();
    }
    trRuneSetBtn->setActive(FunManager::IsOpen(FunType::rune));
    trRuneSelectBtn->setActive(FunManager::IsOpen(FunType::rune));
    if (!again) typeList->clear();
    fitGrid();
    RefreshScroll(!again, !again && Tab() != BagItemType::partner && Tab() != BagItemType::partnercard);
    ShowTip();
    RefreshCurrency();
}

void BagWindow::RefreshCurrency() {
    auto* bar = UIManager::Instance()->FindWindow<CurrencyWindow>();
    if (!bar || GetCurStageType() == StageType::RoamStage) return;
    switch (Tab()) {
        case BagItemType::partner: return bar->SetType(CurrencyType::SoulGoldMoney);
        case BagItemType::partnercard: return bar->SetType(CurrencyType::CardGoldMoney);
        case BagItemType::rune: return bar->SetType(CurrencyType::RuneGoldMoney);
        default: return bar->SetType(CurrencyType::GoldAndMoney);
    }
}

// ---- the grid

void BagWindow::fitGrid() {
    const bool cards = Tab() == BagItemType::partnercard;
    const int columns = cards ? 6 : bagColumns;
    if (mScrollItem->MaxPerNum == columns) return;
    mScrollItem->MaxPerNum = columns;
    mScrollItem->CellWidth = cards ? 115 : 97;
    mScrollItem->CellHeight = cards ? 116 : 97;
    mScrollItem->ReSetCells();
}

std::vector<BagEntry> BagWindow::listEntries() {
    if (Tab() != BagItemType::rune) return ListStacks(Tab());
    const int room = std::max(0, GameParamData::Instance.bagMaxRune);
    std::vector<BagEntry> runes = ListRunes(typeList);
    mLabRuneCount->setText(engine::join(runes.size(), "/", room));
    runes.resize(std::min(runes.size(), std::size_t(room)));
    return runes;
}

void BagWindow::RefreshScroll(bool reset, bool setFirstItem) {
    mTrPartner->ShowSelect(false);
    mTraPartnerCard->ShowSelect(false);
    std::vector<BagEntry> entries = listEntries();
    if (setFirstItem) {
        const BagEntry first = entries.empty() ? BagEntry() : entries.front();
        if (Tab() == BagItemType::rune)
            rune_ = first.rune ? first.rune->ID : 0;
        else
            item_ = first.item ? first.item->id : 0;
    }
    if (Tab() != BagItemType::partnercard)
        entries.resize(std::size_t(Utils::GetRowLimitCount(int(entries.size()), bagColumns, bagRows)));
    mScrollItem->ShowList(entries, reset);
    showHighlight();
}

// ---- the selection

BagEntry BagWindow::Selected() const {
    const TeamManager& team = *TeamManager::Instance;
    return Tab() == BagItemType::rune ? BagEntry{.rune = team.runes->GetRune(rune_)}
                                      : BagEntry{.item = team.GetItem(item_)};
}

void BagWindow::OnClickItem(const BagEntry& entry) {
    if (Decomposition* ticks = Ticks()) {
        ticks->Flip(entry);
        return mScrollItem->RefreshCurrent(true);
    }
    const BagEntry chosen = entry == Selected() ? BagEntry() : entry;
    item_ = chosen.item ? chosen.item->id : 0;
    rune_ = chosen.rune ? chosen.rune->ID : 0;
    if (entry.rune) {
        SearchCardWindow::Hide();
        Door::HideRuneKinds();
    } else if (auto* search = UIManager::Instance()->FindWindow<SearchCardWindow>(); search && chosen.item) {
        search->RefreshUI(chosen.item->ConfigId());
    }
    ShowTip();
}

void BagWindow::ShowTip() {
    trItemTip->ShowTip(Selected());
    showHighlight();
}

void BagWindow::showHighlight() {
    const BagEntry selected = Selected();
    const Highlight look = highlightOf(selected);
    mTrSelect->setSprite(look.sprite);
    mTrSelect->setSize(look.width, look.height);
    mTrSelect->object().setLocalPosition(Vec3(look.offset, 0));
    MarkRow(mTrMark, *mScrollItem,
            [&](const ScrollItem& entry) { return selected && *entry.as<BagEntry>() == selected; });
}

// ---- the buttons of the bars

static bool mayShop(FunType feature) {
    GameUtils::PlaySound("click");
    return CheckUnlocked(feature) && !Door::CheckRoamMap(true);
}

void BagWindow::OnClickRechargePartner() {
    if (mayShop(FunType::partnershop)) Door::OpenPartnerShop(0);
}

void BagWindow::OnClickRechargeCard() {
    if (mayShop(FunType::cardshop)) Door::OpenCardShop(0);
}

void BagWindow::OnClickRechargeRune() {
    if (mayShop(FunType::rune)) Door::OpenRuneShop();
}

void BagWindow::OnClickRuneTip() {
    constexpr int aboutRunes = 410669;
    GameUtils::PlaySound("click");
    if (auto* tips = UIManager::Instance()->OpenWindow<CurrencyTipWindow>())
        tips->ShowTips(LanguageManager::GetLanguage(aboutRunes), {410670, 410671, 410672});
}

void BagWindow::OnClickRuneSet() {
    GameUtils::PlaySound("click");
    AwaitAnswer(TeamManager::Instance->runeSets->actionQueryRuneSets, Door::OpenRuneSets);
    TeamManager::Instance->runeSets->QueryRuneSets();
}

void BagWindow::OnClickSelectRuneTip() {
    GameUtils::PlaySound("click");
    Door::ToggleRuneKinds(typeList, [self = Handle(this)](const RuneKinds& kinds) {
        if (!self) return;
        self->typeList = kinds;
        if (Decomposition* ticks = self->Ticks()) ticks->UntickHidden(kinds);
        const RunePtr rune = self->Selected().rune;
        if (rune && !IsFreeRune(*rune, kinds)) self->rune_ = 0;
        self->RefreshScroll(true);
        self->ShowTip();
    });
}

}  // namespace game
