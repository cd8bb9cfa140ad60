// The recipes of a piece, the materials of the chosen one, and the list from which a missing one is taken off a hero.
#pragma once
#include "hero/detail/slide_panel.h"
#include "items/equipment/equip_mat_ui.h"
#include "kit/items/recipe_cells.h"
#include "modes/mercenary/run/gear/combine_choice.h"
#include "ui/kept.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Slides in from the right, to where its layout has put it.
class MaterialPicker : public engine::ui::View {
public:
    DECLARE_VIEW(MaterialPicker)
    UI(Node, trEquipMat)
    UI(BetterScrollView, mScrollEquipMat, engine::ui::cell<EquipMatUI>())
    UI(EquipMatUI, measure)  // out of sight
    UI_ON(OnClickCloseEquipPage)

    void Init(std::function<void(const EquipPtr&)> picked);  // none: it was closed
    SlidePanel panel{0, 900};

private:
    std::function<void(const EquipPtr&)> picked_;
};

// What the player has half made: the recipe, what he has added to it, and the material that he is looking for.
struct CombineDraft {
    int recipe = 0, material = 0;
    std::vector<std::int64_t> added;
};

class CombinePanel : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(CombinePanel)
    UI(Sprite, mSprCombinBk)
    UI(BetterScrollView, mScrollCombinMat, engine::ui::cell<ItemCombinUI>())
    UI(Node, trCombinMat)  // the materials
    UI(BetterScrollView, mScrollCombins, engine::ui::cell<ItemMatUI>())

    struct Host {
        std::function<const TeamInfo&()> team;
        Handle<MaterialPicker> picker;
        std::function<void(const EquipRecipe&)> recipeTapped;
        std::function<void(const BagItemData&)> lacking;  // the team has no such piece left
    };
    void Init(Host host);

    void ShowRecipes(const std::vector<EquipRecipe>& recipes);                                     // none is chosen yet
    void Choose(const EquipRecipe& recipe, const EquipPtr& own = {}, const EquipPtr& spare = {});  // see CombineChoice
    void Resume(const CombineDraft& before);  // its recipe has been chosen again
    void Forget();
    void RefreshEquipMat();  // the team's equipment has changed
    const CombineChoice& Choice() const { return choice_; }
    const CombineDraft& Draft() const { return draft_; }
    bool MayCombine() const;  // without a recipe it says so

private:
    void OnClickMat(const BagItemData& material, bool used);
    void OnClickInputEquip(const EquipPtr& piece);
    std::vector<RecipeMaterial> materials() const;

    Host host_;
    CombineChoice choice_;
    Kept<CombineDraft> draft_{this};
    const BagItemData* nowItemData = nullptr;  // what the picker lists
};

}  // namespace game
