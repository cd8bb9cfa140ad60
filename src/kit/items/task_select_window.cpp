/*
 * Lets the player pick a number of each candidate up to a common limit. The window owns the counts
 * in mDicItems, by config id; the cells hold no counts, but call Add and Remove on the window and
 * ask it for CountOf when they are drawn. Every change ends in RefreshCounts, which redraws the
 * totals and the cells. OK hands a copy of the counts to the caller's function.
 */
#include "kit/items/task_select_window.h"

#include "content/language_manager.h"
#include "core/scene_helpers.h"
#include "model/item/item_info.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TaskSelectUI)
DEFINE_VIEW(TaskSelectWindow)

static constexpr int noMoreTasks = 3204;

void TaskSelectUI::OnInit() {
    // A tap on the item picks one more of it; empty frames have no data and ignore the tap.
    mItem->actionClickInfo = [this](const IconPtr&) {
        if (Data()) object().getInParents<TaskSelectWindow>()->Add(*Data());
    };
}

void TaskSelectUI::OnShow(const ItemInfoPtr& item) {
    const auto* window = object().getInParents<TaskSelectWindow>();
    const int chosen = item ? window->CountOf(*item) : 0;
    if (item)
        mItem->SetFinalItemUI(item, item->Count());
    else
        mItem->SetNull();
    if (!item && window && window->OfContracts()) mItem->sprRare->setSprite("qiyue-k1");
    mLabChosen->setText(chosen > 0 ? std::to_string(chosen) : "");
    mTrRemove->setActive(chosen > 0);
}

void TaskSelectUI::OnClickRemove() {
    GameUtils::PlaySound("click");
    if (Data()) object().getInParents<TaskSelectWindow>()->Remove(*Data());
}

// ---- the window

void TaskSelectWindow::OnOpenWindow() {
    constexpr int columns = 7, leastRows = 4;
    mDicItems = param_.start;
    isSelect = false;
    mTrKingdomTask->setActive(param_.handIn);
    mTrMercenaryEndless->setActive(!param_.handIn);
    // Sorts upwards by quality, then value, then id. SelectQuickly walks the list in this order,
    // so the lowest things fill the limit first.
    std::ranges::stable_sort(param_.candidates, {}, [](const ItemInfoPtr& item) {
        return std::tuple(item->Quality(), item->Value(), item->ConfigId());
    });
    mTrNone->setActive(param_.candidates.empty());
    std::vector<ItemInfoPtr> cells = param_.candidates;
    // The added entries are null pointers, which the cells draw as empty frames. Only the copy
    // grows; param_.candidates must stay free of nulls, since other methods dereference each
    // entry.
    if (!param_.cards) cells.resize(std::size_t(Utils::GetRowLimitCount(int(cells.size()), columns, leastRows)));
    mScroll->ShowList(cells);
    RefreshCounts();
}

int TaskSelectWindow::CountOf(const ItemInfo& item) const {
    const auto found = mDicItems.find(item.ConfigId());
    return found == mDicItems.end() ? 0 : found->second;
}

int TaskSelectWindow::Total() const {
    int total = 0;
    for (const auto& [item, count] : mDicItems) total += count;
    return total;
}

void TaskSelectWindow::RefreshCounts() {
    constexpr int selectedText = 45026;
    mTrSelect->setActive(isSelect);
    mLabDes->setText(LanguageManager::GetLanguage(selectedText, Total()));
    mLabEndlessItemCount->setText(engine::join(Total(), "/", param_.limit));
    mScroll->RefreshCurrent(true);
}

void TaskSelectWindow::Add(const ItemInfo& item) {
    constexpr int noMoreRoom = 3146;
    // The common limit comes first and is answered with a notice; a thing that is already picked
    // in full is passed over silently below.
    if (Total() >= param_.limit) return GameNotice::ShowNotcie(param_.handIn ? noMoreTasks : noMoreRoom);
    if (CountOf(item) >= item.Count()) return;
    ++mDicItems[item.ConfigId()];
    RefreshCounts();
}

void TaskSelectWindow::Remove(const ItemInfo& item) {
    // For an id without an entry, the brackets create a 0 that drops to -1 and is erased at once.
    // So Remove leaves no count of 0 or less for this item.
    if (--mDicItems[item.ConfigId()] <= 0) mDicItems.erase(item.ConfigId());
    RefreshCounts();
}

void TaskSelectWindow::SelectQuickly() {
    for (const ItemInfoPtr& item : param_.candidates) {
        const bool precious = item->Quality() >= QualityType::Purple;
        // Total is taken anew for each item, so the room shrinks on the way. With a limit of 5 and
        // stacks of 3 and 4, it takes 3, then 2, then nothing.
        const int count = std::min(item->Count(), param_.limit - Total());
        if (!precious && count > 0) mDicItems[item->ConfigId()] += count;
    }
}

void TaskSelectWindow::OnClickSelect() {
    GameUtils::PlaySound("click");
    if (!isSelect && param_.limit <= 0) return GameNotice::ShowNotcie(noMoreTasks);
    isSelect = !isSelect;
    // Switching either way drops what was picked by hand. SelectQuickly adds to the counts and so
    // needs them empty.
    mDicItems.clear();
    if (isSelect) SelectQuickly();
    RefreshCounts();
}

void TaskSelectWindow::OnClickOk() {
    constexpr int nothingChosen = 3203, reallyTheBest = 3208;
    GameUtils::PlaySound("click");
    // Holds copies of the function and the counts, so a confirmation that is answered later hands
    // in what was chosen at this click.
    const auto submit = [chosen = param_.chosen, counts = mDicItems] {
        if (chosen) chosen(counts);
    };
    // To take things along, an empty choice is a valid answer too, and the window closes itself.
    // Handing in requires a choice and leaves the closing to the caller.
    if (!param_.handIn) {
        submit();
        return Close();
    }
    if (mDicItems.empty()) return GameNotice::ShowNotcie(nothingChosen);
    const auto ofTheBest = [this](const ItemInfoPtr& item) {
        return item->Quality() >= QualityType::Orange && CountOf(*item) > 0;
    };
    // Only things of orange quality or above that are really picked lead to the question; their
    // mere presence among the candidates doesn't.
    if (std::ranges::none_of(param_.candidates, ofTheBest)) return submit();
    GameNotice::ShowConfrimWindow(reallyTheBest, submit);
}

void TaskSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
