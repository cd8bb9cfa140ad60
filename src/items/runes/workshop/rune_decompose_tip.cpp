#include "items/runes/workshop/rune_decompose_tip.h"

#include "doors/items.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RuneDecomposeTip)

void RuneDecomposeTip::onCreated() {
    for (const auto& tab : mListBtns) tab->SetInfo("ybpj-an2", "ybpj-an1", {1, 1, 1, 1}, {1, 1, 1, 1});
    mScroll->WireCells<PartnerRuneUI>(
        [this](PartnerRuneUI& cell) { cell.actionClickRune = [this](RunePtr rune) { Refresh(rune); }; });
}

void RuneDecomposeTip::Refresh(const RunePtr& rune) {
    constexpr std::size_t perRow = 5;
    if (!mCombinData || !mRuneData) return;
    mLeftShowInfo = rune;
    const bool detail = mLeftShowInfo != nullptr;
    mListBtns[0]->RefreshSelect(!detail);
    mListBtns[1]->RefreshSelect(detail);
    mListBtns[1]->object().setActive(detail);
    mTrBag->setActive(!detail);
    mTrRune->setActive(detail);
    if (!detail) return mScroll->ShowList(Padded(RunesToDecompose(mRuneData->id, mCombinData->quality), perRow));
    mSheet->Show(*mLeftShowInfo);
    mScrollDes->reset();
}

void RuneDecomposeTip::OnClickChangePage(Node& tab) {
    GameUtils::PlaySound("ui_toggle");
    if (mLeftShowInfo && &tab == &mListBtns[0]->object()) ShowList();
}

void RuneDecomposeTip::OnClickDecompose() {
    constexpr int isWorn = 3283, isLocked = 3280;
    GameUtils::PlaySound("click");
    if (!mLeftShowInfo) return;
    if (mLeftShowInfo->PartnerID > 0) return GameNotice::ShowNotcie(isWorn);
    if (mLeftShowInfo->IsLock) return GameNotice::ShowNotcie(isLocked);
    std::vector<std::int64_t> runes{mLeftShowInfo->ID};
    TeamManager::Instance->runes->RuneSell(runes);
}

void RuneDecomposeTip::OnClickDrop() {
    GameUtils::PlaySound("click");
    if (const ItemPtr item = mRuneData ? ItemInfo::NewItemInfo(mRuneData->itemid, 1) : nullptr) Door::OpenItem(item);
}

}  // namespace game
