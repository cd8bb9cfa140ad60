// The buttons below a tab whose entries can be decomposed: into the mode, its quality toggles, and OK.
#pragma once
#include <optional>

#include "items/bag/decomposition.h"
#include "ui/view_base.h"

namespace game {

class BagSelectUI : public engine::ui::View {
public:
    DECLARE_VIEW(BagSelectUI)
    UI(Label, mLabName)
    UI(Node, mTrSelect)
    UI_VALUE(int, index, 1)  // the quality that it stands for
    UI_ON(OnClickQuality)

    std::function<void(int index, bool on)> actionClickQuality;

    void Init();
    bool IsSelect() const { return mTrSelect->active(); }
    void SetIsSelect(bool on) { mTrSelect->setActive(on); }
};

class BagDecomposeBar : public engine::ui::View {
public:
    DECLARE_VIEW(BagDecomposeBar)
    UI(Node, mTrFenjie)  // fenjie: to decompose. The buttons outside the mode
    UI(Node, mTrMode)    // and within it
    UI(Node, mTrQualitys)
    UI_LIST(BagSelectUI, mGoQualitys, {3})
    UI_VALUE(float, shownY, -85)  // of the toggles
    UI_ON(OnClickFenjie)
    UI_ON(OnClickSelect)
    UI_ON(OnClickOk)

    // `changed`: the cells' check boxes have to be drawn anew.
    void Init(BagItemType tab, const RuneKinds& kinds, std::function<void()> changed);
    Decomposition* Ticks() { return ticks_ ? &*ticks_ : nullptr; }  // none outside the mode
    void Leave();
    void ShowSelect(bool show);

private:
    void showMode();
    void OnClickQuality(int quality, bool on);

    BagItemType tab_{};
    const RuneKinds* kinds_ = nullptr;
    std::function<void()> changed_;
    std::optional<Decomposition> ticks_;
};

}  // namespace game
