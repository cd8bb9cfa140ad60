#include "items/runes/workshop/partner_forge_reset_tip.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "engine/ui/unseen.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/binding.h"
#include "ui/notice/currency_shortage.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerForgeResetTip)
DEFINE_VIEW(RuneReplaceConfirmWindow)

static void askAboutRune(bool asks, int text, RuneReplaceConfirmType type, std::function<void()> send) {
    if (!asks) return send();
    if (!GameNotice::Bind(LanguageManager::GetLanguage(text), send)) return;
    UIManager::Instance()->OpenWindowByParam<RuneReplaceConfirmWindow>(
        {LanguageManager::GetLanguage(text), type, std::move(send)});
}

RunePtr PartnerForgeResetTip::runeIn(int slot) const {
    return mPartner ? TeamManager::Instance->runes->GetRuneByPartner(mPartner->id, slot) : nullptr;
}

void PartnerForgeResetTip::SetPartner(const PartnerPtr& hero, int slot, std::function<void(int)> slotChosen,
                                      std::function<void()> closed, std::function<void()> itemsMissing) {
    mPartner = hero;
    callback = std::move(slotChosen);
    callbackOnClose = std::move(closed);
    onRuneNotEnough = std::move(itemsMissing);
    mTabs->chosen = [this](int chosen) {
        if (const auto tell = callback) tell(chosen);
        showSlot(chosen);
    };
    showSlot(slot);
}

void PartnerForgeResetTip::showSlot(int slot) {
    nowItemType = slot;
    mTabs->RefreshEquipPage(slot, [this](int one) { return runeIn(one) != nullptr; });
    RefreshUI();
}

void PartnerForgeResetTip::RefreshUI(Glow glow) {
    const RunePtr rune = runeIn(nowItemType);
    if (!rune) return;
    mIcon->Show(rune->Icon(), rune->Quality(), rune->ItemType);
    ShowQualityName(*mLabName, rune->Name(), rune->Quality());
    mLabType->setText(SlotLine(rune->ItemType));
    showStats(mGridProperty1, mListProperty1, rune->PropertyList(), glow == Glow::Current);
    showStats(mGridProperty2, mListProperty2, rune->ResetPropertyList(), glow == Glow::Waiting);
    ShowPrice(*mLabCost, rune->ResetCostGold(), TeamManager::Instance->Gold());
    std::vector<ItemPtr> costs;
    for (const auto& [id, count] : rune->ResetCostList())
        if (const ItemPtr item = ItemInfo::NewItemInfo(id, count)) costs.push_back(item);
    GameUtils::RefreshFinalItemUIOnCost(HolderOf(*this), mGridItem, costs, mListItem, 1);
    PlaceX(&mLabCost->object(), rune->isReset() ? 175 : 289);
    PlaceX(mTrBtn1, rune->isReset() ? 270 : 384);
    mTrBtn2->setActive(rune->isReset());
    if (glow == Glow::Waiting) engine::ui::standsForAnother(*mTrBtn1);  // the next draw throws this one away
}

void PartnerForgeResetTip::showStats(Grid* grid, Lines& lines, const std::vector<IntPair>& stats, bool glow) {
    GameUtils::RefreshCells<PropertyUI>(HolderOf(*this), grid, stats.size(), lines, 1,
                                        [&](PropertyUI& line, std::size_t i) {
                                            const auto [kind, value] = stats[i];
                                            line.SetProperty(PropertyType(kind), value);
                                            if (glow) line.ShowEffect();
                                        });
}

void PartnerForgeResetTip::OnClickReset() {
    constexpr int materialMissing = 3022, question = 65256;
    GameUtils::PlaySound("click");
    const RunePtr rune = runeIn(nowItemType);
    const TeamManager& team = *TeamManager::Instance;
    if (!rune) return;
    if (team.Gold() < rune->ResetCostGold()) return GameUtils::OnCurrencyNotEnough(AttributeName::gold);
    for (const auto& [item, count] : rune->ResetCostList()) {
        if (team.GetItemCountByConfigID(item) >= count) continue;
        GameNotice::ShowNotcie(materialMissing);
        if (const auto tell = onRuneNotEnough) tell();
        return;
    }
    askAboutRune(GameSetting::ShowRuneResetConfirm, question, RuneReplaceConfirmType::reset,
                 [id = rune->ID] { TeamManager::Instance->runes->RuneReset(id); });
}

void PartnerForgeResetTip::OnClickReplace() {
    constexpr int question = 65257;
    GameUtils::PlaySound("click");
    const RunePtr rune = runeIn(nowItemType);
    if (!rune || !rune->isReset()) return;
    askAboutRune(GameSetting::ShowRuneReplaceConfirm, question, RuneReplaceConfirmType::replace,
                 [id = rune->ID] { TeamManager::Instance->runes->RuneReplace(id); });
}

void PartnerForgeResetTip::OnClickClose() {
    GameUtils::PlaySound("click");
    if (const auto tell = callbackOnClose) tell();
}

void RuneReplaceConfirmWindow::OnOpenWindow() {
    labContent->setText("[61382d]" + param_.content + "[-]");
    mTogNotice->setQuietly(false);
}

void RuneReplaceConfirmWindow::OnShowBoardChange() {
    GameUtils::PlaySound("ui_toggle");
    const bool asks = !mTogNotice->value();
    if (param_.confirmType == RuneReplaceConfirmType::replace) GameSetting::ShowRuneReplaceConfirm = asks;
    if (param_.confirmType == RuneReplaceConfirmType::reset) GameSetting::ShowRuneResetConfirm = asks;
}

void RuneReplaceConfirmWindow::OnClickConfirm() {
    if (const auto send = std::exchange(param_.onConfirm, nullptr)) send();
    OnClickClose();
}

void RuneReplaceConfirmWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
