#include "modes/mercenary/lobby/mercenary_drop_window.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryDropWindow)

void MercenaryDropWindow::OnInitWindow() {
    tabs_.Init(mSimpleBtns, ChoiceTabs::sheet, 2, [this](int difficulty) { show(difficulty); });
}

void MercenaryDropWindow::OnOpenWindow() {
    tabs_.Caption(LanguageManager::GetMercenaryHard);
    show(level);
}

void MercenaryDropWindow::show(int difficulty) {
    tabs_.Select(level = difficulty);
    std::vector<IconPtr> items;
    if (const auto* drops = expectedRow<MercenaryDropData>(level))
        for (const int config : drops->normalList)
            if (ItemInfoPtr item = ItemInfo::NewItemInfo(config, 1)) items.push_back(std::move(item));
    mScroll->ShowList(items);
}

void MercenaryDropWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
