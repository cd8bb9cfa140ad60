#include "modes/eternal/results/eternal_science_result_window.h"

#include "content/language_manager.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/results/eternal_results.h"
#include "modes/eternal/rooms/room_rules.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalScienceItemUI)

void EternalScienceItemUI::SetInfo(const ItemInfoPtr& item) {
    mItemInfo = item;
    mSprIcon->setSprite(item->Icon());
    mLabCount->setText(engine::join("+", item->count));
}

void EternalScienceItemUI::OnClick() {
    GameUtils::PlaySound("click");
    if (mItemInfo) ShowIconTip(mItemInfo);
}

DEFINE_VIEW(EternalScienceResultWindow)

void EternalScienceResultWindow::OnOpenWindow() {
    GameUtils::PlaySound("ui_mercenary_reward");
    mAnimation->play();
    posy = 67;
    for (const auto& row : mListTras) row->setActive(false);
    RefreshGrid();
    const int height = 186 - posy;
    mSprBK->setHeight(height);
    PlaceY(mLabClickEvery, mSprBK->object().localPosition().y - float(height / 2 + 50));
    PlaceY(mTraWin, float(-posy / 2));
}

void EternalScienceResultWindow::RefreshGrid() {
    constexpr int textHealing = 410574;
    EternalManager& eternal = *EternalManager::Instance;
    const NFMsg::MsgEternalScience& msg = param_.msg;
    if (msg.YSCount > 0) {
        const EternalRoomInfo& room = eternal.FindRoom(EternalRoom::Stone);
        const int levels = room.UnlockedLevels();
        mLabYSCount->setText(engine::join("+", levels > 1 ? room.SumYield(levels) : msg.YSCount));
        addRow(EternalRoom::Stone);
    }
    if (!msg.medical.empty()) {
        const EternalRoomInfo& room = eternal.FindRoom(EternalRoom::Medical);
        mMedicalHpRate->setText(LanguageManager::GetLanguage(textHealing, room.SumYield(room.UnlockedLevels())));
        addRow(EternalRoom::Medical);
    }
    addItemRow(EternalRoom::Fun, mGridJB, msg.JBItems, funCells_);
    addItemRow(EternalRoom::Goddess, mGridNS, msg.NSItems, goddessCells_);
    if (!std::ranges::all_of(eternal.FindRoom(EternalRoom::Tombstone).GetPosList(), &EternalRoomPosInfo::isLock))
        showRevival();
}

void EternalScienceResultWindow::addRow(EternalRoom room, int height) {
    const auto index = std::size_t(room) - 1;
    posy -= height;
    mLabList[index]->setText(RoomRules::Name(room));
    mListTras[index]->setActive(true);
    PlaceY(mListTras[index], float(posy));
}

void EternalScienceResultWindow::addItemRow(EternalRoom room, Grid* grid,
                                            const std::vector<NFMsg::MsgRewardItem>& rewards, ItemCells& cells) {
    const std::vector<ItemInfoPtr> items = Eternal::ItemsOf(rewards);
    if (items.empty()) return;
    addRow(room);
    GameUtils::RefreshCells<EternalScienceItemUI>(
        *this, grid, items.size(), cells, 1,
        [&](EternalScienceItemUI& cell, std::size_t i) { cell.SetInfo(items[i]); });
}

void EternalScienceResultWindow::showRevival() {
    constexpr float pause = 1.5f;
    const auto show = [this](float percent) {
        mSliHp->setValue(percent / 100);
        mLabHp->setText(engine::join(int(std::clamp(percent, 0.0f, 100.0f)), "%"));
    };
    const auto now = float(param_.msg.mubei_progress), before = now - float(param_.msg.add_rate);
    addRow(EternalRoom::Tombstone, 80);
    show(before);
    curves_.StopAll();
    curves_.StartCurve(
        Ease::Type::Linear, before, now, 1, show, [show, now] { show(now); }, pause);
}

void EternalScienceResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    const auto closed = std::exchange(param_.actionCloseCallBack, {});
    Close();
    if (closed) closed();
}

}  // namespace game
