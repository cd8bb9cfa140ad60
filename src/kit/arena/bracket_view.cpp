#include "kit/arena/bracket_view.h"

#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "player/team_manager.h"
#include "ui/mode_widgets.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MatchScoreUI)
DEFINE_VIEW(BracketView)

namespace {

void showBracketPlayer(const BracketMatch::Player* player, engine::ui::Sprite* icon, engine::ui::Sprite* frame,
                       engine::ui::Label* name, engine::ui::Sprite* plate = nullptr) {
    name->setText(player ? engine::literal(player->name) : "");
    if (plate) plate->setSprite(player && player->name == TeamManager::Instance->name ? "dfs-dz-mzd2" : "dfs-dz-mzd1");
    if (player) return ShowHead(icon, frame, player->head);
    icon->setSprite("");
    frame->setSprite("");
}

void showBracketScore(const BracketMatch* match, engine::ui::Label* score, engine::ui::Node* button) {
    score->object().setActive(match && match->showsScore);
    if (match) score->setText(engine::join(match->first.wins, ":", match->second.wins));
    button->setActive(match && match->hasButton);
}

}  // namespace

const BracketMatch::Player* BracketMatch::Winner() const {
    if (first.wins < winsNeeded && second.wins < winsNeeded) return nullptr;
    return first.wins == winsNeeded ? &first : &second;
}

// ---- MatchScoreUI

void MatchScoreUI::SetMatch(const BracketMatch* match) {
    const BracketMatch::Player* winner = match ? match->Winner() : nullptr;
    showBracketPlayer(match ? &match->first : nullptr, mSprPlayerIcon1, mSprPlayerIconFrame1, mLabPlayerName1,
                      mSprNameBk1);
    showBracketPlayer(match ? &match->second : nullptr, mSprPlayerIcon2, mSprPlayerIconFrame2, mLabPlayerName2,
                      mSprNameBk2);
    showBracketPlayer(winner, mSprWinner, mSprPlayerIconFrameWin, mLabWinnerName);
    mTrEmepty->setActive(!winner);
    showBracketScore(match, mLabScore, mTrBtn);
}

void MatchScoreUI::OnClickBtn() {
    GameUtils::PlaySound("click");
    if (actionClickScore) actionClickScore();
}

// ---- BracketView

void BracketView::Show(const std::vector<BracketMatch>& matches) {
    const auto inSlot = [&matches](int slot) {
        const auto found = std::ranges::find(matches, slot, &BracketMatch::slot);
        return found == matches.end() ? nullptr : &*found;
    };
    int slot = 0;
    for (const auto& cell : mMatchScoreUIList) {
        cell->SetMatch(inSlot(++slot));
        cell->actionClickScore = [this, slot] {
            if (actionClickScore) actionClickScore(slot);
        };
    }
    showFinal(inSlot(BracketMatch::finalSlot));
}

void BracketView::showFinal(const BracketMatch* match) {
    showBracketPlayer(match ? &match->first : nullptr, mSprFinalPlayer1, mSprFinalPlayerFrame1, mLabFinalPlayerName1);
    showBracketPlayer(match ? &match->second : nullptr, mSprFinalPlayer2, mSprFinalPlayerFrame2, mLabFinalPlayerName2);
    showBracketScore(match, mLabFinalScore, mTrFinalBtn);
}

void BracketView::OnClickFinalMatch() {
    GameUtils::PlaySound("click");
    if (actionClickScore) actionClickScore(BracketMatch::finalSlot);
}

}  // namespace game
