#include "modes/kingdom/society/pages/kingdom_text_dialogs.h"

#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_texts.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomNameWindow)
DEFINE_VIEW(KingdomNoticeTip)

void KingdomTextDialog::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

bool KingdomTextDialog::MaySend(const CheckedText& typed, int cost) {
    const bool payable = KingdomManager::Instance->Money() >= cost;
    if (typed.refusal)
        GameNotice::ShowNotcie(typed.refusal);
    else if (!payable)
        GameUtils::OnCurrencyNotEnough(AttributeName::kingdom_money);
    return !typed.refusal && payable;
}

// ---- the name

void KingdomNameWindow::OnRegisterEvent() {
    whileOpen += KingdomManager::Instance->actionChangeNameOrNotice.add([this] { Close(); });
}

void KingdomNameWindow::OnOpenWindow() {
    if (!IsRecovery()) mInput->setText("");
    mLabCost->setText(KingdomParamData::Instance.renameCost);
}

void KingdomNameWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    KingdomManager& kingdom = *KingdomManager::Instance;
    const CheckedText name = CheckKingdomName(mInput->text(), kingdom.Kingdom().name);
    if (MaySend(name, KingdomParamData::Instance.renameCost)) kingdom.KingdomReName(name.text);
}

// ---- the notice

void KingdomNoticeTip::OnRegisterEvent() {
    whileOpen += KingdomManager::Instance->actionChangeNameOrNotice.add([this] {
        constexpr int saved = 3164;
        GameNotice::ShowNotcie(saved);
        Close();
    });
}

void KingdomNoticeTip::OnOpenWindow() {
    if (!IsRecovery()) mInput->setText(WithPlainBlanks(KingdomManager::Instance->Kingdom().des));
    mLabCost->setText(KingdomParamData::Instance.changeNoticeCost);
}

void KingdomNoticeTip::OnClickOK() {
    GameUtils::PlaySound("click");
    KingdomManager& kingdom = *KingdomManager::Instance;
    const CheckedText notice = CheckKingdomNotice(mInput->text(), kingdom.Kingdom().des);
    if (MaySend(notice, KingdomParamData::Instance.changeNoticeCost)) kingdom.KingdomReNotice(notice.text);
}

}  // namespace game
