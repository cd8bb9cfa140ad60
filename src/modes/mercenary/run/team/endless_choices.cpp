#include "modes/mercenary/run/team/endless_choices.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "modes/mercenary/run/gear/mercenary_bag_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/team/mercenary_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/help.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySkipWindow)
DEFINE_VIEW(MercenaryConfirmWIndow)

namespace {

// Early rounds that the player has passed before.
bool maySkipBattle() {
    return MercenaryManager::Instance->Round() < std::min(TeamManager::Instance->EndlessLevel(), 10);
}

// Not left to the run's main window: the first shop may have closed it.
void tellGainsUntilAnswered() {
    NetworkManager& network = NetworkManager::Instance();
    MercenaryManager& run = *MercenaryManager::Instance;
    network.KeepUntilAnswered(run.actionAttributeChange.add([](AttributeName name, int old, int now) {
        if ((name == AttributeName::mercenary_coin || name == AttributeName::hp) && now > old)
            GameNotice::ShowAchieve({GameUtils::GetAttributeIcon(name), GameUtils::GetAttributeName(name), now - old,
                                     GameUtils::GetAttributeQuality(name), ItemSubType::Reward});
    }));
    network.KeepUntilAnswered(run.actionEquipUpdate.add([](const EquipPtr& piece, bool added) {
        if (added && !UIManager::Instance()->IsOpen<MercenaryWindow>()) TellOfGainedEquip(*piece);
    }));
}

bool holdsVictoryItem() { return MercenaryManager::Instance->GetItemCountByConfigID(EndlessItem::victory) > 0; }

}  // namespace

bool MercenarySkipWindow::HasChoice() {
    const MercenaryManager& run = *MercenaryManager::Instance;
    const bool isEvent = run.Round() % 10 == 4 || run.Round() % 10 == 8;
    return run.IsEndless && !isEvent && ((holdsVictoryItem() && !run.IsBossRound()) || maySkipBattle());
}

void MercenarySkipWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (std::size_t i = 0; i < mListUI.size(); ++i)
        TouchListener::of(*mListUI[i]).click = [this, i](Node&) { OnClickSelect(Option(i)); };
}

void MercenarySkipWindow::OnOpenWindow() {
    using LanguageManager::GetLanguage;
    constexpr int textAhead = 410000, textBoss = 410280, textNormal = 22, captions[] = {410001, 100000881, 410743};
    mLabDes->setText(
        GetLanguage(textAhead, GetLanguage(MercenaryManager::Instance->IsBossRound() ? textBoss : textNormal)));
    const bool offered[] = {true, maySkipBattle(), holdsVictoryItem()};
    float y = offered[Skip] || offered[UseItem] ? 10 : 0;
    for (const Option option : {Fight, Skip, UseItem}) {
        mListUI.at(option)->setActive(offered[option]);
        if (!offered[option]) continue;
        mListLab.at(option)->setText(GetLanguage(captions[option]));
        PlaceY(mListUI[option], y);
        y -= 120;
    }
}

void MercenarySkipWindow::OnClickSelect(Option option) {
    GameUtils::PlaySound("click");
    if (option == UseItem)
        MercenaryManager::Instance->EndlessUseItem(EndlessItem::victory);
    else
        MercenaryManager::Instance->StartRound(option == Skip);
    Close();
}

void MercenarySkipWindow::OnClickTip() { ShowHelp(410072, 410742); }

void MercenarySkipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

std::vector<ItemInfoPtr> MercenaryConfirmWIndow::ItemsToUse() {
    return MercenaryManager::Instance->GetItemList([](const ItemInfo& item) {
        return item.count > 0 && item.ConfigId() >= EndlessItem::coin && item.ConfigId() <= EndlessItem::equipment;
    });
}

void MercenaryConfirmWIndow::OnOpenWindow() {
    const std::vector<ItemInfoPtr> items = ItemsToUse();
    const float apart = items.size() == 2 ? 100 : 110;
    mDicItem.clear();
    for (std::size_t i = 0; i < mListItem.size(); ++i) {
        mListItem[i]->object().setActive(i < items.size());
        if (i >= items.size()) continue;
        mListItem[i]->SetFinalItemUI(items[i], items[i]->count);
        PlaceX(&mListItem[i]->object(), apart * (float(i) - float(items.size() - 1) / 2));
        mDicItem[items[i]->ConfigId()] = items[i]->count;
    }
}

void MercenaryConfirmWIndow::OnClickClose() {
    GameUtils::PlaySound("click");
    for (const auto& [item, count] : std::exchange(mDicItem, {}))
        MercenaryManager::Instance->EndlessUseItem(item, count);
    tellGainsUntilAnswered();
    Close();
}

}  // namespace game
