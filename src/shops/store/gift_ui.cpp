/*
 * Draws one gift pack in a store cell and keeps what the player picked for it. SetData fills the
 * cell and ends in Choose, the one place that changes selectCareer, so the stored number and the
 * picture of it stay in step. A pick comes from the career icons inside the cell or from the rune
 * picker behind Door, which answers through a callback. The cell buys nothing itself: OnClickGift
 * hands the pack and the pick to actionLickGift.
 */
#include "shops/store/gift_ui.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/gear.h"
#include "engine/scene/world.h"
#include "kit/currency/currency_tip_window.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/gift_info.h"
#include "player/team_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GiftUI)

static std::string packDescription(const GiftData& data) {
    // Only the name "count" is replaced, by the pack's own count; another name in the text is
    // answered with itself.
    return Utils::GetFormatStr(
        LanguageManager::GetLanguage(data.desLid),
        [&data](std::string_view name) { return name == "count" ? std::to_string(data.count) : std::string(name); },
        {});
}

// The cast is unchecked, so this may be set only on icons whose CommonType() is property;
// ShowRewards keeps to that.
static void explainCurrency(const IconPtr& icon) {
    UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(static_cast<const PropertyIconInfo&>(*icon).pName);
}

int GiftUI::Id() const { return info ? info->ConfigID() : 0; }

void GiftUI::SetData(IUIResHolder& holder, GiftPtr gift) {
    constexpr int limitTexts[] = {169, 170, 258};
    // Has to be worked out before `info` is replaced, since Id() reads it.
    const bool another = gift->ConfigID() != Id();
    info = std::move(gift);
    const GiftData& data = info->Data();
    object().setName(engine::join("GiftUI", data.id));
    mSprIcon->setSprite(data.icon);
    mLabName->setText(info->Name());
    // The range test guards the array index. Type 1 with 3 left of 5 takes text 170 with "3/5".
    if (data.limitType >= 0 && data.limitType < int(std::size(limitTexts)))
        mLabLimit->setText(LanguageManager::GetLanguage(limitTexts[data.limitType],
                                                        engine::join(info->LeftCount(), "/", data.limitCount)));
    mTrRecommend->setActive(data.limitType == 0);

    const bool reached = TeamManager::Instance->Level() >= data.needLevel;
    mTrBuy->setActive(reached);
    mLabPrice->setText(data.needMoney);
    mLabLevelTip->object().setActive(!reached);
    mLabLevelTip->setText(LanguageManager::GetLanguage(171, data.needLevel));
    ShowContents(holder);
    // A redraw of the same pack keeps the pick while stock lasts: career 2 stays chosen when the
    // stock falls from 3 to 2, and is dropped at 0. Another pack starts at 0, because the same
    // number would mean a place in one pack and an item in another.
    Choose(another || info->LeftCount() == 0 ? 0 : selectCareer);
}

void GiftUI::ShowContents(IUIResHolder& holder) {
    const GiftData& data = info->Data();
    // The cell has three faces, of which exactly one shows: a choice, a grid of rewards, or plain
    // text. The fixed packs show their rewards whatever `showReward` says.
    const bool choice = data.id == GiftPack::careerContracts || data.id == GiftPack::rune;
    const bool fixed = data.id == GiftPack::training || data.id == GiftPack::forge;
    const bool rewards = fixed || (!choice && data.showReward == 1);
    mTrChoice->setActive(choice);
    mGridReward->object().setActive(rewards);
    mLabDes->object().setActive(!choice && !rewards);
    mLabDes->setText(packDescription(data));
    mLabChoiceDes->setText(packDescription(data));
    // Measured after the text is set, so that the backing fits it: a text 60 high gets a backing
    // of 88.
    mSprChoiceDes->setHeight(int(mLabChoiceDes->printedSize().y) + 28);
    if (rewards) ShowRewards(holder, fixed ? 1 : data.count);
    if (data.id == GiftPack::careerContracts) ShowCareers();
}

void GiftUI::ShowRewards(IUIResHolder& holder, int times) {
    const RewardPtr reward = RewardInfo::NewRewardInfo(info->Data().rewardID);
    const std::vector<IconPtr> icons = reward ? reward->GetAwardItemList(times) : std::vector<IconPtr>();
    const bool fixed = Id() == GiftPack::training || Id() == GiftPack::forge;
    // Two columns of 125 or three of 70. A fixed pack turns narrow at exactly 3 icons, so 4 make
    // two rows of two; another pack turns narrow from 3 icons on.
    const bool narrow = fixed ? icons.size() == 3 : icons.size() > 2;
    mGridReward->perLine = narrow ? 3 : 2;
    mGridReward->cellWidth = narrow ? 70.0f : 125.0f;
    GameUtils::RefreshFinalItemUI(holder, mGridReward, icons, rewardList, 0.82f);
    // The cells outlive this call, so a null handler is set as well; otherwise an item could keep
    // the currency tip of an earlier reward.
    for (std::size_t i = 0; i < std::min(icons.size(), rewardList.size()); ++i)
        rewardList[i]->actionClickInfo =
            icons[i]->CommonType() == ComonIconInfoType::property ? explainCurrency : nullptr;
}

void GiftUI::ShowCareers() {
    // The careers come from a config table and are built once per cell; later calls find them
    // ready.
    if (!careerList.empty()) return;
    for (const GiftPartnerData& career : LoaderManager::Instance->GetAllConfigData<GiftPartnerData>()) {
        Sprite* icon = careerList.empty() ? mSprCareer.get()
                                          : engine::copy(mSprCareer->object(), &mGridCareer->object()).get<Sprite>();
        careerList.emplace_back(icon);
        icon->setSprite(GameUtils::GetCareerRaceIcon(career.id));
        // The size after the insertion gives places from 1, which leaves 0 free for "nothing
        // chosen".
        TouchListener::of(icon->object()).setParam(int(careerList.size()));
    }
    mGridCareer->layout();
}

// ---- the choice

void GiftUI::Choose(int choice) {
    // What `choice` means depends on the pack: an item's id for runes, a place in careerList for
    // careers. A number that doesn't fit ends as 0: with 4 careers, 5 brings back the empty
    // picture and the request to choose.
    const auto* rune = Id() == GiftPack::rune ? row<BagItemData>(choice) : nullptr;
    const bool career = Id() == GiftPack::careerContracts && choice >= 1 && choice <= int(careerList.size());
    selectCareer = rune || career ? choice : 0;
    const int side = rune ? 58 : career ? 50 : 30;
    mSprChosen->setAtlas(selectCareer ? "NewIconAtlas" : "NewCommonAtlas");
    mSprChosen->setSprite(rune ? rune->icon : career ? careerList[std::size_t(choice - 1)]->spriteName() : "js-zbj");
    mSprChosen->setSize(side, side);
    mTrChoose->setActive(!selectCareer);
    mTrCareers->setActive(false);
}

// Needs `info` to be set. Dropping the choice also closes the open career list, as Choose hides
// it.
bool GiftUI::InStock() {
    constexpr int noneLeft = 3016;
    if (info->LeftCount() > 0) return true;
    GameNotice::ShowNotcie(noneLeft);
    ReSetCareer();
    return false;
}

void GiftUI::OnClickSelectCareer() {
    constexpr int levelTooLow = 3029;
    GameUtils::PlaySound("ui_toggle");
    if (!info) return;
    if (TeamManager::Instance->Level() < info->Data().needLevel) {
        GameNotice::ShowNotcie(levelTooLow);
        return ReSetCareer();
    }
    if (!InStock()) return;
    if (Id() == GiftPack::careerContracts) {
        mTrCareers->setActive(true);
        mTrChoose->setActive(false);
        return;
    }
    // The cell may be gone or the stock used up when the answer comes, hence the handle and the
    // second stock test. An empty answer clears the pick.
    Door::SelectRuneGift([self = Handle(this)](const std::vector<int>& items) {
        if (self && self->InStock()) self->Choose(items.empty() ? 0 : items.front());
    });
}

void GiftUI::OnChooseCareer(Node& icon) {
    GameUtils::PlaySound("click");
    const int place = TouchListener::of(icon).param<int>();
    // A second click on the chosen career takes it back, which needs no stock.
    if (place == selectCareer)
        ReSetCareer();
    else if (InStock())
        Choose(place);
}

void GiftUI::OnClickGift() {
    // The pick may be 0 here, even for a pack that offers a choice; the receiver has to handle
    // that.
    if (actionLickGift && info) actionLickGift(info, selectCareer);
}

}  // namespace game
