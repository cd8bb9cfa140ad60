#include "modes/arena/competition/challenge_match_tip.h"

#include "engine/text/literal.h"
#include "modes/arena/arena_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChallengeMatchTip)

static constexpr float matchTipHidden = 950;

void ChallengeMatchTip::OnRegisterEvent() {
    whileOpen += ArenaManager::Instance->actionCompetitionMatch.add([this] {
        if (ArenaManager::Instance->CompetitionState() == MatchStage::Idle) slideAway();
    });
}

void ChallengeMatchTip::OnOpenWindow() {
    const auto& opponent = ArenaManager::Instance->CompetitionPlayerAck;
    PlaceX(mTrRight, matchTipHidden);
    SlideX(mTrRight, 0);
    mLabName->setText(opponent ? engine::literal(opponent->name) : "");
    mTeam->Show(partner, 0);
}

void ChallengeMatchTip::slideAway() {
    SlideX(mTrRight, matchTipHidden, [self = Handle<ChallengeMatchTip>(this)] {
        if (self) self->Close();
    });
}

void ChallengeMatchTip::OnClickClose() {
    GameUtils::PlaySound("click");
    slideAway();
}

}  // namespace game
