#include "modes/kingdom/map/dialogs/kingdom_item_window.h"

#include "kit/items/task_select_window.h"
#include "model/item/item_info.h"
#include "modes/kingdom/map/map_things.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomItemWindow)

void KingdomItemWindow::RefreshItems(const std::map<int, int>& counts) {
    picked_ = counts;
    auto next = picked_.begin();
    for (const auto& slot : mListItem) {
        if (next == picked_.end()) {
            slot->SetNull();
            continue;
        }
        const auto [item, count] = *next++;
        slot->SetFinalItemUI(ItemInfo::NewItemInfo(item, count), count);
    }
}

void KingdomItemWindow::OnClickItem() {
    TaskSelectWindow::Param choice{.limit = MapItem::mostCarried, .start = picked_};
    for (const int config : MapItem::carried)
        if (ItemInfoPtr item = TeamManager::Instance->GetItemByConfigID(config)) choice.candidates.push_back(item);
    choice.chosen = [self = Handle(this)](const TaskSelectWindow::Counts& counts) {
        if (self) self->RefreshItems(counts);
    };
    UIManager::Instance()->OpenWindowByParam<TaskSelectWindow>(choice);
}

void KingdomItemWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    std::vector<int> itemlist;
    for (const auto& [item, count] : picked_) itemlist.insert(itemlist.end(), std::size_t(count), item);
    if (callback) callback(itemlist);
    Close();
}

void KingdomItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
