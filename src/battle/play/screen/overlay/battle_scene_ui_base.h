// A widget that stays over a point of the battle field until its provider says that it is due to go.
#pragma once
#include "battle/play/screen/fwd.h"
#include "battle/play/screen/overlay/ui_pos_provider.h"
#include "engine/ui/view.h"

namespace game {

class BattleSceneUIBase : public ui::View {
public:
    virtual void Recycle() = 0;  // back into the canvas's pool
    void onLateUpdate() override;

protected:
    void follow(std::unique_ptr<UIPosProvider> provider);  // stands there at once
    BattleSceneUICanvas* canvas() const;
    std::unique_ptr<UIPosProvider> mPosProvider;
};

}  // namespace game
