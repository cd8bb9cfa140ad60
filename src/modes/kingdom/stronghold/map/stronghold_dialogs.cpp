#include "modes/kingdom/stronghold/map/stronghold_dialogs.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/session.h"
#include "engine/text/literal.h"
#include "model/item/item_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/stronghold/stronghold_looks.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(StrongholdTipWindow)
DEFINE_VIEW(StrongholdConfirmWindow)
DEFINE_VIEW(StrongholdRewardWindow)

using LanguageManager::GetLanguage;

// ---- an enemy tower

void StrongholdTipWindow::OnOpenWindow() {
    constexpr int explanations[] = {410558, 410559, 410560, 410583};
    const StrongholdField& field = StrongholdWar().field;
    const StrongholdTowerInfo* tower = field.GetTower(param_.tower);
    wait_time = tower && param_.type == Type::isProtected ? tower->ProtectTime() : 0;
    if (!tower) return;
    const int side = field.BelongKingdom(*tower);
    const NFMsg::StrongholdKingdom* holder = field.GetKingdom(side);
    ShowHolder(*mSprIcon, *mSprIconFrame, side);
    ShowNumberPlate(*mSprIndex, *mLabIndex, param_.tower, side);
    mLabName->setText(holder ? engine::literal(holder->name) : "");
    mLabDes->setText(GetLanguage(explanations[int(param_.type) - 1]));
    mLabTime->setText("");
}

void StrongholdTipWindow::OnUpdate() {
    if (!Session::isUpdateFrame || wait_time <= 0) return;
    const std::int64_t left = wait_time - GameTime::CurrentTime();
    left < 1 ? Close() : mLabTime->setText(GameUtils::GetSimpleTime(int(left)));
}

void StrongholdTipWindow::OnClickOK() {
    if (param_.type == Type::undefended) StrongholdWar().StrongholdTowerOccupy(param_.tower);
    OnClickClose();
}

void StrongholdTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the sign-up

void StrongholdConfirmWindow::OnRegisterEvent() {
    whileOpen += StrongholdWar().actionStrongholdSign.add([this] {
        constexpr int signedUp = 3253;
        GameNotice::ShowNotcie(signedUp);
        Close();
    });
}

void StrongholdConfirmWindow::OnOpenWindow() {
    const int money = KingdomManager::Instance->Money(), cost = StrongholdParamData::Instance.StrongholdMoney;
    mLabMoney->setText(money < cost ? engine::join("[ff8070]", money, "[-]/", cost) : engine::join(money, "/", cost));
}

void StrongholdConfirmWindow::OnClickOK() {
    constexpr int notYourPost = 3128, needKingdomLevel = 3211, signedUpAlready = 3247, tooFewMembers = 3257;
    GameUtils::PlaySound("click");
    KingdomManager& kingdom = *KingdomManager::Instance;
    const StrongholdParamData& terms = StrongholdParamData::Instance;
    if (StrongholdWar().IsSign) return GameNotice::ShowNotcie(signedUpAlready);
    if (kingdom.Kingdom().level < terms.KingdomMinLevel)
        return GameNotice::ShowNotcie(needKingdomLevel, terms.KingdomMinLevel);
    if (kingdom.Kingdom().member < terms.KingdomMinNubmer) return GameNotice::ShowNotcie(tooFewMembers);
    if (!StrongholdManager::HasTheRight()) return GameNotice::ShowNotcie(notYourPost);
    if (kingdom.Money() < terms.StrongholdMoney) return GameUtils::OnCurrencyNotEnough(AttributeName::kingdom_money);
    StrongholdWar().Sign();
}

void StrongholdConfirmWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

// ---- the result

void StrongholdRewardWindow::OnOpenWindow() {
    constexpr int pointsText = 410598, contributionText = 410599, towersText = 410600;
    const auto& result = StrongholdWar().FinishMsg;
    if (!result) return;
    const auto line = [](int text, int value) { return engine::join("[F7E0AF]", GetLanguage(text), "[-]", value); };
    showRank(result->rank);
    mLabPoint1->setText(line(pointsText, result->point));
    mLabPoint2->setText(line(contributionText, result->gongxian));
    mLabPoint3->setText(line(towersText, result->tower_count));
    std::vector<ItemPtr> rewards;
    for (const NFMsg::MsgRewardItem& one : result->rewarditem)
        if (ItemPtr item = ItemInfo::NewItemInfo(one.config, one.num)) rewards.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGrid, rewards, mListItem, 1);
}

void StrongholdRewardWindow::showRank(int rank) {
    constexpr int rankText = 92, firstNumeral = 410563, lastRank = 3;
    const bool won = rank == 1, hasNumeral = rank >= 1 && rank <= lastRank;
    mLabTitle->setText(GetLanguage(rankText, hasNumeral ? GetLanguage(firstNumeral + rank - 1) : std::to_string(rank)));
    mLabTitle->setColor(engine::rgb(won ? 0xfcfbba : 0xd2e4ed));
    mLabTitle->setEffectColor(engine::rgb(won ? 0x4a1011 : 0x102a51));
    for (Sprite* ground : {mSprBk1.get(), mSprBk2.get()}) ground->setSprite(won ? "js-zd1" : "js-zd2");
    for (Sprite* crest : {mSprTitle1.get(), mSprTitle2.get()}) crest->setSprite(won ? "hyqc-title1" : "hyqc-title2");
}

void StrongholdRewardWindow::OnCloseWindow() {
    if (StrongholdManager::Instance) StrongholdWar().FinishMsg.reset();
}

void StrongholdRewardWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
