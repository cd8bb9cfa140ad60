#include "modes/seasonal/words/ziji_tip_window.h"

#include "account/outside/outside_services.h"
#include "content/language_manager.h"
#include "core/outside_links.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/seasonal/words/ziji_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "start/outside/share_window.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr std::size_t mostFirstCharacters = 4;

bool checkHoldsCharacter(int index) {
    constexpr int needsMore = 3035;
    if (ZijiManager::Holds(index)) return true;
    const ItemInfoPtr item = ItemInfo::NewItemInfo(ZijiManager::ziji_config + index, 1);
    GameNotice::ShowNotcie(needsMore, item ? item->Name() : "");
    return false;
}

void shareWord(SharePlatform platform) {
    GameUtils::PlaySound("click");
    ShareScreen(platform);
}

}  // namespace

DEFINE_VIEW(ZijiTipWindow)

bool CheckCollectsLeft() {
    constexpr int noneLeftToday = 3176;
    if (ZijiManager::Instance->CollectsLeft() > 0) return true;
    GameNotice::ShowNotcie(noneLeftToday);
    return false;
}

bool CheckMayCreateWord() {
    if (!CheckCollectsLeft()) return false;
    if (TeamManager::Instance->Money() >= SpringParamData::Instance.createCost) return true;
    GameUtils::OnCurrencyNotEnough(AttributeName::money);
    return false;
}

void ZijiTipWindow::OnInitWindow() {
    for (int i = 0; i < ZijiManager::characters; ++i)
        TouchListener::of(mCharacters->mSprIcons.at(std::size_t(i))->object()).click = [this, i](Node&) {
            OnClickItem(i);
        };
    trShareBtns->setActive(GameUtils::ShowShareBtn());
}

void ZijiTipWindow::OnRegisterEvent() {
    whileOpen +=
        ZijiManager::Instance->actionLoadZiji.add([this](const NFMsg::MsgCollectWord* word) { OnLoadZiji(word); });
}

void ZijiTipWindow::OnOpenWindow() {
    hasCreate = false;
    mLabName->setText(WordTitle(isCreate() ? TeamManager::Instance->name : msg->name));
    mTrCreate->setActive(isCreate());
    mLabCreateCost->object().setActive(isCreate());
    mLabCreateCost->setText(SpringParamData::Instance.createCost);
    RefreshUI();
}

void ZijiTipWindow::RefreshUI() {
    constexpr int howToFill = 410338, howToCreate = 410339, hasJoined = 410340;
    if (!isCreate()) {
        mLabDes->setText(LanguageManager::GetLanguage(msg->hasjoin ? hasJoined : howToFill));
        mCharacters->Show(msg->pos, !msg->hasjoin);
        return showReward(1);
    }
    int chosen = 0;
    for (const int index : *words) chosen |= 1 << index;
    mLabDes->setText(LanguageManager::GetLanguage(howToCreate, words->size()));
    mCharacters->Show(chosen, words->size() < mostFirstCharacters);
    showReward(int(words->size()));
}

void ZijiTipWindow::showReward(int times) {
    mGrid->object().setActive(times > 0);
    mLabAward->object().setActive(times > 0);
    if (times == 0) return;
    if (const RewardPtr reward = RewardInfo::NewRewardInfo(SpringParamData::Instance.collectWordReward))
        GameUtils::RefreshFinalItemUI(*this, mGrid, reward->GetAwardItemList(times), mListFinalItemUI, 1);
}

void ZijiTipWindow::OnLoadZiji(const NFMsg::MsgCollectWord* word) {
    if (!word) return;
    if (isCreate() ? !hasCreate : word->id != msg->id) return;
    if (isCreate() || ZijiManager::HasFinish(word->pos)) return Close();
    msg = *word;
    RefreshUI();
}

// ---- the characters

void ZijiTipWindow::OnClickItem(int index) {
    GameUtils::PlaySound("click");
    isCreate() ? choose(index) : fill(index);
}

void ZijiTipWindow::choose(int index) {
    constexpr int atMostFour = 3181;
    if (std::erase(*words, index) == 0) {
        if (words->size() >= mostFirstCharacters) return GameNotice::ShowNotcie(atMostFour);
        if (!checkHoldsCharacter(index)) return;
        words->push_back(index);
    }
    RefreshUI();
}

void ZijiTipWindow::fill(int index) {
    constexpr int tookPart = 3177, complete = 1043, alreadyIn = 1039, addIt = 3182;
    if (msg->hasjoin) return GameNotice::ShowNotcie(tookPart);
    if (ZijiManager::HasFinish(msg->pos)) {
        GameNotice::ShowNotcie(complete);
        return Close();
    }
    if (ZijiManager::HasFuil(msg->pos, index)) return GameNotice::ShowNotcie(alreadyIn);
    if (!CheckCollectsLeft() || !checkHoldsCharacter(index)) return;
    GameNotice::ShowConfrimWindow(
        addIt, [word = msg->id, index] { ZijiManager::Instance->ZijiFill(word, ZijiManager::ziji_config + index); });
}

// ---- the buttons

void ZijiTipWindow::OnClickCreate() {
    constexpr int alreadyCreated = 3183, chooseOneFirst = 3180, createWithFewer = 3178, createWithAll = 3179;
    GameUtils::PlaySound("click");
    if (IsUnderWay<NFMsg::CollectWordsCreateReq>()) return GameNotice::ShowNotcie(alreadyCreated);
    if (!CheckMayCreateWord()) return;
    if (words->empty()) return GameNotice::ShowNotcie(chooseOneFirst);
    if (!std::ranges::all_of(*words, checkHoldsCharacter)) return;
    GameNotice::ShowConfrimWindow(words->size() < mostFirstCharacters ? createWithFewer : createWithAll,
                                  [self = Handle(this), chosen = *words] {
                                      if (self) self->hasCreate = true;
                                      ZijiManager::Instance->CreateZiji(chosen);
                                  });
}

void ZijiTipWindow::OnClickShareWechat() { shareWord(SharePlatform::WeChat); }
void ZijiTipWindow::OnClickShareQQ() { shareWord(SharePlatform::QQ); }
void ZijiTipWindow::OnClickShareWeiBo() { shareWord(SharePlatform::SinaWeibo); }

void ZijiTipWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
