/*
 * Asks the player to confirm a purchase and runs the answer he picks. A PurchaseQuestion first
 * passes Bind, then moves into the window, where ShowConfirm keeps it in question_. The goods, the
 * price line, the switch for the day and the two answers all read from there. Its type picks a row
 * of confirmKinds, which holds the preference that the toggle shows and writes, and the text of
 * the price.
 */
#include "kit/items/item_confirm_window.h"

#include "content/attribute_texts.h"
#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/hero.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/binding.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ItemConfirmWindow)

namespace {

struct ConfirmKind {
    const GameSetting::TodayPreference& forbidden;
    int priceText;
};
// Indexed by the number of the ConfirmType, so the rows must keep the order of the enum, and a new
// type needs its row here: PubPartner is 2 and finds the third.
const ConfirmKind confirmKinds[] = {{GameSetting::ForbidShowItemConfirm, 410106},  // by ConfirmType
                                    {GameSetting::ForbidShowPmConfirm, 410140},
                                    {GameSetting::ForbidShowPubConfirm, 410195},
                                    {GameSetting::ForbidShowContractConfirm, 410106},
                                    {GameSetting::ForbidShowRuneConfirm, 410106}};

std::string currencyOf(const PurchaseQuestion& question) {
    if (question.type != ConfirmType::PartnerContract) return GameUtils::GetAttributeName(question.currency);
    const ItemPtr coin = ItemInfo::NewItemInfo(GameParamData::Instance.partnerCoin, 1);
    return coin ? coin->Name() : "";
}

}  // namespace

void GameNotice::ShowItemConfrimWindow(PurchaseQuestion question) {
    // The key names the question by type, item, hero and price; a missing item counts as 0. Item
    // 1001 of the market for 120 gives "0 1001 0 120".
    const std::string seen = engine::join(int(question.type), ' ', question.item ? question.item->ConfigId() : 0, ' ',
                                          question.partner, ' ', question.price);
    // Bind gets actionOk before the question is moved away below. When it returns false, no window
    // opens.
    if (!Bind(seen, question.actionOk)) return;
    if (auto* window = UIManager::Instance()->OpenWindow<ItemConfirmWindow>()) window->ShowConfirm(std::move(question));
}

void ItemConfirmWindow::ShowConfirm(PurchaseQuestion question) {
    // The cast turns a negative type into a huge number, so one comparison covers both ends. The
    // later lookups in confirmKinds rely on this check.
    if (std::size_t(question.type) >= std::size(confirmKinds)) return;
    question_ = std::move(question);
    // From here on a partner other than 0 means a tavern hero. The icon, the name in the price and
    // the click on the hero test just that.
    if (question_.type != ConfirmType::PubPartner) question_.partner = 0;
    mTogNotice->setQuietly(confirmKinds[int(question_.type)].forbidden);
    showGoods();
    showPrice();
}

void ItemConfirmWindow::showGoods() {
    const bool hero = question_.type == ConfirmType::PmPartner || question_.type == ConfirmType::PubPartner;
    const ItemPtr item = hero ? nullptr : question_.item;
    // A hero hands over no item and a count of 0; a rune also gets 0, while other items pass their
    // own count.
    mFinalItemUI->SetFinalItemUI(item, item && question_.type != ConfirmType::RuneShop ? item->Count() : 0);
    mSprPartnerIcon->object().setActive(hero);
    if (const auto* partner = question_.partner ? expectedRow<PartnerData>(question_.partner) : nullptr) {
        mSprPartnerIcon->setSprite(GameUtils::GetPartnerIcon(partner->id));
        mSprPartnerRare->setSprite(engine::join("txk-", partner->quality));
    }
}

void ItemConfirmWindow::showPrice() {
    const std::string price = "[0d7c6e]" + GameUtils::JoinWords(question_.price, currencyOf(question_)) + "[-]";
    const std::string hero = question_.partner ? GameUtils::GetPartnerName(question_.partner) : "";
    const int text = confirmKinds[int(question_.type)].priceText;
    mLabPrice->setText("[61382d]" + LanguageManager::GetLanguage(text, price, hero) + "[-]");
}

void ItemConfirmWindow::OnToggleChange() {
    GameUtils::PlaySound("ui_toggle");
    const GameSetting::TodayPreference& forbidden = confirmKinds[int(question_.type)].forbidden;
    forbidden = mTogNotice->value();
    // Read back after the write, so the toggle shows what the preference now holds.
    mTogNotice->setQuietly(forbidden);
}

// The answer is a parameter of its own, no longer part of question_, so it can still run after
// Close.
void ItemConfirmWindow::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    Close();
    if (answer) answer();
}

// The exchange leaves an empty function behind, so a second click cannot run the same answer
// again.
void ItemConfirmWindow::OnClickOk() { answer(std::exchange(question_.actionOk, {})); }
void ItemConfirmWindow::OnClickCancel() { answer(std::exchange(question_.actionCancel, {})); }

void ItemConfirmWindow::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (const PartnerPtr hero = question_.partner ? PartnerInfo::NewConfigPartner(question_.partner, 1) : nullptr)
        Door::OpenPartner(hero);
}

}  // namespace game
