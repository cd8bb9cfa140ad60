/*
 * Prepares what the task lists show of rewards and buttons. SingleRewardOf reduces a reward row to
 * one icon with texts and a count, while the other functions set a button's look or open a pop-up.
 */
#include "tasks/task_looks.h"

#include "content/attribute_texts.h"
#include "content/cells.h"
#include "content/language_manager.h"
#include "core/attribute_name.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/prizes.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/main_caption.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

SingleReward SingleRewardOf(int reward) {
    const auto* data = expectedRow<RewardData>(reward);
    if (!data) return {};
    if (!data->itemIds.empty()) {
        // For "5001,100,3" parts 0 and 2 are read, which gives item 5001 with count 3; fewer than
        // three parts give an empty reward.
        const auto parts = split(data->itemIds, ',');  // item, chance, count
        if (parts.size() < 3) return {};
        const auto number = [](std::string_view part) { return std::atoi(std::string(part).c_str()); };
        const int count = number(parts[2]);
        const auto item = ItemInfo::NewItemInfo(number(parts[0]), count);
        // An unknown item keeps its count and leaves icon and texts empty.
        return item ? SingleReward{item->ItemData().icon, item->Name(), item->Des(), count}
                    : SingleReward{.count = count};
    }
    // The order decides: with no gold, 50 money and 20 exp, only the money is returned.
    for (const auto& [currency, amount] : {std::pair{AttributeName::gold, data->gold},
                                           {AttributeName::money, data->money},
                                           {AttributeName::exp, data->exp}})
        if (amount > 0)
            return {GameUtils::GetAttributeIcon(currency), GameUtils::GetAttributeName(currency),
                    GameUtils::GetAttributeDes(currency), amount};
    return {};
}

void ShowTaskButton(engine::ui::Sprite& button, engine::ui::Label& caption, bool claim) {
    constexpr int claimText = 126, goText = 140;
    button.setSprite(claim ? "anniu4" : "anniu3");
    caption.setText(LanguageManager::GetLanguage(claim ? claimText : goText));
    ColorCaption(caption, claim);
}

void ShowClaimedReward(int reward) {
    // The row is checked first, so an unknown id is logged and opens no pop-up.
    if (row<RewardData>(reward)) return ShowPrize(Prizes{.rewards = {reward}});
    engine::error("RewardData is NULL,ID:", reward);
}

void ShowRewardTip(const std::string& name, const std::string& des) {
    if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>()) tips->ShowTips(name, des);
}

}  // namespace game
