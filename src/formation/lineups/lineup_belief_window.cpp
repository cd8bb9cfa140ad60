#include "formation/lineups/lineup_belief_window.h"

#include "content/cells.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "doors/formation.h"
#include "doors/hero.h"
#include "doors/tasks.h"
#include "kit/lineups/grade_descriptions.h"
#include "kit/unlocks.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/task_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LineupBeliefWindow)

namespace {

constexpr int levelToChoose = 28, shownLineupLevel = 5;

void showCareerHero(engine::ui::Sprite& icon, engine::ui::Sprite& frame, int hero) {
    icon.setSprite(GameUtils::GetPartnerIcon(hero));
    frame.setSprite(GameUtils::GetPartnerIconFrame(hero));
    engine::ui::TouchListener::of(icon.object()).click = [hero](engine::ui::Node&) {
        GameUtils::PlaySound("click");
        if (const PartnerPtr shown = PartnerInfo::NewConfigPartner(hero, 1)) Door::OpenPartner(shown);
    };
}

}  // namespace

void Door::OpenLineupBelief() { UIManager::Instance()->OpenWindow<LineupBeliefWindow>(); }

void LineupBeliefWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<LineupBeliefUI>([this](LineupBeliefUI& cell) {
        cell.actionRefreshSelect = [this](const LineupInfo& career) {
            return career_ && career_->ConfigID() == career.ConfigID();
        };
        cell.actionClickItem = [this](const LineupPtr& career) {
            career_ = career;
            Refresh();
        };
        mScroll->RefreshCurrent(true);
    });
}

void LineupBeliefWindow::OnRegisterEvent() {
    whileOpen += Door::OnSelectCareer([this] { Close(); });
}

void LineupBeliefWindow::OnOpenWindow() {
    std::vector<LineupPtr> careers;
    for (const CareerTaskPartnerData& tasks : LoaderManager::Instance->GetAllConfigData<CareerTaskPartnerData>())
        if (LineupPtr career = LineupInfo::NewLineupInfo(tasks.id, shownLineupLevel))
            careers.push_back(std::move(career));
    std::ranges::sort(careers, {}, [](const LineupPtr& career) {
        return std::pair(!LineupBeliefUI::IsRecommended(career->ConfigID()), career->ConfigID());
    });
    if (!career_ && !careers.empty()) career_ = careers.front();
    mScroll->ShowList(careers);
    Refresh();
}

void LineupBeliefWindow::Refresh() {
    const auto* tasks = career_ ? row<CareerTaskPartnerData>(career_->ConfigID()) : nullptr;
    if (!tasks) return;
    mScroll->RefreshCurrent(true);
    const bool tooEarly = TeamManager::Instance->Level() < levelToChoose;
    mLabNeedLevel->object().setActive(tooEarly);
    mLabNeedLevel->setText("(" + LanguageManager::GetLanguage(252, levelToChoose) + ")");
    mTrBtn->setGrey(tooEarly);

    mLabLevel->setText(shownLineupLevel);
    mSprIcon->setSprite(career_->Icon());
    mLabDes->setText(LineupHeading(*career_));
    WriteGrades(labInfos, *career_, [this](int grade) {
        return "[e9e9e9]" + career_->GetPropertyDes(grade, false, "[dfccaf]", "") + "[-]";
    });
    mScrollDes->reset();

    showCareerHero(*mSprPartner, *mSprRare, tasks->goldPartner);
    const std::vector<int> heroes = ints(tasks->partners);
    for (std::size_t i = 0; i < mPartnerList.size(); ++i) {
        mPartnerList[i]->object().setActive(i < heroes.size());
        if (i < heroes.size()) showCareerHero(*mPartnerList[i], *mRareList.at(i), heroes[i]);
    }
}

void LineupBeliefWindow::OnClickOK() {
    constexpr int forGood = 3293;
    GameUtils::PlaySound("click");
    if (!career_ || !CheckLevel(levelToChoose)) return;
    GameNotice::ShowConfrimWindow(forGood, [career = career_->ConfigID()] { Door::CareerSelect(career); }, {},
                                  {career_->Name()});
}

void LineupBeliefWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
