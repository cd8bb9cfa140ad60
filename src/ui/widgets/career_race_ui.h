// Chooses the heroes of one career or race in a list.
#pragma once
#include "engine/ui/view.h"

namespace game {

class CareerRaceUI : public engine::ui::View {
public:
    DECLARE_VIEW(CareerRaceUI)
    static constexpr int all = 0, other = 20;  // any other type is the id of a LineupData row
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI_ON(OnClickChoose)
    engine::ui::Callback<int> actionClickChoose;  // with the type
    int type() const { return mType; }

    void SetInfo(const std::string& icon, int nameId, int type);
    void RefreshSelect(int chosen);

private:
    int mType = 0;
};

}  // namespace game
