/*
 * Lets the player choose a recipe and the pieces for it. Choose fills the choice with what is at
 * hand and lists the materials; a tap on an open entry brings up the picker, whose piece returns
 * through OnClickInputEquip into the choice. The draft records the recipe, the pieces added by
 * hand and the material being picked, so that Resume can restore them. MayCombine is the final
 * check.
 */
#include "modes/mercenary/run/gear/combine_panel.h"

#include <algorithm>

#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "player/team_info.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MaterialPicker)
DEFINE_VIEW(CombinePanel)

void MaterialPicker::Init(std::function<void(const EquipPtr&)> picked) {
    panel.Init(trEquipMat);
    picked_ = picked;
    mScrollEquipMat->SetLength<EquipPtr>([this](const EquipPtr& piece) { return float(measure->GetHeight(*piece)); });
    mScrollEquipMat->WireCells<EquipMatUI>([picked](EquipMatUI& cell) { cell.actionClickItemInfo = picked; });
}

void MaterialPicker::OnClickCloseEquipPage() {
    GameUtils::PlaySound("page");
    panel.Show(false);
    // An empty piece tells the panel that the picker was closed without a pick.
    picked_({});
}

void CombinePanel::Init(Host host) {
    host_ = std::move(host);
    host_.picker->Init([this](const EquipPtr& piece) { OnClickInputEquip(piece); });
    mScrollCombinMat->WireCells<ItemCombinUI>([this](ItemCombinUI& cell) {
        cell.actionClickItemInfo = host_.recipeTapped;
        // While no recipe is chosen this is false for every cell.
        cell.isChosen = [this](const EquipRecipe& recipe) { return choice_.Recipe() == recipe; };
    });
    mScrollCombins->WireCells<ItemMatUI>([this](ItemMatUI& cell) {
        cell.actionClickItemInfo = [this](const BagItemData& material, bool used) { OnClickMat(material, used); };
    });
}

void CombinePanel::ShowRecipes(const std::vector<EquipRecipe>& recipes) {
    Forget();
    // Each recipe takes 83 and the list grows up to three of them: two give 166 + 39 = 205, three
    // or more give 288.
    mSprCombinBk->setHeight(std::min(int(recipes.size()) * 83, 249) + 39);
    mScrollCombinMat->ShowList(recipes);
}

void CombinePanel::Choose(const EquipRecipe& recipe, const EquipPtr& own, const EquipPtr& spare) {
    draft_ = {.recipe = recipe.id};
    choice_.Fill(recipe, host_.team(), own, spare);
    // Comes after Fill because the cells ask choice_ which recipe is chosen.
    mScrollCombinMat->RefreshCurrent(true);
    trCombinMat->setActive(true);
    mScrollCombins->ShowList(materials());
}

// Call it after Choose, which sets the recipe. Pieces the team no longer has are skipped, and
// adding stops when the recipe is complete. The picker is opened last, since each added piece
// hides it and clears the draft's material.
void CombinePanel::Resume(const CombineDraft& before) {
    for (const std::int64_t id : before.added)
        if (const EquipPtr piece = host_.team().GetEquip(id); piece && !choice_.Matches()) OnClickInputEquip(piece);
    if (const auto* material = row<BagItemData>(before.material)) OnClickMat(*material, false);
}

void CombinePanel::Forget() {
    draft_ = {};
    choice_.Clear();
    nowItemData = nullptr;
    trCombinMat->setActive(false);
}

// Each entry claims one of the chosen pieces.
std::vector<RecipeMaterial> CombinePanel::materials() const {
    std::vector<RecipeMaterial> entries;
    // Claimed pieces are removed from this copy, so with one piece for a material listed twice,
    // the first entry shows as used and the second as open.
    std::vector<EquipPtr> unclaimed = choice_.Pieces();
    for (const int config : choice_.Recipe()->mats) {
        const auto* item = expectedRow<BagItemData>(config);
        if (!item) continue;
        const auto piece = std::ranges::find(unclaimed, config, &EquipItemInfo::ConfigId);
        entries.push_back({item, piece != unclaimed.end()});
        if (piece != unclaimed.end()) unclaimed.erase(piece);
    }
    return entries;
}

void CombinePanel::OnClickMat(const BagItemData& material, bool used) {
    // An entry that has its piece shows the material's description and can't be picked again.
    if (used) {
        if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>())
            tips->ShowTips(material.nameLid, material.desLid);
        return;
    }
    // Counts worn pieces as well as loose ones; the host is told only if there is neither.
    if (choice_.Unchosen(host_.team(), material.id).empty()) return host_.lacking(material);
    nowItemData = &material;
    draft_->material = material.id;
    host_.picker->panel.Show(true);
    RefreshEquipMat();
}

void CombinePanel::RefreshEquipMat() {
    if (!nowItemData) return;
    std::vector<EquipPtr> worn = choice_.Unchosen(host_.team(), nowItemData->id);
    // Fill has already taken the loose pieces that an open entry could use, so the picker offers
    // those that heroes wear.
    std::erase_if(worn, [](const EquipPtr& piece) { return !piece->partnerInfo; });
    host_.picker->mScrollEquipMat->ShowList(worn);
}

void CombinePanel::OnClickInputEquip(const EquipPtr& piece) {
    // Cleared before the checks, because a picker closed without a piece must not be opened again
    // by Resume.
    draft_->material = 0;
    if (!piece || !choice_.Recipe() || !choice_.Add(piece)) return;
    draft_->added.push_back(piece->id);
    host_.picker->panel.Show(false);
    mScrollCombins->ShowList(materials(), false);
}

// Without a recipe the player gets a notice. With an incomplete one the answer is just false, and
// the caller has to deal with it.
bool CombinePanel::MayCombine() const {
    constexpr int noticeChooseARecipe = 3007;
    if (!choice_.Recipe()) GameNotice::ShowNotcie(noticeChooseARecipe);
    return choice_.Matches();
}

}  // namespace game
