/*
 * Shows one question about a checkpoint with its options and turns a tap into one call of
 * param_.actionBack. OnOpenWindow builds the question from param_ and fills the option cells, and
 * an update of a team runs it again. A tap reaches choose, which checks the number and the price;
 * a question about teams goes on to chooseTeam, where a notice or the formation screen may come
 * first. Unless the formation screen is needed, the window closes just before the answer is given.
 */
#include "modes/eternal/map/ecity_select_window.h"

#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_array_rules.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "ui/items/icon_grid.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- an option

DEFINE_VIEW(EcityOptionUI)

void EcityOptionUI::Show(const CheckpointOption& option) {
    const ItemInfoPtr price = option.item != 0 ? ItemInfo::NewItemInfo(option.item, 1) : nullptr;
    mLabText->setText(option.text);
    mSprItemIcon->setSprite(price ? price->Icon() : "");
    mLabItemCount->setText(option.shown != 0 ? engine::join("-", option.shown) : "");
    // The cells are reused, so the team layout of an earlier question is undone here. ShowTeam has
    // to come after Show, or its emblem and heroes would be hidden again.
    PlaceX(&mLabText->object(), 0);
    mSprTeam->setSprite("");
    mGrid->object().setActive(false);
    mTrFormation->setActive(false);
}

void EcityOptionUI::ShowTeam(IUIResHolder& holder, int team, bool heads) {
    team_ = team;
    PlaceX(&mLabText->object(), -250);
    mSprTeam->setSprite(Eternal::TeamEmblem(team));
    PlaceX(&mSprTeam->object(), heads ? -320 : -50);
    mGrid->object().setActive(true);
    mTrFormation->setActive(true);
    const std::vector<PartnerPtr> heroes = EternalManager::Instance->GetFormationPartner(team);
    GameUtils::RefreshCells<EternalAddHpItemUI>(
        holder, mGrid, heroes.size(), mListAddHpItem, 0.6f, [&](EternalAddHpItemUI& cell, std::size_t i) {
            cell.SetInfo(heroes[i]->id, heroes[i]->EternalHpRate(), heroes[i]->EternalHpRate(), false);
        });
}

void EcityOptionUI::OnClick() {
    GameUtils::PlaySound("click");
    if (actionClick) actionClick();
}

void EcityOptionUI::OnClickFormation() {
    GameUtils::PlaySound("click");
    EternalArrayRules::Open(team_);
}

// ---- the window

DEFINE_VIEW(EcitySelectWindow)

void EcitySelectWindow::OnInitWindow() {
    // Each option keeps its own copy of i and reports it from 1, so the third one calls choose(3).
    for (std::size_t i = 0; i < mListOption.size(); ++i)
        mListOption[i]->actionClick = [this, i] { choose(int(i) + 1); };
}

void EcitySelectWindow::OnRegisterEvent() {
    whileOpen +=
        EternalManager::Instance->actionEternalTeamInfoUpdate.add([this](const EternalTeamInfo&) { OnOpenWindow(); });
}

void EcitySelectWindow::OnOpenWindow() {
    const CheckpointType type = param_.mGirdInfo.checkpointType;
    const bool isShowPartnerHead = type != CheckpointType::box && type != CheckpointType::rebirth;
    question_ = QuestionOf(param_.mSelectType, param_.mGirdInfo, param_.mListTeam);
    mLabTitle->setText(question_.title);
    for (std::size_t i = 0; i < mListOption.size(); ++i) {
        mListOption[i]->object().setActive(i < question_.options.size());
        if (i >= question_.options.size()) continue;
        mListOption[i]->Show(question_.options[i]);
        // The option's place is the team's number here, so these options have to stand in the
        // order of the teams.
        if (param_.mSelectType == ECitySelect::XIAODUI) mListOption[i]->ShowTeam(*this, int(i) + 1, isShowPartnerHead);
    }
}

void EcitySelectWindow::choose(int option) {
    // Numbers past the end of the current question are dropped, such as 3 when it has two options.
    if (option > std::ssize(question_.options)) return;
    const CheckpointOption& chosen = question_.options[std::size_t(option - 1)];
    if (!chosen.CheckPayable()) return;
    // A priced option sends the team twice: team 2 gives (2, 2) with the item and (2, 0) on foot.
    if (param_.mSelectType == ECitySelect::XIAODUI) return chooseTeam(option, chosen.item != 0 ? option : 0);
    // Copied out because a next question replaces param_, which would destroy the function while
    // it still runs.
    const auto actionBack = param_.actionBack;  // it may ask the next question in this window
    Close();
    if (actionBack) actionBack(option, 0);
}

void EcitySelectWindow::chooseTeam(int team, int teamex) {
    constexpr int noticeNoHeroes = 47, noticeSetOut = 3236, startRow = 1;
    const auto answer = [actionBack = param_.actionBack, team, teamex] {
        if (actionBack) actionBack(team, teamex);
    };
    // The notice may be confirmed after this window is gone, hence the handle. The step that
    // follows runs either way.
    const auto closeThen = [self = Handle<EcitySelectWindow>(this)](std::function<void()> then) {
        return [self, then] {
            if (self) self->Close();
            then();
        };
    };
    // A team without heroes is sent to the formation screen, which receives the answer to go on
    // with. One that still stands on row 1 and walks is asked to confirm; the others answer at
    // once.
    const EternalTeamInfo& chosen = EternalManager::Instance->GetTeamByIndex(team);
    if (chosen.formation.empty())
        GameNotice::ShowConfrimWindow(noticeNoHeroes,
                                      closeThen([team, answer] { EternalArrayRules::Open(team, answer); }));
    else if (teamex == 0 && chosen.mGirdNode.Row == startRow)
        GameNotice::ShowConfrimWindow(noticeSetOut, closeThen(answer));
    else
        closeThen(answer)();
}

void EcitySelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
