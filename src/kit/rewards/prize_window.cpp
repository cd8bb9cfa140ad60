#include "kit/rewards/prize_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/pop_queue.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PrizeItemUI)
DEFINE_VIEW(PrizeWindow)

namespace {

const GameNotice::PopWindow<PrizeWindow> prizePopUp{PopShowType::Prize, GameNotice::CanNotice};

class PrizeMerger {
public:
    void add(AttributeName currency, int amount) {
        const auto [place, isNew] = currencies_.emplace(currency, entries.size());
        if (isNew) entries.push_back({std::make_shared<PropertyIconInfo>(currency, 0)});
        entries[place->second].count += amount;
    }
    void add(const std::shared_ptr<const ItemInfo>& item) {
        const bool isCurrency = item->ItemType() == ItemSubType::Attribute;
        if (isCurrency && !GameUtils::GetAttributeIcon(item->Attribute()).empty())  // else only the item has a look
            return add(item->Attribute(), item->count);
        if (item->ItemType() == ItemSubType::Rune) return entries.push_back({item, item->count});
        const auto [place, isNew] = items_.emplace(item->ConfigId(), entries.size());
        if (isNew) entries.push_back({item});
        entries[place->second].count += item->count;
    }

    std::vector<RewardStruc> entries;

private:
    std::map<AttributeName, std::size_t> currencies_;
    std::map<int, std::size_t> items_;
};

}  // namespace

std::vector<RewardStruc> MergePrizes(const Prizes& prizes) {
    PrizeMerger merger;
    std::vector<IconPtr> icons = prizes.items;
    for (const int id : prizes.rewards) {
        const RewardPtr reward = RewardInfo::NewRewardInfo(id);
        if (!reward) continue;
        for (const auto& [currency, amount] : {std::pair(AttributeName::exp, reward->exp()),
                                               {AttributeName::money, reward->money()},
                                               {AttributeName::teamExp, reward->teamExp()},
                                               {AttributeName::gold, reward->gold()}})
            if (amount > 0) merger.add(currency, amount);
        std::ranges::copy(reward->GetAwardItems(), std::back_inserter(icons));
    }
    for (const IconPtr& icon : icons)
        if (const auto item = std::dynamic_pointer_cast<const ItemInfo>(icon)) merger.add(item);
    for (const IconPtr& icon : icons)
        if (const auto* amount = dynamic_cast<const PropertyIconInfo*>(icon.get()))
            merger.add(amount->pName, amount->value);
    return std::move(merger.entries);
}

void PrizeItemUI::RefreshInfo(const RewardStruc& entry) {
    mItemUI->SetFinalItemUI(entry.info, entry.count);
    mItemUI->labNum->setText(entry.count);  // of equipment too
    mItemUI->actionClickInfo = entry.info->CommonType() == ComonIconInfoType::property ? ShowIconTip : nullptr;
}

void PrizeWindow::OnOpenWindow() {
    constexpr int usualTitle = 245;
    effect_ = GameUtils::ShowUIEffect(effect_.get(), GameUtils::GetUIEffect(&mLabTitle->object(), 100),
                                      "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    stime = 0;
    mTrFlag->setActive(true);
    mListRewardStruc = MergePrizes(prizes_);
    GameUtils::RefreshCells<PrizeItemUI>(
        *this, mGrid, mListRewardStruc.size(), mListPrizeui, 1,
        [this](PrizeItemUI& cell, std::size_t i) { cell.RefreshInfo(mListRewardStruc[i]); });
    mScroll->reset();
    mLabTitle->setText(LanguageManager::GetLanguage(prizes_.titleLid ? prizes_.titleLid : usualTitle));
    GameUtils::PlaySound("ui_reward");
}

void PrizeWindow::OnUpdate() { stime += engine::clock().deltaTime(); }

void PrizeWindow::OnClickClose() {
    constexpr float seenAfter = 0.5f;
    if (stime < seenAfter) return;
    GameUtils::PlaySound("click");
    Close();
}

void PrizeWindow::OnCloseWindow() {
    const auto closed = std::exchange(prizes_, {}).closed;
    stime = 0;
    mTrFlag->setActive(false);
    if (closed) closed();
}

}  // namespace game
