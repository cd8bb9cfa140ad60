// A number or a word that rises from a fighter.
#pragma once
#include "battle/play/screen/overlay/battle_scene_ui_base.h"

namespace game {

// On a label: a font of named symbols. Each name in the label's text is printed as its look.
class NumberFont : public engine::Component {
public:
    DECLARE_COMPONENT(NumberFont)
    VALUE(std::vector<std::string>, symbols, {})  // name, look, name, look...; the first that fits counts
    std::string Print(std::string_view text) const;
};

class BattleHurtTextUI : public BattleSceneUIBase {
public:
    DECLARE_VIEW(BattleHurtTextUI)
    UI(Label, valueLabel)
    UI(Sprite, jiantou)  // the arrow beside a stat; numbers have none

    enum class Colors { Unchanged, Up, Down, Shield };
    struct Look {
        std::string text;
        Colors colors = Colors::Unchanged;
        bool arrow = false;
    };
    static Look LookOf(const HurtData& hurt);

    void Init(Node* target, engine::Camera* camera, const HurtData& hurt, float showTime);
    void Recycle() override;

private:
    void paint(Colors colors);
};

}  // namespace game
