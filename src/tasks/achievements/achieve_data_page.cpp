#include "tasks/achievements/achieve_data_page.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/generator_type.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AchievementUI)
DEFINE_VIEW(AchieveIntroducePanel)
DEFINE_VIEW(AchieveDataPage)

void AchievementUI::OnShow(const AchieveInfo& info) {
    constexpr int readyToClaim = 100000869;
    const bool claimed = info.state == AchieveState::open, reached = info.state == AchieveState::finish;
    mLabName->setText(engine::join(claimed ? "[ffe0b1]" : "[c1c1c1]", info.Name(), "[-]"));
    mSprIcon->setSprite(claimed ? info.Icon() : reached ? "cj-jb-js02" : "cj-jb-js01");
    mSprIconBz->object().setActive(claimed);
    mSprIconBz->setSprite(info.IconBz());
    mLabTime->setText(claimed ? info.FinishTimeStr() : "");
    mSprBk->setGrey(!claimed);

    const std::string hint = LanguageManager::GetLanguage(readyToClaim);
    mLabUnlock->object().setActive(reached);
    mLabUnlock->setText(GameUtils::InBrackets(hint));
}

void AchievementUI::OnClickAchievement() {
    GameUtils::PlaySound("click");
    object().getInParents<AchieveDataPage>()->OnClickAchievement(*this);
}

void AchieveIntroducePanel::Show(const AchieveInfo& info) {
    mSprIcon->setSprite(info.Icon());
    mSprIconBz->setSprite(info.IconBz());
    mLabName->setText(info.Name());
    if (mLabPoint) mLabPoint->setText(info.AchPoint());
    if (mLabDes) mLabDes->setText(info.Des());
    if (mLabLimit) mLabLimit->setText(info.LimitDes());
    if (mLabTime) mLabTime->setText(info.state == AchieveState::open ? info.FinishTimeStr() : "");
    if (mReward) mReward->Show(info.RewardID());
}

// ---- the page

static float panelHiddenAt(bool left) { return left ? -1100 : 1100; }

void AchieveDataPage::OnInitPage() {
    for (const auto& [type, name] : {std::pair{AchieveSortType::all, "btn/all"},
                                     {AchieveSortType::open, "btn/open"},
                                     {AchieveSortType::locked, "btn/locked"}}) {
        Node* button = GameUtils::FindChildTrans(&object(), name);
        if (!button) continue;
        sortButtons_[type] = button->get<Sprite>();
        TouchListener::of(*button).click = [this, type = type](Node&) { OnClickSortType(type); };
    }
}

void AchieveDataPage::OnRegisterEvent() {
    AchievementManager& achievements = *AchievementManager::Instance;
    for (auto* change : {&achievements.actionAchieveRewardAck, &achievements.actionLoadAchievement})
        whileOpen += change->add([this] { RefreshGrid(false); });
    RegisterEvent(GeneratorType::ReConnectEnd, [&achievements] { achievements.QueryAllAchieve(); });
}

void AchieveDataPage::OnOpenPage() {
    RefreshUI();
    shown_ = 0;
    PlaceX(&mPanel->object(), panelHiddenAt(onLeft_ = true));
}

void AchieveDataPage::OnClickSortType(AchieveSortType type) {
    GameUtils::PlaySound("page");
    if (std::exchange(sortType_, type) != type) RefreshUI();
}

void AchieveDataPage::RefreshUI() {
    for (const auto& [type, button] : sortButtons_) button->setSprite(type == sortType_ ? "grxx-js2" : "grxx-js1");
    RefreshGrid(true);
}

void AchieveDataPage::RefreshGrid(bool fromStart) {
    constexpr int rateText = 410601, pointsText = 410602;
    const AchievementManager& all = *AchievementManager::Instance;
    mScroll->ShowList(all.GetAchieveInfoList(sortType_), fromStart);
    int points = 0;
    mLabRate->setText(LanguageManager::GetLanguage(rateText, all.GetFinishCount(points), all.GetAchieveCount()));
    mLabPoint->setText(LanguageManager::GetLanguage(pointsText, points));
}

void AchieveDataPage::OnClickAchievement(const AchievementUI& cell) {
    constexpr int columns = 5;
    const AchieveInfo& info = cell.Data();
    if (info.state == AchieveState::finish) return AchievementManager::Instance->FinishAchieve(info.ConfigID());
    if (info.ConfigID() == shown_) return ClosePanel();
    ShowPanel(info, cell.CurIndex() % columns >= 2);
}

void AchieveDataPage::ShowPanel(const AchieveInfo& info, bool left) {
    if (shown_ == 0 || left != onLeft_) PlaceX(&mPanel->object(), panelHiddenAt(left));
    PlaceX(mTrBack, left ? -168 : 168);
    mTrBack->setLocalScale({left ? -1 : 1, 1, 1});
    shown_ = info.ConfigID();
    onLeft_ = left;
    mPanel->Show(info);
    SlideX(&mPanel->object(), left ? -350 : 400);
}

void AchieveDataPage::ClosePanel() {
    SlideX(&mPanel->object(), panelHiddenAt(onLeft_), [this] { shown_ = 0; });
}

void AchieveDataPage::OnClickBack() {
    GameUtils::PlaySound("click");
    ClosePanel();
}

}  // namespace game
