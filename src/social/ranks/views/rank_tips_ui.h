// Another player's card: who he is, how he stands in the modes, his figure and the heroes he shows.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/heroes/arena_formation_ui.h"

namespace NFMsg {
struct QueryServiceRankAck;
struct QueryServiceRankPartnerAck;
}  // namespace NFMsg

namespace game {

struct CardOptions {
    bool showAlphaBG = false;
    int partnerCfg = 0, cross = 0;  // on a hero's board: his copy of it is asked for, in this scope
    bool showCheckFormation = false;
};

class RankTipsUI : public engine::ui::View {
public:
    DECLARE_VIEW(RankTipsUI)
    UI(Sprite, sprBG)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabKingdom)
    UI(Label, mLabArenaRank)
    UI(Label, mLabPeakRank)
    UI(Label, mLabVortalRank)
    UI(Label, mLabPartnerCount)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(ShownHeroUI, mPIconList, {5})
    UI(ShownHeroUI, sprParIcon)  // the hero of a hero's board
    UI(Node, trCheckFormation)
    UI_ON(OnClickCheckFormation)

    void RefreshPlayer(const NFMsg::QueryServiceRankAck& card, const CardOptions& options = {});
    void RefreshPartnerIcon(const NFMsg::QueryServiceRankPartnerAck& answer);
    void Recycle() { mPreviewCtrl->Recycle(); }
    std::int64_t Player() const { return id; }

private:
    void showFacts(const NFMsg::QueryServiceRankAck& card);
    void showFigure(const NFMsg::QueryServiceRankAck& card);
    std::int64_t id = 0;
};

}  // namespace game
