/*
 * Lets the player set three enemy strengths and pick items, then starts the run with both. The
 * strengths live in MercenaryManager, so they outlast the window, while the items are held in dic
 * and emptied at each opening. Each tap writes a value and redraws everything that depends on it
 * through RefreshHard.
 */
#include "modes/mercenary/endless/mercenary_item_window.h"

#include "content/language_manager.h"
#include "kit/items/task_select_window.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryItemWindow)

// Attack, hp and defence.
static int& storedStrength(std::size_t kind) {
    // Returns a reference, because the buttons write through it and strength reads through it.
    MercenaryManager& run = *MercenaryManager::Instance;
    return kind == 0 ? run.EndlessAtk : kind == 1 ? run.EndlessHp : run.EndlessDef;
}
// A stored 0 counts as level 1, the first button. The stored value itself stays as it is.
static int strength(std::size_t kind) { return std::max(storedStrength(kind), 1); }

void MercenaryItemWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (std::size_t kind = 0; kind < rows().size(); ++kind) {
        int level = 0;
        // The counter rises as each handler is made, so every button keeps its own level: 1 for
        // the first, 2 for the second.
        for (const auto& button : *rows()[kind])
            engine::ui::TouchListener::of(*button).click = [this, kind, mine = ++level](Node&) {
                GameUtils::PlaySound("click");
                storedStrength(kind) = mine;
                RefreshHard();
            };
    }
}

void MercenaryItemWindow::OnOpenWindow() {
    RefreshItems({});
    RefreshHard();
}

void MercenaryItemWindow::RefreshHard() {
    constexpr int textSum = 410647, textEasy = 410750, textFair = 410751, textHard = 410752, textScores = 410749;
    int sum = 0, win = 0, least = 0, most = 0;
    for (std::size_t kind = 0; kind < rows().size(); ++kind) {
        const int level = strength(kind);
        const auto& buttons = *rows()[kind];
        // A level beyond the last button leaves the marker where it was, but still counts in the
        // sum.
        if (level <= int(buttons.size()))
            mListSelect[kind]->setLocalPosition(buttons[std::size_t(level - 1)]->localPosition());
        sum += level;
        const auto* score = expectedRow<MercenaryInfinityScoreData>(level);
        if (!score) continue;
        win += score->winScore;
        least += score->showJifenMin;
        most += score->showJifenMax;
    }
    mLabDes1->setText(LanguageManager::GetLanguage(textSum, sum));
    // Each kind is at least 1, so the sum starts at 3 and the easiest text appears just for 1 + 1
    // + 1. Levels 2 + 2 + 2 = 6 are still the middle one, 3 + 2 + 2 = 7 the hardest.
    mLabDes2->setText(LanguageManager::GetLanguage(sum <= 3 ? textEasy : sum <= 6 ? textFair : textHard));
    // The colour opens in the argument for the least score and closes in the one for the most, so
    // both belong together in the text.
    const std::string scores = LanguageManager::GetLanguage(textScores, engine::join("[ff8070]", win, "[-]"),
                                                            engine::join("[ff8070]", least), engine::join(most, "[-]"));
    mLabDes3->setText(engine::join("[F1DC9A]", scores, "[-]"));
}

void MercenaryItemWindow::RefreshItems(const std::map<int, int>& chosen) {
    dic = chosen;
    std::vector<IconPtr> pieces;
    // Spreads counts into single pieces, in order of item id: two of 1541 and one of 1543 fill
    // three slots. Pieces beyond the slots aren't drawn, though dic still holds them.
    for (const auto& [config, count] : dic)
        pieces.insert(pieces.end(), std::size_t(count), ItemInfo::NewItemInfo(config, 0));
    for (std::size_t i = 0; i < mListItem.size(); ++i)
        i < pieces.size() ? mListItem[i]->SetFinalItemUI(pieces[i], 0) : mListItem[i]->SetNull();
}

void MercenaryItemWindow::OnClickItems() {
    constexpr int firstItem = 1541, lastItem = 1544;
    GameUtils::PlaySound("click");
    // The callback holds a handle and tests it, since this window may be gone when the choice
    // arrives.
    UIManager::Instance()->OpenWindowByParam<TaskSelectWindow>(
        {.candidates = TeamManager::Instance->GetItemList(
             [](const ItemInfo& item) { return item.ConfigId() >= firstItem && item.ConfigId() <= lastItem; }),
         .limit = GameParamData::Instance.maxInfinityItem,
         .chosen = [self = Handle<MercenaryItemWindow>(this)](const TaskSelectWindow::Counts& counts) {
             if (self) self->RefreshItems(counts);
         }});
}

void MercenaryItemWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    // Goes through strength and not the stored values, so an untouched kind is sent as 1.
    MercenaryManager::Instance->StartMercenary(dic, strength(0), strength(1), strength(2));
}

void MercenaryItemWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
