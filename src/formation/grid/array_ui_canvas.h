// What hangs above the heroes on the formation grid: whose a borrowed one is, and hit points where a mode carries them
// from fight to fight.
#pragma once
#include <map>

#include "engine/ui/view.h"
#include "model/fwd.h"

namespace game {

class FormationUICtrl;
class UIName;

class UIActorHp : public engine::ui::View {
public:
    DECLARE_VIEW(UIActorHp)
    UI(Bar, hpBar)
    void SetHPChange(int rate);  // in ten thousandths; glides there, but for the first time

private:
    std::optional<int> rate_;
};

class ArrayUICanvas : public engine::ui::View {
public:
    DECLARE_VIEW(ArrayUICanvas)
    std::function<int(const PartnerInfo&)> hpRate;  // none: no bars

    void Follow(const FormationUICtrl& grid);  // every frame

private:
    struct Head {
        engine::Handle<UIActorHp> bar;
        engine::Handle<UIName> name;
    };
    template <class Display> Display& display(engine::Handle<Display>& kept);
    std::map<std::int64_t, Head> uilist;
};

}  // namespace game
