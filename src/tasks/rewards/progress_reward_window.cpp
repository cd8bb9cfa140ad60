/*
 * Shows the growth tasks of one line at a time, with the hero picked for it, its tasks and its
 * score tiers. The door queries the server first and opens the window on the answer. The window
 * keeps curType and curPartner and reads the rest from UpTasks at each refresh; claims and the
 * choice of a hero go there as requests, and its signals bring the redraw. RefreshSelect has to
 * run before RefreshTasks, as the tiers make their items from curPartner.
 */
#include "tasks/rewards/progress_reward_window.h"

#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "doors/arena.h"
#include "doors/campaign.h"
#include "doors/gear.h"
#include "doors/hero.h"
#include "doors/items.h"
#include "doors/legend.h"
#include "doors/shops.h"
#include "doors/tasks.h"
#include "doors/trials.h"
#include "figures/preview_utils.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "player/up_tasks.h"
#include "schema/tables/task_rows.wire.h"
#include "tasks/task_looks.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

DEFINE_VIEW(ProgressRewardUI)
DEFINE_VIEW(UpTaskRewardUI)
DEFINE_VIEW(ProgressRewardWindow)

namespace {

UpTasks& growth() { return *TeamManager::Instance->upTasks; }

// The numbers are those found in a task's linkType, so they must stay in step with the table.
enum class GrowthLink { hellCampaign = 25, trial = 26, cardShop = 27, runeShop = 28, legendContest = 29 };

void openShopInBag(BagItemType tab, FunType feature, void (*open)()) {
    // The checks run in the callback, not before the bag opens, so the bag is shown even if the
    // shop behind it is still locked.
    Door::OpenBag(tab, [feature, open] {
        if (CheckUnlocked(feature) && !Door::CheckRoamMap(true)) open();
    });
}

void enterLegendContest() {
    constexpr int opensAtLevel = 86, notBegun = 3239;
    if (!FunManager::IsOpen(FunType::legend))
        return GameNotice::ShowNotcie(opensAtLevel, FunManager::GetOpenLevel(FunType::legend));
    // The level is checked before the time, so a team of too low a level is told about that first.
    if (GameTime::CurrentTime() < Door::LegendOpenTime()) return GameNotice::ShowNotcie(notBegun);
    Door::OpenLegendContest();
}

void followGrowthLink(GrowthLink link) {
    constexpr int hell = 3, growthTrial = 205;
    // There is no default: a link type outside the enum does nothing.
    switch (link) {
        case GrowthLink::hellCampaign:
            if (CheckUnlocked(FunType::adventure_boss)) Door::OpenCampaignAt(hell);
            return;
        case GrowthLink::trial: return Door::OpenBraveAt(1, growthTrial);
        case GrowthLink::cardShop:
            return openShopInBag(BagItemType::partnercard, FunType::cardshop, [] { Door::OpenCardShop(0); });
        case GrowthLink::runeShop: return openShopInBag(BagItemType::rune, FunType::rune, Door::OpenRuneShop);
        case GrowthLink::legendContest: return enterLegendContest();
    }
}

}  // namespace

void Door::OpenProgressReward() {
    // The wait is set up before the query is sent, so the answer can't be missed.
    AwaitAnswer(growth().OnQueryUpTasks, [] { UIManager::Instance()->OpenWindow<ProgressRewardWindow>(true); });
    growth().QueryUpTaskInfos();
}

void ProgressRewardUI::OnShow(const ProgressRewardInfo& info) {
    const UpTaskSubData& task = *info.Data;
    // Exactly one of the four nodes below is shown. With 7 of 10 done the task is running, and its
    // linkType decides between the link and the node without one; at 10 the claim button appears,
    // and after the claim the adopted mark.
    const bool running = !info.isAdopted && info.curFinishCount < task.paramA;
    labTitle->setText(LanguageManager::GetLanguage(task.desLid, task.paramA));
    labFinishCount->setText(engine::join(info.curFinishCount, "/", task.paramA));
    mReward->Show(task.rewardID);
    trAdopted->setActive(info.isAdopted);
    trBtn->setActive(!info.isAdopted && !running);
    trCantAdopt->setActive(running && task.linkType < 1);
    trLinkBtn->setActive(running && task.linkType > 0);
}

void ProgressRewardUI::OnClickAdopt() {
    GameUtils::PlaySound("click");
    // UpTasks is asked again at the click, as the cell shows the state of its last refresh.
    if (growth().CanReceiveSubUpTaskReward(Data().Data->id)) growth().ReceiveUpTaskReward(Data().Data->id);
}

void ProgressRewardUI::OnClickLink() {
    GameUtils::PlaySound("click");
    followGrowthLink(GrowthLink(Data().Data->linkType));
}

// Without an item, which means no hero or no tier, the cell falls back to the line's own frame and
// doesn't glow, even if the reward could be received. A score of 0 leaves the label empty.
void UpTaskRewardUI::SetInfo(const ItemInfoPtr& item, int line, int score, int index) {
    sprMark->setActive(growth().IsReceivedUpTaskScoreReward(line, index));
    glow_.Show(sprFrame->object(), item && growth().CanReceiveUpTaskReward(line, index));
    sprIcon->setSprite(item ? item->Icon() : "");
    sprFrame->setSprite(item ? item->QualityIcon() : engine::join("qiyue-k", line));
    labCount->setText(item ? engine::join("x", item->Count()) : "");
    labScore->setText(score > 0 ? std::to_string(score) : "");
}

void UpTaskRewardUI::OnClickReward() {
    GameUtils::PlaySound("click");
    if (onclicked) onclicked();
}

// ---- the window

void ProgressRewardWindow::OnInitWindow() {
    for (Node* button : gridTaskBtns->children()) {
        const int line = wire::readNumber<int>(button->name()).value_or(-1) + 1;
        if (line < 1 || !button->get<Sprite>()) continue;
        pageBtns[line] = button->get<Sprite>();
        // The exchange sets the new line and returns the old one, so a click on the current line
        // costs no refresh.
        TouchListener::of(*button).click = [this, line](Node&) {
            GameUtils::PlaySound("page");
            if (std::exchange(curType, line) != line) Refresh();
        };
    }
}

void ProgressRewardWindow::OnRegisterEvent() {
    // Progress may have changed while the connection was down. The answer fires OnQueryUpTasks,
    // which refreshes the window.
    RegisterEvent(GeneratorType::ReConnectEnd, [] { growth().QueryUpTaskInfos(); });
    for (auto* change : {&growth().OnQueryUpTasks, &growth().OnUpTaskFinished, &growth().OnUpTaskSelectedPartner})
        whileOpen += change->add([this] { Refresh(); });
    // A claim leaves the hero as he is, so the preview isn't built again, and the list keeps its
    // scroll position.
    for (auto* claim : {&growth().OnUpTaskReward, &growth().OnUpTaskSubReward})
        whileOpen += claim->add([this] {
            RefreshTasks(false);
            RefreshBtns();
        });
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void ProgressRewardWindow::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    mPreviewCtrl->Recycle();
}

void ProgressRewardWindow::Refresh() {
    RefreshBtns();
    RefreshSelect();
    RefreshTasks(true);
}

void ProgressRewardWindow::RefreshBtns() {
    for (const auto& [line, button] : pageBtns) {
        button->setSprite(line == curType ? "zyrw-an2" : "zyrw-an1");
        engine::ui::setActive(button->object().find("taskdot"), growth().CheckShowUpTaskDot(line));
    }
}

void ProgressRewardWindow::RefreshSelect() {
    const int picked = growth().GetUpTaskSelectedPartner(curType);
    // Cleared when no hero is picked, so that the hero of the line shown before can't end up in
    // this line's tiers.
    curPartner = picked > 0 ? PartnerInfo::NewConfigPartner(picked, 1) : nullptr;
    trSelected->setActive(curPartner != nullptr);
    trUnselected->setActive(!curPartner);
    if (curPartner)
        mPreviewCtrl->PreviewActor(*curPartner, {.showWin = true});
    else
        sprRare->setSprite(engine::join("txk-", curType));
}

std::vector<ProgressRewardInfo> ProgressRewardWindow::GetInfos() const {
    std::vector<ProgressRewardInfo> infos;
    const auto* line = row<UpTaskData>(curType);
    for (int number = 1; line && number <= line->count; ++number)
        if (const auto* task = row<UpTaskSubData>(curType * 100 + number))
            infos.push_back({task, growth().GetUpTaskFinishCount(curType),
                             growth().IsReceivedSubUpTaskReward(curType, number - 1)});
    // Unclaimed tasks come first. Within each group a smaller target stands higher, which is also
    // the order in which one shared count fulfils them.
    std::ranges::stable_sort(
        infos, {}, [](const ProgressRewardInfo& info) { return std::pair(info.isAdopted, info.Data->paramA); });
    return infos;
}

void ProgressRewardWindow::RefreshTasks(bool resetPos) {
    constexpr int fullScore = 100;
    scrollTask->ShowList(GetInfos(), resetPos);
    RefreshTiers();
    labScore->setText(growth().GetUpTaskScore(curType));
    sliProgress->setValue(BarShare(growth().GetUpTaskScore(curType), fullScore));
}

void ProgressRewardWindow::RefreshTiers() {
    const auto* line = row<UpTaskData>(curType);
    for (std::size_t i = 0; i < taskRewardUIs.size(); ++i) {
        UpTaskRewardUI& cell = *taskRewardUIs[i];
        // The slots are fixed, while a line may have fewer tiers; those left over get null and are
        // drawn empty.
        const IntPair* tier = line && i < line->ScoreAndReward.size() ? &line->ScoreAndReward[i] : nullptr;
        const ItemInfoPtr item =
            tier && curPartner ? ItemInfo::NewItemInfo(curPartner->Contract(), tier->second) : nullptr;
        cell.SetInfo(item, curType, tier ? tier->first : 0, int(i));
        // Cleared first, or a slot without a tier would keep the click of the line shown before. A
        // tier without a hero stays clickable, so that OnClickTier can ask for one.
        cell.onclicked = nullptr;
        if (tier) cell.onclicked = [this, i, threshold = tier->first] { OnClickTier(int(i), threshold); };
    }
}

void ProgressRewardWindow::OnClickTier(int index, int threshold) {
    constexpr int pickAHero = 3068, notEnoughOf = 3035, points = 410454;
    // The hero is checked before the score, since without one there is no item to give. A reward
    // that UpTasks refuses after both checks, such as one already received, passes without a
    // notice.
    if (!curPartner) return GameNotice::ShowNotcie(pickAHero);
    if (threshold > growth().GetUpTaskScore(curType))
        return GameNotice::ShowNotcie(notEnoughOf, LanguageManager::GetLanguage(points));
    if (growth().CanReceiveUpTaskReward(curType, index)) growth().ReceiveUpTaskScoreReward(curType, index);
}

void ProgressRewardWindow::OnClickSelect() {
    constexpr int chooseTheHero = 65281;
    GameUtils::PlaySound("click");
    // The line is captured by value: the hero goes to the line for which the choice was opened,
    // even if curType changes before the answer.
    if (const auto* line = expectedRow<UpTaskData>(curType))
        Door::SelectGiftPartner(
            line->Partners, [type = curType](int hero) { growth().SelectUpTaskPartner(type, hero); },
            LanguageManager::GetLanguage(chooseTheHero));
}

void ProgressRewardWindow::OnClickClose() {
    GameUtils::PlaySound("page");
    Close();
}

}  // namespace game
