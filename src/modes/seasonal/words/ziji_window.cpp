#include "modes/seasonal/words/ziji_window.h"

#include "content/language_manager.h"
#include "doors/seasonal.h"
#include "kit/currency/currency_window.h"
#include "kit/rewards/reward_window.h"
#include "modes/seasonal/words/ziji_manager.h"
#include "modes/seasonal/words/ziji_tip_window.h"
#include "net/network_manager.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int wordEventText = 410331, wordShopText = 410333;

}  // namespace

DEFINE_VIEW(ZijiWindow)
DEFINE_VIEW(ZijiUI)
DEFINE_VIEW(ZijiMainPage)

void Door::OpenZiji() {
    UIManager& windows = *UIManager::Instance();
    // The window's own query is answered while the one that has opened it may still be listening.
    if (!windows.IsOpen<ZijiWindow>()) windows.OpenWindowByParam<ZijiWindow>(ZijiPageType::ZijiMain, true);
}

void Door::OpenZijiShop() { UIManager::Instance()->OpenWindowByParam<ZijiWindow>(ZijiPageType::ZijiShop, true); }

void ZijiWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void ZijiWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Zhounianqing); }

void ZijiWindow::OnRefreshPage() {
    const bool onlyShop = ZijiManager::Instance->period.HasEnded(), words = GetCurrPage() == ZijiPageType::ZijiMain;
    if (onlyShop && words) {
        mNowPage = int(ZijiPageType::ZijiShop);
        return RefreshPage();
    }
    mLabName->setText(LanguageManager::GetLanguage(words ? wordEventText : wordShopText));
    mListSimpleBtnUI.at(0)->object().setActive(!onlyShop);
    mGridTabs->layout();
}

void ZijiWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- a word

void ZijiUI::OnShow(const NFMsg::MsgCollectWord& word) {
    using LanguageManager::GetLanguage;
    constexpr int join = 410366, joined = 410367;
    mLabName->setText(WordTitle(word.name));
    mCharacters->Show(word.pos, !word.hasjoin);
    mTrJoin->setSprite(word.hasjoin ? "cjhd-cy2" : "cjhd-cy1");
    mLabJoin->setText((word.hasjoin ? "[5c1d23]" + GetLanguage(joined) : "[ffffff]" + GetLanguage(join)) + "[-]");
}

void ZijiUI::OnClickItem() {
    if (Data().hasjoin) return;
    GameUtils::PlaySound("click");
    if (CheckCollectsLeft()) UIManager::Instance()->OpenWindowByParam<ZijiTipWindow>({Data()});
}

// ---- the list

void ZijiMainPage::OnRegisterEvent() {
    ZijiManager& event = *ZijiManager::Instance;
    whileOpen += event.actionLoadZiji.add([this](const NFMsg::MsgCollectWord*) { RefreshUI(false); });
    whileOpen += event.actionCountUpdate.add([this] { RefreshCount(); });
    whileOpen +=
        event.onSearchWords.add([this](const std::vector<NFMsg::MsgCollectWord>& found) { showWords(found, true); });
}

void ZijiMainPage::OnOpenPage() {
    mLabCost->setText(SpringParamData::Instance.createCost);
    OnInputUpdate();
    RefreshUI(true);  // the query may be held back
    ZijiManager::Instance->QueryZiji();
    if (IsUnderWay<NFMsg::CollectWordsQueryReq>()) mTrNone->setActive(false);
}

void ZijiMainPage::OnClosePage() { mInput->setQuietly(""); }

void ZijiMainPage::showAll() {
    mInput->setQuietly("");
    OnInputUpdate();
    RefreshUI(true);
}

void ZijiMainPage::RefreshUI(bool fromStart) {
    RefreshCount();
    showWords(ZijiManager::Instance->GetCollectWords(), fromStart);
}

void ZijiMainPage::showWords(const std::vector<NFMsg::MsgCollectWord>& words, bool fromStart) {
    mScroll->ShowList(words, fromStart);
    mTrNone->setActive(words.empty());
}

void ZijiMainPage::RefreshCount() {
    constexpr int leftToday = 410337;
    mLabCount->setText(LanguageManager::GetLanguage(leftToday, ZijiManager::Instance->CollectsLeft()));
}

void ZijiMainPage::OnInputUpdate() { mTrEmpty->setActive(!mInput->text().empty()); }

void ZijiMainPage::OnClickFind() {
    GameUtils::PlaySound("click");
    if (!mInput->text().empty()) ZijiManager::Instance->Search(mInput->text());
}

void ZijiMainPage::OnClickEmpty() {
    GameUtils::PlaySound("click");
    showAll();
}

void ZijiMainPage::OnClickRule() {
    constexpr int rules = 410335;
    ShowHelp(wordEventText, rules);
}

void ZijiMainPage::OnClickAward() {
    constexpr int possibleRewards = 410329;
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<RewardWindow>()->ShowTips(LanguageManager::GetLanguage(wordEventText),
                                                                SpringParamData::Instance.collectWordReward,
                                                                possibleRewards, true);
}

void ZijiMainPage::OnClickCreate() {
    constexpr int tooManyWords = 1040;
    GameUtils::PlaySound("click");
    if (!CheckMayCreateWord()) return;
    if (ZijiManager::Instance->GetWordsCount() >= SpringParamData::Instance.collectWordLimitCount)
        return GameNotice::ShowNotcie(tooManyWords);
    UIManager::Instance()->OpenWindowByParam<ZijiTipWindow>({});
}

}  // namespace game
