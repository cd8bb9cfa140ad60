#include "modes/silent/tower/silent_item_window.h"

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/items/task_select_window.h"
#include "model/item/item_info.h"
#include "modes/silent/silent_manager.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SilentItemWindow)

void SilentItemWindow::OnOpenWindow() {
    RefreshItems({});
    mLabFloor->setText(engine::join(LanguageManager::GetLanguage(410629), run_.floor));
}

void SilentItemWindow::RefreshItems(const std::map<int, int>& chosen) {
    dic = chosen;
    auto next = dic.begin();
    for (FinalItemUI* cell : mListItem) {
        cell->SetNull();
        if (next == dic.end()) continue;
        const auto [item, count] = *next++;
        cell->SetFinalItemUI(ItemInfo::NewItemInfo(item, count), count);
    }
}

void SilentItemWindow::OnClickItem() {
    GameUtils::PlaySound("click");
    TaskSelectWindow::Param choice{.limit = SilentParamData::Instance.maxItem, .start = dic};
    for (int config = SilentItem::first; config <= SilentItem::last; ++config)
        if (const ItemInfoPtr item = TeamManager::Instance->GetItemByConfigID(config); item && item->count > 0)
            choice.candidates.push_back(item);
    choice.chosen = [self = Handle(this)](const TaskSelectWindow::Counts& counts) {
        if (self) self->RefreshItems(counts);
    };
    UIManager::Instance()->OpenWindowByParam<TaskSelectWindow>(std::move(choice));
}

// The change of the stage closes it.
void SilentItemWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    SilentManager::Instance->DefaultFloor = run_.floor;
    SilentManager::StartSilent(run_.floor, run_.formation, dic);
}

void SilentItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
