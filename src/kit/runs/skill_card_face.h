// A skill as its card shows it.
//     UI(SkillCardFace, face)      // in layouts: {"bind": "face", "copy": "SkillCardFace"}, 220 x 310
#pragma once
#include "model/fwd.h"
#include "ui/view_base.h"

namespace game {

struct ModelData;
struct PartnerData;

class SkillCardFace : public engine::ui::View {
public:
    DECLARE_VIEW(SkillCardFace)
    UI(Label, mLabMP)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBK)   // by its career
    UI(Sprite, mSprBK2)  // the look that the player has chosen for his cards
    UI(Sprite, mSprPartner)
    UI(Sprite, mSprRare)

    // With who holds it; none for a skill of the whole side.
    void Show(const SkillInfo& skill, const ModelData* model = nullptr, const PartnerData* hero = nullptr);
};

}  // namespace game
