/*
 * Shows the guide: a list of topics, the text of the chosen one and a reward that can be had once.
 * OnInitWindow builds the entries, and Select moves the highlight and fills in the texts. The
 * reward's look follows the team flag, not the click, so it changes when the server's answer has
 * altered the team's properties.
 */
#include "tasks/rewards/introduction_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "doors/tasks.h"
#include "model/rows.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(IntroductionGroup)
DEFINE_VIEW(IntroductionWindow)

void Door::OpenIntroduction() { UIManager::Instance()->OpenWindow<IntroductionWindow>(true); }

void IntroductionWindow::OnInitWindow() {
    const auto topics = LoaderManager::Instance->GetAllConfigData<IntroductionData>();
    GameUtils::RefreshCells<IntroductionGroup>(
        *this, mGrid, topics.size(), mListGroup, 1, [&](IntroductionGroup& entry, std::size_t i) {
            entry.data = &topics[i];
            entry.Name->setText(LanguageManager::GetLanguage(entry.data->nameID));
            // Rows are compared by address. A click on the chosen topic changes nothing, so the
            // reader keeps the place in the text.
            TouchListener::of(entry.object()).click = [this, topic = entry.data](Node&) {
                GameUtils::PlaySound("page");
                if (topic != mData) Select(*topic);
            };
        });
}

void IntroductionWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::flag) RefreshReward();
    });
}

void IntroductionWindow::OnOpenWindow() {
    // A recovered window returns to the topic that was open; otherwise, or if none was chosen yet,
    // the first one is shown. An empty list selects nothing.
    if (!mListGroup.empty()) Select(IsRecovery() && mData ? *mData : *mListGroup.front()->data);
    mLabCount->setText(GameParamData::Instance.introReward);
    RefreshReward();
    EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, true);
}

// Ends what OnOpenWindow announced with true, so the two events have to stay paired.
void IntroductionWindow::OnCloseWindow() { EventGenerator::FireEvent(GeneratorType::TaolunUIUpdate, false); }

void IntroductionWindow::Select(const IntroductionData& topic) {
    // Set before the loop, which finds the chosen entry by comparing with it.
    mData = &topic;
    for (const auto& entry : mListGroup) {
        const bool chosen = entry->data == mData;
        entry->mSprBk->setSprite(chosen ? "shequ-gld5" : "shequ-gld4");
        entry->mSprBk->setDepth(chosen ? 1 : -3);
        entry->Name->setColor(engine::rgb(chosen ? 0xfae3aa : 0x432f26));
    }
    mLaTitle->setText(LanguageManager::GetLanguage(topic.nameID));
    mLabDes->setText(LanguageManager::GetLanguage(topic.infoID));
    // Without this a new text would start where the last one was scrolled to.
    mScroll->reset();
}

void IntroductionWindow::RefreshReward() {
    const bool taken = TeamManager::Instance->HasTeamFlag(TeamFlag::newbieReward);
    mTrMoney->setActive(!taken);
    mTrRecived->setActive(taken);
}

void IntroductionWindow::OnClickReward() {
    GameUtils::PlaySound("page");
    // Once the flag is set no further request goes out, though the click still sounds.
    if (!TeamManager::Instance->HasTeamFlag(TeamFlag::newbieReward)) TeamManager::Instance->gifts->NewbieReward();
}

void IntroductionWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
