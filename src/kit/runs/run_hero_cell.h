// A hero in the lists of a run. A slot without one is an empty frame.
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class RunHeroCell : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(RunHeroCell)
    UI(Sprite, sprIcon)
    UI(Sprite, sprRare)
    UI_LIST(Sprite, mSprRaces, {3})
    UI(Label, labLevel)
    UI(Node, trSelect)
    UI(Node, mTrHasArray)  // it stands on the grid
    UI_ON(OnClickItem)

    engine::ui::Callback<const PartnerPtr&> actionClickItem;

    PartnerPtr info() const;  // or none
    bool IsSelect(const PartnerPtr& hero) const;
    void RefreshSelect(const PartnerPtr& hero) { trSelect->setActive(IsSelect(hero)); }
    void OnShow(const PartnerPtr& hero) override;
};

}  // namespace game
