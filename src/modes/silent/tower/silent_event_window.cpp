#include "modes/silent/tower/silent_event_window.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/ability_rows.h"
#include "kit/runs/mercenary_skill_tip.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/run_checks.h"
#include "modes/silent/tower/run_panel.h"
#include "modes/silent/tower/run_results.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static void showEventChoice(MercenaryEventUIGroup& group, const std::string& text, std::optional<IntPair> price = {}) {
    const ItemInfoPtr item = price ? ItemInfo::NewItemInfo(price->first, 1) : nullptr;
    group.Des->setText(text);
    group.Icon->setSprite(item ? item->Icon() : "");
    group.Cost->setText(price ? engine::join("-", price->second) : "");
}

DEFINE_VIEW(SilentEventWindow)

void SilentEventWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void SilentEventWindow::OnRegisterEvent() {
    SilentManager& tower = *SilentManager::Instance;
    whileOpen += tower.actionItemChange.add([this](int, int) { ShowSilentItems(mFinalItemUIList); });
    whileOpen += tower.actionEvent.add(
        [this](const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack) { OnEvent(cell, ack); });
}

void SilentEventWindow::OnOpenWindow() {
    constexpr int enemiesAhead = 410643, useTheItem = 410641, fight = 410642;
    eventStage = EventStage::Choose;
    mEventData = loadEvent();
    mTrCannel->setActive(true);
    for (FinalItemUI* cell : mListFinalItemUI) cell->object().setActive(false);
    ShowSilentItems(mFinalItemUIList);
    mLabName->setText(SilentFloorTitle());
    ShowSkill();
    if (mMapInfo.IsGuard())
        ShowChoices(enemiesAhead, useTheItem, fight);
    else if (mEventData)
        ShowChoices(mEventData->infoLid, mEventData->firstChooseLid, mEventData->secondChooseLid);
    else
        ShowChoices(0, 0, 0);
    ShowBtn();
}

// ---- what the cell offers

// None also for an event without a price.
const SilentEventData* SilentEventWindow::loadEvent() const {
    if (mMapInfo.Type != SilentMapType::Bonfire && mMapInfo.Type != SilentMapType::Event) return nullptr;
    const SilentEventData* data = expectedRow<SilentEventData>(mMapInfo.ConfigID);
    if (!data || mMapInfo.Type == SilentMapType::Bonfire || !data->itemList.empty()) return data;
    engine::error("The silent event ", data->id, " has no price");
    return nullptr;
}

std::optional<IntPair> SilentEventWindow::price() const {
    if (mMapInfo.IsGuard()) return IntPair{SilentItem::settle, 1};
    if (mMapInfo.Type == SilentMapType::Event && mEventData) return mEventData->itemList.front();
    return {};
}

bool SilentEventWindow::grantsSkill() const {
    return mMapInfo.Type == SilentMapType::Event && mEventData &&
           GameEventType(mEventData->eventType) == GameEventType::addSkill;
}

std::string SilentEventWindow::fill(const std::string& text) const {
    return Utils::GetFormatStr(
        text, [this](std::string_view field) { return GetDataString(field); }, "");
}

std::string SilentEventWindow::GetDataString(std::string_view field) const {
    const TeamManager& team = *TeamManager::Instance;
    if (field == "name")
        return team.name.empty() || team.name == "0" ? std::to_string(team.id) : engine::literal(team.name);
    if (field == "skill") return mSkillInfo ? "[FF0000]" + mSkillInfo->Name() + "[-]" : "skill";
    return engine::join("[00FF00]", field, "[-]");
}

void SilentEventWindow::ShowSkill() {
    mSkillInfo = grantsSkill() ? SkillInfo::NewSkillInfo(mEventData->value, 1) : nullptr;
    mSprSkill->object().setActive(mSkillInfo != nullptr);
    if (!mSkillInfo) return;
    ShowSkillIcon(*mSprSkill, *mSkillInfo, teamSkills);
}

void SilentEventWindow::ShowChoices(int info, int first, int second) {
    mLabInfo->setText(fill(LanguageManager::GetLanguage(info)));
    showEventChoice(*mGroup1, fill(LanguageManager::GetLanguage(first)), price());
    showEventChoice(*mGroup2, fill(LanguageManager::GetLanguage(second)));
}

void SilentEventWindow::ShowBtn() {
    PlaceY(&mGroup1->object(), eventStage == EventStage::Choose ? 17 : -113);
    mGroup2->object().setActive(eventStage == EventStage::Choose);
}

// ---- the choice

void SilentEventWindow::OnClickChooseFirst() {
    constexpr int needMore = 3035;
    GameUtils::PlaySound("click");
    if (eventStage == EventStage::Finish) return Close();
    const std::optional<IntPair> cost = price();
    if (!cost && mMapInfo.Type != SilentMapType::Bonfire) return;
    if (cost && SilentManager::Instance->GetItemCount(cost->first) < cost->second) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(cost->first, 1);
        return GameNotice::ShowNotcie(needMore, item ? item->Name() : "");
    }
    SilentManager::Instance->SilentEvent(mMapInfo.ID, SilentManager::Choice::first);
}

void SilentEventWindow::OnClickChooseSecond() {
    GameUtils::PlaySound("click");
    if (!mMapInfo.IsGuard())
        return SilentManager::Instance->SilentEvent(mMapInfo.ID, SilentManager::Choice::second,
                                                    mMapInfo.Type == SilentMapType::Boss);
    if (CheckSilentFighters())
        FightSilentCell(mMapInfo.ID, [] { UIManager::Instance()->CloseWindow<SilentEventWindow>(); });
}

void SilentEventWindow::OnEvent(const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack) {
    if (cell.ID != mMapInfo.ID) return Close();
    mTrCannel->setActive(false);
    if (cell.IsGuard()) {
        GameUtils::PlaySound("ui_mercenary_win");
        UIManager::Instance()->OpenWindowByParam<SilentCombatEndWindow>({.win = true, .reward = ack.reward});
        Close();
    } else if (cell.Type != SilentMapType::Event || ack.choice == int(SilentManager::Choice::second)) {
        Close();
    } else if (mSkillInfo) {
        GameUtils::PlaySound("growsuccess");
        UIManager::Instance()->OpenWindowByParam<MercenaryEventSWindow>(
            {mSkillInfo, [] { UIManager::Instance()->CloseWindow<SilentEventWindow>(); }});
    } else {
        ShowOutcome(ack);
    }
}

void SilentEventWindow::ShowOutcome(const NFMsg::SilentEventAck& ack) {
    constexpr int goOn = 27304;
    eventStage = EventStage::Finish;
    GameUtils::PlaySound("ui_gift_open");
    const std::string outcome = LanguageManager::GetLanguage(mEventData ? mEventData->resultLID : 0);
    mLabInfo->setText(fill(outcome.empty() ? "......||" : outcome));
    ShowBtn();
    showEventChoice(*mGroup1, LanguageManager::GetLanguage(goOn));
    const std::vector<ItemInfoPtr> gained = SilentRewards(ack.reward);
    for (std::size_t i = 0; i < std::min(gained.size(), mListFinalItemUI.size()); ++i)
        mListFinalItemUI[i]->SetFinalItemUI(gained[i], gained[i]->count);
    mGrid->layout();
}

void SilentEventWindow::OnClickSkill() {
    GameUtils::PlaySound("click");
    if (mSkillInfo) UIManager::Instance()->OpenWindowByParam<MercenarySkillTip>(mSkillInfo);
}

void SilentEventWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow<MercenarySkillTip>();
    Close();
}

}  // namespace game
