#include "social/community/taolun_window.h"

#include "core/generator_type.h"
#include "doors/city.h"
#include "doors/formation.h"
#include "doors/tasks.h"
#include "doors/team_dungeon.h"
#include "player/team_manager.h"
#include "player/week_quiz.h"
#include "social/community/question_window.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TaolunWindow)

void Door::OpenCommunity() { UIManager::Instance()->OpenWindow<TaolunWindow>(); }

void TaolunWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::ChatWnd);
    for (std::size_t i = 0; i < mListBtn.size(); ++i) {
        const auto function = TaolunFunType(i);
        mListBtn[i]->setActive(GameUtils::FunIsOpen(function));
        TouchListener::of(*mListBtn[i]).click = [this, function](Node&) { OnClickBtn(function); };
    }
}

void TaolunWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::flag) RefreshDots();
    });
    RegisterEvent(GeneratorType::TaolunUIUpdate, [this](bool covered) { mTrBk->setActive(!covered); });
}

void TaolunWindow::OnOpenWindow() {
    mTrBk->setActive(true);
    RefreshDots();
}

void TaolunWindow::RefreshDots() {
    mTrTaolunDot->setActive(!TeamManager::Instance->HasTeamFlag(TeamFlag::newbieReward));
    mTrQuestionDot->setActive(!TeamManager::Instance->HasTeamFlag(TeamFlag::weekQuestion));
}

void TaolunWindow::OnClickBtn(TaolunFunType function) {
    TeamManager& team = *TeamManager::Instance;
    GameUtils::PlaySound("click");
    switch (function) {
        case TaolunFunType::xinshou: return Door::OpenPlayPreview();
        case TaolunFunType::gonglue: return Door::OpenIntroduction();
        case TaolunFunType::zhenrong: return Door::OpenRecommendedFormations(true);
        case TaolunFunType::dati:
            if (team.HasTeamFlag(TeamFlag::weekQuestion)) return GameNotice::ShowNotcie(QuestionWindow::overNotice);
            AwaitAnswer(team.quiz->actionQueryQuestion,
                        [] { UIManager::Instance()->OpenWindowByParam<QuestionWindow>({}); });
            return team.quiz->QueryWeekQuestion();
        default: return;
    }
}

void TaolunWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
