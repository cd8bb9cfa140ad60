#include "modes/kingdom/war/pages/kingdom_war_sign_page.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/session.h"
#include "engine/base/log.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarSignPage)

void KingdomWarSignPage::OnRegisterEvent() {
    whileOpen += KingdomWar::Instance().actionQueryWar.add([this] { RefreshUI(); });
}

void KingdomWarSignPage::OnUpdate() {
    if (Session::isUpdateFrame) showTimeLeft();
}

void KingdomWarSignPage::showTimeLeft() {
    constexpr int signedText = 45066, openText = 45069, overText = 45070;
    KingdomWar& war = KingdomWar::Instance();
    const std::int64_t left = match_.SecondsTo(war.war_match_time, [&war] { war.QueryKingdomWar(); });
    const int text = war.IsSign ? signedText : left > 0 ? openText : overText;
    mLabDes->setText(LanguageManager::GetLanguage(text, GameUtils::GetShopTime(left)));
}

void KingdomWarSignPage::RefreshUI() {
    constexpr int signUp = 45067, signedUp = 45068;
    const KingdomWar& war = KingdomWar::Instance();
    showTimeLeft();
    PlaceY(&mLabDes->object(), war.IsSign ? 45 : 26);
    mLabMoney->object().setActive(!war.IsSign);
    mLabMoney->setText(
        engine::join(KingdomManager::Instance->Money(), "/", KingdomParamData::Instance.kingdomWarTicket));
    mLabBtn->setText(LanguageManager::GetLanguage(war.IsSign ? signedUp : signUp));
    mSprBtn->setColor(engine::rgb(war.IsSign ? 0x000000 : 0xffffff));
    mBox->setEnabled(!war.IsSign);
}

void KingdomWarSignPage::OnClickSign() {
    constexpr int tooLate = 3213, needsMore = 3035, kingdomWord = 410206, fundsWord = 410212;
    GameUtils::PlaySound("click");
    if (KingdomWar::Instance().IsMatchingOver()) return GameNotice::ShowNotcie(tooLate);
    if (!KingdomManager::Instance->CheckRight(&KingdomPositionData::signWar)) return;
    if (KingdomManager::Instance->Money() >= KingdomParamData::Instance.kingdomWarTicket)
        return KingdomWar::Instance().KingdomWarSign();
    GameNotice::ShowNotcie(needsMore,
                           LanguageManager::GetLanguage(kingdomWord) + LanguageManager::GetLanguage(fundsWord));
}

}  // namespace game
