#include "modes/team_dungeon/forming/team_copy_chat_set_window.h"

#include "content/language_manager.h"
#include "modes/team_dungeon/team_copy_manager.h"
#include "player/team_manager.h"
#include "social/chat/chat_service.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TeamCopyChatSetWindow)

void TeamCopyChatSetWindow::OnInitWindow() {
    mScroll->WireCells<ChatSetUI>([this](ChatSetUI& cell) {
        cell.FuncGetNowType = [this] { return int(scrollType); };
        cell.actionCallBackSelect = [this](int value) { OnClickSelectUI(value); };
    });
    for (std::size_t i = 0; i < mListClickBtn.size(); ++i)
        TouchListener::of(*mListClickBtn[i]).click = [this, i](Node&) { OnClickBtn(Picker(i)); };
    for (std::size_t i = 0; i < mListClickSelectType.size(); ++i)
        TouchListener::of(*mListClickSelectType[i]).click = [this, i](Node&) {
            GameUtils::PlaySound("click");
            terms_.needsApproval = i == 1;
            showTerms();
        };
}

void TeamCopyChatSetWindow::OnOpenWindow() {
    constexpr int levelsAbove = 5;
    const TeamCopyManager& teams = *TeamCopyManager::Instance;
    const TeamManager& player = *TeamManager::Instance;
    if (const TeamCopyInfo* dungeon =
            param_.isCreat ? teams.GetTeamCopyInfo(param_.creatid) : teams.GetTeamCopyInfo()) {
        const bool permanent = dungeon->IsAlwaysExist();
        startmin = permanent ? dungeon->OpenLevel() : 1;
        if (!IsRecovery())
            terms_ = {
                .minLevel = dungeon->OpenLevel(),
                .maxLevel = permanent ? player.MaxLevel() : std::min(player.Level() + levelsAbove, player.MaxLevel())};
    }
    if (!param_.isCreat && !IsRecovery() && teams.Terms.maxLevel > 0) terms_ = teams.Terms;
    showTerms();
    ShowScrollPage(false);
}

void TeamCopyChatSetWindow::showTerms() {
    constexpr int levelText = 46;
    mLabMinLevel->setText(LanguageManager::GetLanguage(levelText, terms_.minLevel));
    mLabMaxLevel->setText(LanguageManager::GetLanguage(levelText, terms_.maxLevel));
    mLabNowLevel->setText(terms_.nowPass);
    mSprSelectOne->setActive(terms_.needsApproval);
    mSprSelectTwo->setActive(!terms_.needsApproval);
}

// ---- the picker

void TeamCopyChatSetWindow::OnClickBtn(Picker picker) {
    constexpr Vec3 needMoveDown{0, 100, 0};
    GameUtils::PlaySound("click");
    if (mTraScroll->active()) return ShowScrollPage(false);
    scrollType = picker;
    if (picker == lowestLevel) mListClickBtn.at(stage)->setActive(false);  // the picker covers it
    mTraScroll->setLocalPosition(mListClickBtn[picker]->localPosition() - needMoveDown);
    ShowScrollPage(true);
    RefreshScroll();
}

void TeamCopyChatSetWindow::RefreshScroll() {
    constexpr int rowHeight = 40, mostStages = 99;
    const std::pair<int, int> ranges[] = {{startmin, terms_.maxLevel},
                                          {terms_.minLevel, TeamManager::Instance->MaxLevel()},
                                          {1, std::clamp(TeamCopyManager::Instance->NowMaxLevel, 1, mostStages)}};
    std::vector<int> values;
    for (int value = ranges[scrollType].first; value <= ranges[scrollType].second; ++value) values.push_back(value);
    mScroll->ShowList(values);
    mSprScrollBJ->setHeight(std::min(170, rowHeight * int(values.size()) + 15));
    mSprScrollBJ2->setHeight(std::min(157, rowHeight * int(values.size())));
}

void TeamCopyChatSetWindow::ShowScrollPage(bool show) {
    mTraScroll->setActive(show);
    if (show) return SlideY(mTraRoot, 0);
    PlaceY(mTraRoot, 160);
    for (const auto& button : mListClickBtn) button->setActive(true);
}

void TeamCopyChatSetWindow::OnClickSelectUI(int value) {
    (scrollType == lowestLevel    ? terms_.minLevel
     : scrollType == highestLevel ? terms_.maxLevel
                                  : terms_.nowPass) = value;
    showTerms();
    ShowScrollPage(false);
}

// ---- the end

void TeamCopyChatSetWindow::OnClickConfirm() {
    TeamCopyManager& teams = *TeamCopyManager::Instance;
    if (param_.isCreat && param_.isChangeTeam) {
        teams.CreatTeamByTeam(param_.creatid, terms_);
    } else if (param_.isCreat) {
        teams.CreatTeam(param_.creatid, terms_);
    } else if (const TeamCopyInfo* dungeon = teams.GetTeamCopyInfo()) {
        teams.TeamCopyAgreeType(terms_);
        Chats().SendWorldChatMsg(teams.RecruitingLine(*dungeon, terms_), ChatType::systemchat, ChatContent::recruiting);
    }
    OnClickClose();
}

void TeamCopyChatSetWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
