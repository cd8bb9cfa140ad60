// An entry of the mercenary run's guide.
#pragma once
#include "ui/widgets/scroll_cell.h"

namespace game {

struct MercenaryGuideData;

class RecommendGroupUI : public ScrollCell<const MercenaryGuideData*> {
public:
    DECLARE_VIEW(RecommendGroupUI)
    UI(Label, mLabDes)
    UI_ON(OnClickSetUI)
    engine::ui::Callback<const MercenaryGuideData&> actionCallBackSelect;
    void OnShow(const MercenaryGuideData* const& entry) override;
};

}  // namespace game
