/*
 * Takes the player through one event, from the message that opens it to the return to the
 * mercenary stage. OnOpenWindow finds the row and type and fills in the story; a click then sends
 * the choice, in some types after a check of hit points or coins or the pick of a hero.
 * OnMercenaryEventReward receives the reply, moves the window to Finish and shows the outcome by
 * type, except that a treasure waits for its reels to call ShowTreasure. After that the first
 * button leads on, and where there is nothing to show the window does so by itself.
 */
#include "modes/mercenary/run/events/mercenary_event_window.h"

#include <algorithm>

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "hero/growth/partner_level_up_window.h"
#include "hero/growth/partner_progress_up_window.h"
#include "hero/story/partner_get_window.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/ability_rows.h"
#include "kit/runs/mercenary_skill_tip.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "modes/mercenary/run/events/mercenary_event_b_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/results/mercenary_result_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryEventWindow)

namespace {

// These go out through EventChoice and come back as select_type in the reply, so both uses must
// keep the same numbers.
constexpr int firstChoice = 1, secondChoice = 2;
constexpr int captionGoOn = 27304, captionTooBad = 27705;

// The stage builds the run's windows anew.
void leadOn() { TeamManager::Instance->ChangeStage(StageType::MercenaryStage); }

// The icon for a treasure's winnings, or null if the event's hundred stands for no prize.
IconPtr treasureOf(const NFMsg::MercenaryEventAck& event) {
    constexpr int goldItem = 70, moneyItem = 71, gcoinItem = 73;
    const MercenaryData& rules = MercenaryManager::Instance->Rules();
    // The reward is the number of matching reels, and three of them pay four times the base. With
    // a slotGold of 50, one match gives 50, two give 100 and three give 200.
    const int times = event.reward == 3 ? 4 : event.reward;
    const auto prize = PrizeOfTreasure(event.configId);
    if (!prize) return nullptr;
    switch (*prize) {
        case TreasurePrize::Money: return ItemInfo::NewItemInfo(moneyItem, times * rules.slotMoney);
        case TreasurePrize::Gcoin: return ItemInfo::NewItemInfo(gcoinItem, times * rules.slotGcoin);
        case TreasurePrize::Gold: return ItemInfo::NewItemInfo(goldItem, times * rules.slotGold);
        case TreasurePrize::RunCoin: break;
    }
    // Run coins are reckoned from slotGold as well, but shown as an attribute because they have no
    // item id here.
    return std::make_shared<PropertyIconInfo>(AttributeName::mercenary_coin, times * rules.slotGold);
}

}  // namespace

void MercenaryEventWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::MercenaryAndFood); }

void MercenaryEventWindow::OnRegisterEvent() {
    MercenaryManager& run = *MercenaryManager::Instance;
    whileOpen +=
        run.actionMercenaryEventReward.add([this](const Outcome& outcome) { OnMercenaryEventReward(outcome); });
    whileOpen += run.actionMercenarySkillRate.add([this](int rate) { OnSkillRate(rate); });
}

void MercenaryEventWindow::OnOpenWindow() {
    const auto type = msg.configId ? TypeOfEvent(msg.configId) : std::nullopt;
    // Stays null when the type is unknown. The handlers for replies and for the reels test it and
    // do nothing then.
    mMercenaryEvent = type ? row<MercenaryEventData>(msg.configId) : nullptr;
    if (!type) return Close();
    mMercenaryEventType = *type;
    mMercenaryEventStage = MercenaryEventStage::Choose;
    // Both are set before any text is built, since GetDataString reads them and a hero picked in
    // an earlier event must not turn up in this one.
    mPartnerInfo = nullptr;
    mSkillInfo = type == MercenaryEventType::TeamSkill ? SkillInfo::NewSkillInfo(msg.skill, 1) : nullptr;

    mTrCannel->setActive(true);
    mGrid->object().setActive(false);
    mSprSkill->object().setActive(mSkillInfo != nullptr);
    if (mSkillInfo) ShowSkillIcon(*mSprSkill, *mSkillInfo, teamSkills);
    mLabName->setText(MercenaryManager::Instance->GetMercenaryName());
    mLabInfo->setText(textOf(mMercenaryEvent->infoLid));
    mGroup1->Des->setText(textOf(mMercenaryEvent->firstChooseLid));
    mGroup2->Des->setText(textOf(mMercenaryEvent->secondChooseLid));
    showCosts();
    ShowBtn();
}

// Puts the price on the choice that has to be paid for. In a sacrifice that is the second one,
// because the first gives up a hero instead. Both are cleared beforehand, so no cost remains from
// the previous event.
void MercenaryEventWindow::showCosts() {
    using enum MercenaryEventType;
    const std::string hp = GameUtils::GetAttributeIcon(AttributeName::hp);
    mGroup1->ClearCost();
    mGroup2->ClearCost();
    switch (mMercenaryEventType) {
        case Obstacle:
        case PartnerUp:
        case TeamSkill: return mGroup1->ShowCost(hp, mMercenaryEvent->needHp);
        case Sacrifice: return mGroup2->ShowCost(hp, mMercenaryEvent->needHp);
        case Buy:
        case LevelUp:
        case Gamble:
            return mGroup1->ShowCost(GameUtils::GetAttributeIcon(AttributeName::mercenary_coin),
                                     mMercenaryEvent->needGold);
        default: return;
    }
}

bool MercenaryEventWindow::isTreasure() const {
    return mMercenaryEventType == MercenaryEventType::Treasure ||
           mMercenaryEventType == MercenaryEventType::TreasureCoin;
}

// Reads mMercenaryEventStage, so the stage must be set first. Once the choice is made, the first
// group moves from 17 to -113 and remains as the only button. A treasure has one button from the
// start.
void MercenaryEventWindow::ShowBtn() {
    const bool choosing = mMercenaryEventStage == MercenaryEventStage::Choose;
    PlaceY(&mGroup1->object(), choosing ? 17 : -113);
    mGroup2->object().setActive(choosing && !isTreasure());
}

std::string MercenaryEventWindow::textOf(int lid) const {
    return Utils::GetFormatStr(
        LanguageManager::GetLanguage(lid), [this](std::string_view field) { return GetDataString(field); }, "");
}

// Supplies the value for a field named in a text. A field that is unknown, or whose hero or skill
// isn't set yet, comes back as its own name, so "partner" stays "partner" until someone is picked.
std::string MercenaryEventWindow::GetDataString(std::string_view field) const {
    const TeamManager& player = *TeamManager::Instance;
    // A player whose name is empty or "0" is called by the id.
    if (field == "name")
        return player.name.empty() || player.name == "0" ? std::to_string(player.id) : engine::literal(player.name);
    if (field == "partner" && mPartnerInfo) return mPartnerInfo->Name();
    if (field == "probability") return engine::join("[1c7a24]", msg.probability, "%[-]");
    if (field == "skill" && mSkillInfo) return "[FF0000]" + mSkillInfo->Name() + "[-]";
    return std::string(field);
}

// ---- the choice

void MercenaryEventWindow::OnClickChooseFirst() {
    using enum MercenaryEventType;
    MercenaryManager& run = *MercenaryManager::Instance;
    GameUtils::PlaySound("click");
    // The same button has two uses: after the outcome it leaves the event and sends no further
    // choice.
    if (mMercenaryEventStage == MercenaryEventStage::Finish) return leadOn();
    switch (mMercenaryEventType) {
        case Obstacle:
        case TeamSkill: return chooseForHp(firstChoice);
        case Sacrifice:
        case Exchange:
        case PartnerUp: return chooseHero();
        case Buy:
        case LevelUp:
        case Gamble:
            if (mMercenaryEvent->needGold > run.MercenaryCoin())
                return GameUtils::OnCurrencyNotEnough(AttributeName::mercenary_coin);
            return run.EventChoice(firstChoice);
        case Treasure:
        case TreasureCoin:
            // The reels can start without the reply because the message already holds their
            // result. The handle covers the case that this window is gone when they stop.
            UIManager::Instance()->OpenWindowByParam<MercenaryEventBWindow>(
                {msg, [self = Handle<MercenaryEventWindow>(this)] {
                     if (self && self->mMercenaryEvent) self->ShowTreasure();
                 }});
            return run.EventChoice(firstChoice);
        case Combat: return run.EventChoice(firstChoice);
        // Shops are not handled by this window, so the click has no effect.
        case EquipShop:
        case PartnerShop: return;
    }
}

void MercenaryEventWindow::OnClickChooseSecond() {
    GameUtils::PlaySound("click");
    // Here the second choice is the one that costs hit points, so it takes the same path as an
    // obstacle's first.
    if (mMercenaryEventType == MercenaryEventType::Sacrifice) return chooseForHp(secondChoice);
    MercenaryManager::Instance->EventChoice(secondChoice);
}

// Sends at once if the hit points cover the cost, and otherwise asks the player to confirm. With a
// cost of 30, a player at 30 isn't asked but one at 29 is. The question doesn't forbid the choice.
void MercenaryEventWindow::chooseForHp(int choice) {
    constexpr int askDespiteHp = 3069;
    const auto send = [choice] { MercenaryManager::Instance->EventChoice(choice); };
    if (mMercenaryEvent->needHp <= MercenaryManager::Instance->Hp()) return send();
    GameNotice::ShowConfrimWindow(askDespiteHp, send);
}

void MercenaryEventWindow::chooseHero() {
    constexpr int captionSacrifice = 318, captionChoose = 319, captionAdvance = 349;
    const bool advances = mMercenaryEventType == MercenaryEventType::PartnerUp;
    const auto qualifies = [advances](const PartnerInfo& hero) {
        // For an advance, a hero qualifies while the ability at ProgressAbility() is still
        // missing. A sacrifice and an exchange accept every hero in the list.
        return !advances || !hero.GetAbilityInfo(hero.ProgressAbility());
    };
    // The picker stays open after the confirmation, until OnMercenaryEventReward closes it. Its
    // confirm callback needs no handle, as it uses nothing of this window.
    UIManager::Instance()->OpenWindowByParam<MercenaryEventPWindow>(
        {.heroes = MercenaryManager::Instance->GetPartnerList(qualifies),
         .captionLid = advances                                               ? captionAdvance
                       : mMercenaryEventType == MercenaryEventType::Sacrifice ? captionSacrifice
                                                                              : captionChoose,
         .confirmed = [](const PartnerPtr& hero) { MercenaryManager::Instance->EventChoice(firstChoice, hero->id); },
         .picked =
             [self = Handle<MercenaryEventWindow>(this)](const PartnerPtr& hero) {
                 // Kept so that the outcome's text can name the hero.
                 if (self) self->mPartnerInfo = hero;
             },
         .staysOpen = true});
}

void MercenaryEventWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    if (mSkillInfo) UIManager::Instance()->OpenWindowByParam<MercenarySkillTip>(mSkillInfo);
}

void MercenaryEventWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow<MercenarySkillTip>();
    Close();
}

// ---- what came of it

void MercenaryEventWindow::OnSkillRate(int rate) {
    constexpr int noticeTryAgain = 3267;
    GameNotice::ShowNotcie(noticeTryAgain);
    // The text below takes the rate from msg, so it has to be stored first. The stage remains
    // Choose, which lets the player try again.
    msg.probability = rate;
    if (mMercenaryEvent) mGroup1->Des->setText(textOf(mMercenaryEvent->firstChooseLid));
}

// The turning point of the event: the stage is set before any outcome is shown, because ShowBtn
// lays out the buttons by it.
void MercenaryEventWindow::OnMercenaryEventReward(const Outcome& outcome) {
    using enum MercenaryEventType;
    if (!mMercenaryEvent) return;
    UIManager::Instance()->CloseWindow<MercenaryEventPWindow>();
    mTrCannel->setActive(false);
    mMercenaryEventStage = MercenaryEventStage::Finish;

    std::vector<IconPtr> gains;
    // Entries for which no item can be made are left out, so gains may be empty although the reply
    // had items.
    for (const NFMsg::MsgRewardItem& gain : outcome.items)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(gain.config, gain.num)) gains.push_back(std::move(item));
    switch (mMercenaryEventType) {
        case Gamble:
            // A declined gamble has neither a win nor a loss to show. Past this check, empty gains
            // mean a loss, and a win falls through to the common case.
            if (outcome.select_type == secondChoice) return leadOn();
            if (gains.empty()) return showOutcome(captionTooBad, mMercenaryEvent->failLID, gains);
            [[fallthrough]];
        case Obstacle:
        case Buy:
        case Sacrifice:
        case Combat: return gains.empty() ? leadOn() : showOutcome(captionGoOn, mMercenaryEvent->resultLID, gains);
        case Exchange:
        case LevelUp:
        case PartnerUp:
            // False means that no window was put up whose end would lead on, so it has to happen
            // here.
            if (!showHeroOutcome(outcome)) leadOn();
            return;
        case TeamSkill:
            if (!revealSkill(outcome)) leadOn();
            return;
        default: return;  // a treasure shows when its reels have stopped
    }
}

// Shows the hero that the reply names, in a window that suits the type, and leads on when that
// window is done.
bool MercenaryEventWindow::showHeroOutcome(const Outcome& outcome) {
    const PartnerPtr hero = MercenaryManager::Instance->GetPartner(outcome.partnerId);
    if (!hero) return false;
    const auto done = [self = Handle<MercenaryEventWindow>(this)] {
        // The follow-up window may end after this one was closed or while the stage is already
        // changing; a second change is avoided in both cases.
        if (self && self->HasOpen() && !currentStage()->isChanging()) leadOn();
    };
    if (mMercenaryEventType == MercenaryEventType::Exchange) {
        auto* reveal = UIManager::Instance()->OpenWindowByParam<PartnerGetWindow>({hero});
        // If the reveal can't be opened, the result is false and the caller leads on directly.
        if (reveal) whileOpen += reveal->actionClose.add([done](MyWindow*) { done(); });
        return reveal != nullptr;
    }
    // The second choice declines a level-up or an advance, so there is no progress to show.
    if (outcome.select_type == secondChoice) return false;
    if (mMercenaryEventType == MercenaryEventType::LevelUp)
        GameNotice::ShowPopShowWnd(PopShowType::MercenaryLevelUp,
                                   PartnerLevelUpWindow::Param{hero, PartnerPlace::mercenary, done});
    else
        GameNotice::ShowPopShowWnd(PopShowType::MercenaryProgressUp, PartnerProgressUpWindow::Param{hero, done});
    return true;
}

// Reveals the skill first and then opens the result window, with the hit points and experience
// from the reply.
bool MercenaryEventWindow::revealSkill(const Outcome& outcome) {
    // A second choice counts as declined only while the skill is absent from TeamSkillList; if it
    // is there, it gets revealed all the same.
    const bool declined = outcome.select_type == secondChoice &&
                          !std::ranges::count(MercenaryManager::Instance->TeamSkillList, msg.skill);
    if (declined || !mSkillInfo) return false;
    const NFMsg::MercenaryRoundResultAck result{.win = true, .subhp = outcome.subhp, .adexp = outcome.adexp};
    // Holds a copy of the result and nothing of this window, since it closes this window before it
    // opens the next.
    const auto showResult = [result] {
        UIManager& windows = *UIManager::Instance();
        GameUtils::PlaySound("ui_success");
        windows.CloseWindow<MercenarySkillTip>();
        windows.CloseWindow<MercenaryEventWindow>();
        windows.OpenWindowByParam<MercenaryResultWindow>({result, true});
    };
    UIManager::Instance()->OpenWindowByParam<MercenaryEventSWindow>({mSkillInfo, showResult});
    return true;
}

// Turns the story page into the outcome page. The cost is removed because the first button now
// just leads on. Gains may be empty, as after a lost gamble, and the grid then has no icons.
void MercenaryEventWindow::showOutcome(int captionLid, int textLid, const std::vector<IconPtr>& gains) {
    GameUtils::PlaySound("ui_gift_open");
    mLabInfo->setText(textOf(textLid));
    mGroup1->ClearCost();
    mGroup1->Des->setText(LanguageManager::GetLanguage(captionLid));
    ShowBtn();
    mGrid->object().setActive(true);
    GameUtils::RefreshFinalItemUI(*this, mGrid, gains, mListFinalItemUI, 1);
}

// Called when the reels have finished. It works from the opening message, not from the reply.
void MercenaryEventWindow::ShowTreasure() {
    const IconPtr prize = treasureOf(msg);
    showOutcome(captionGoOn, mMercenaryEvent->resultLID, prize ? std::vector{prize} : std::vector<IconPtr>());
}

}  // namespace game
