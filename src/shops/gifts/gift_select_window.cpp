/*
 * Builds a list of heroes or hero cards, narrows it by career and hands the picked id to the
 * opener's callback. Opening fills `choices_` once from the parameters; each change of filter then
 * draws a reduced copy of it. A click on a cell changes only the pick and its marker, and OK
 * reports the pick before the window closes. The pick and the filter stay in the window between
 * openings, so opening has to check the old pick against the new choices.
 */
#include "shops/gifts/gift_select_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/shops.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/mode_widgets.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(GiftSelectUI)
DEFINE_VIEW(GiftSelectWindow)

namespace {

// The career stands in the hero's model row, so two lookups are needed; if either row is missing
// the result is 0.
int careerOfHero(int config) {
    const auto* hero = row<PartnerData>(config);
    const auto* model = hero ? row<ModelData>(hero->modelID) : nullptr;
    return model ? model->career : 0;
}

std::vector<GiftChoice> heroChoices(const std::vector<int>& heroes) {
    std::vector<GiftChoice> choices;
    for (const int id : heroes)
        if (const auto* hero = expectedRow<PartnerData>(id))
            choices.push_back({id, GiftSelectType::Partner, GameUtils::GetPartnerIcon(id),
                               engine::join("txk-", hero->quality), careerOfHero(id)});
    return choices;
}

// The reward row is expanded into its items, each taken as a hero card. Without such a reward the
// list is empty.
std::vector<GiftChoice> cardChoices(int rewardId) {
    std::vector<GiftChoice> choices;
    if (const RewardPtr reward = RewardInfo::NewRewardInfo(rewardId))
        for (const ItemInfoPtr& card : reward->GetAwardItems())
            choices.push_back({card->ConfigId(), GiftSelectType::PartnerCard, card->Icon(), "yp-k5",
                               careerOfHero(card->PartnerCard())});
    return choices;
}

// A card has a second way through: under `other` a career above 8, say 9, passes too. A hero needs
// the exact career.
bool passesFilter(const GiftChoice& choice, int career) {
    constexpr int lastMainCareer = 8;
    if (career == CareerRaceUI::all || choice.career == career) return true;
    return choice.type == GiftSelectType::PartnerCard && career == CareerRaceUI::other &&
           choice.career > lastMainCareer;
}

}  // namespace

void Door::SelectGiftPartner(const std::vector<int>& heroes, std::function<void(int)> chosen,
                             const std::string& description) {
    // The type is left at its default, Partner, which makes the window read the hero list and not
    // the reward row.
    UIManager::Instance()->OpenWindowByParam<GiftSelectWindow>(
        {.partnerList = heroes, .callback = std::move(chosen), .desContent = description});
}

void GiftSelectUI::OnShow(const GiftChoice& choice) {
    mSprIcon->setSprite(choice.icon);
    mSprRare->setSprite(choice.frame);
    mTrStar->setActive(choice.type == GiftSelectType::PartnerCard);
}

void GiftSelectUI::OnClickCard() {
    GameUtils::PlaySound("click");
    if (actionClickCard) actionClickCard(Data().id);
}

// ---- the window

void GiftSelectWindow::OnInitWindow() {
    constexpr int allCareers = 1000068;
    // Bounded by both lists, so a spare button stays unwired and a spare career gets no button.
    for (std::size_t i = 0; i < std::min(mListCareerUI.size(), std::size(GameUtils::openCareer)); ++i) {
        // An entry without a lineup row is labelled as the choice of all careers.
        const auto* career = row<LineupData>(GameUtils::openCareer[i]);
        mListCareerUI[i]->SetInfo("", career ? career->nameLid : allCareers, GameUtils::openCareer[i]);
        mListCareerUI[i]->actionClickChoose = [this](int chosen) { OnChooseCareer(chosen); };
    }
    mScroll->WireCells<GiftSelectUI>([this](GiftSelectUI& cell) {
        cell.actionClickCard = [this](int id) {
            config = id;
            RefreshSelect();
        };
    });
}

void GiftSelectWindow::OnOpenWindow() {
    choices_ = OfHeroes() ? heroChoices(param_.partnerList) : cardChoices(param_.reward);
    // A pick from an earlier opening survives only if it is offered again. Otherwise it drops to
    // 0, which OK refuses.
    if (std::ranges::count(choices_, config, &GiftChoice::id) == 0) config = 0;
    mLabDes->setText(param_.desContent.empty() ? LanguageManager::GetLanguage(OfHeroes() ? 410674 : 100000237)
                                               : param_.desContent);
    FitCells();
    RefreshUI();
}

void GiftSelectWindow::FitCells() {
    mTrSelect->setSprite(OfHeroes() ? "js-xk" : "yp-kxz");
    const int perRow = OfHeroes() ? 4 : 5;
    // The row length also tells which layout is in place, 4 for heroes and 5 for cards, so the
    // cells are rebuilt only when the kind changes.
    if (mScroll->MaxPerNum == perRow) return;
    mScroll->MaxPerNum = perRow;
    mScroll->CellWidth = OfHeroes() ? 132.5f : 106;
    mScroll->CellHeight = OfHeroes() ? 108.0f : 118;
    mScroll->ReSetCells();
}

void GiftSelectWindow::RefreshUI() {
    for (const auto& button : mListCareerUI) button->RefreshSelect(nowCareer);
    // Filtering works on a copy, because the next filter needs the full list again.
    std::vector<GiftChoice> shown = choices_;
    std::erase_if(shown, [this](const GiftChoice& choice) { return !passesFilter(choice, nowCareer); });
    mScroll->ShowList(shown);
    RefreshSelect();
}

void GiftSelectWindow::RefreshSelect() {
    MarkRow(&mTrSelect->object(), *mScroll,
            [this](const ScrollItem& entry) { return entry.as<GiftChoice>()->id == config; });
}

void GiftSelectWindow::OnChooseCareer(int career) {
    GameUtils::PlaySound("page");
    if (career == CareerRaceUI::all && nowCareer == career) return;
    // A second click on the active career turns the filter off: with 3 active, 3 leads back to
    // all. The pick is left alone, so OK can still confirm one that the filter hides.
    nowCareer = career == nowCareer ? CareerRaceUI::all : career;
    RefreshUI();
}

void GiftSelectWindow::OnClickOK() {
    constexpr int chooseHero = 3286, chooseCard = 3174;
    GameUtils::PlaySound("click");
    if (config == 0) return GameNotice::ShowNotcie(OfHeroes() ? chooseHero : chooseCard);
    // The callback is copied first, so it stays alive even if it opens this window again and
    // thereby replaces `param_`.
    if (const auto callback = param_.callback) callback(config);
    Close();
}

void GiftSelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
