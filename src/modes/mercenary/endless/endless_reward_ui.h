// A box on one of the two tracks of the endless score. Its node is named after its row.
#pragma once
#include "engine/scene/clips.h"
#include "engine/ui/view.h"
#include "engine/ui/widgets.h"
#include "kit/offers/attention_effect.h"

namespace game {

class EndlessRewardUI : public engine::ui::View {
public:
    DECLARE_VIEW(EndlessRewardUI)
    UI_VALUE(bool, paid, false)  // of the track that the mercenary card opens
    UI(Node, mTrRoot)
    UI(Node, mSprIcon)
    UI(Node, mTrBlack)  // covers a paid one without the card
    UI(Node, mSprMark)  // taken
    UI(Label, mLabValue)
    UI(engine::ClipPlayer, mAnimation)
    UI_ON(OnClickReawardUI)  // claims it, or shows what is in it

    void Refresh(bool barHasArrived = true);
    void CloseEffect();

private:
    int rowId() const;
    bool isTaken() const, isOpenToPlayer() const;
    AttentionEffect glow_{AttentionEffect::inFront, "Ui/eff_ui_baoxiang"};
};

}  // namespace game
