#include "start/outside/ads_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/shops.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AdsWindow)
DEFINE_VIEW(AdsConfirmWindow)

using LanguageManager::GetLanguage;

void AdsWindow::OnOpenWindow() {
    RefreshUI();
    mTrSkip->setActive(TeamManager::Instance->AdsCard() < 1);
}

void AdsWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName attribute, int, int now) {
        if (attribute == AttributeName::day_ad_count && now != 0) RefreshUI();
        if ((attribute == AttributeName::ads_card && now > 0) ||
            (attribute == AttributeName::ad_mercenary_flag && now == 1))
            Close();
    });
}

void AdsWindow::RefreshUI() {
    const auto show = [this](AttributeName currency, int amount) {
        mSprIcon->setSprite(GameUtils::GetAttributeIcon(currency));
        mLabReward->setText("+" + std::to_string(amount));
    };
    const bool money = param_.type == AdRewardType::MONEY;
    countsDown_ = money && AdsManager::Instance->AdCD() > 0;
    mLabCount->object().setActive(money);
    mTrWatch->setActive(!countsDown_);
    if (!money) return show(AttributeName::gold, param_.gold);
    if (countsDown_) return mLabCount->setText("");

    const GameParamData& rules = GameParamData::Instance;
    const int watched = TeamManager::Instance->dayAdCount();
    constexpr int left = 296, gold = 100, diamonds = 101;
    if (watched < rules.adDayCount) {
        show(AttributeName::money, rules.adMoney);
        mLabCount->setText(GetLanguage(left, GetLanguage(diamonds), rules.adDayCount - watched));
    } else {
        show(AttributeName::gold, rules.adGold);
        mLabCount->setText(
            GetLanguage(left, GetLanguage(gold), std::max(rules.adDayCount + rules.adDayGoldCount - watched, 0)));
    }
}

void AdsWindow::OnUpdate() {
    if (!countsDown_) return;
    const std::int64_t seconds = AdsManager::Instance->AdCD();
    if (seconds > 0)
        mLabCount->setText(Utils::GetNormalCDString(int(seconds)));
    else
        RefreshUI();
}

void AdsWindow::OnClickWatch() {
    GameUtils::PlaySound("click");
    AdsManager::Instance->ShowRewardedAd(param_.type);
}
void AdsWindow::OnClickTip() { ShowHelp(293, param_.type == AdRewardType::MONEY ? 294 : 295); }
void AdsWindow::OnClickSkip() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<AdsConfirmWindow>();
}
void AdsWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the card

static bool canPay() { return TeamManager::Instance->Ticket() >= GameParamData::Instance.adTicket; }

void AdsConfirmWindow::OnOpenWindow() {
    const GameParamData& rules = GameParamData::Instance;
    mLabMoney->setText(rules.adMoney * rules.adDayCount);
    mLabGold->setText(rules.adGold * rules.adDayGoldCount);
    mLabInfo->setText("[623A2E]" + GetLanguage(410804, engine::join("[0D7C6E]", rules.adTicket, "[-]")) + "[-]");
    mLabPrice->setText(rules.adTicket);
    mLabPrice->setColor(canPay() ? Color() : Color(1, 0, 0));
}

void AdsConfirmWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    if (canPay()) {
        AdsManager::BuyAds();
        return Close();
    }
    Door::OpenPurchase();
    GameUtils::OnCurrencyNotEnough(AttributeName::ticket);
}
void AdsConfirmWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
