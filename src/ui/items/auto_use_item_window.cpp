#include "ui/items/auto_use_item_window.h"

#include "model/player_store.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(UseOptionalItemGroup)
DEFINE_VIEW(AutoUseItemWindow)

void UseOptionalItemGroup::SetItems(const ItemPtr& package, const ItemPtr& material) {
    if (!package && !material) return;
    left->SetFinalItemUI(package, package ? package->Count() : 0);
    right->SetFinalItemUI(material, material ? material->Count() : 0);
}

void AutoUseItemWindow::OnInitWindow() {
    groups.emplace_back(group);
    group->object().setActive(false);
    heightBG1 = sprBG1->height();
    heightBG2 = sprBG2->height();
    offsetPosY = trOffset->localPosition().y;
}

void AutoUseItemWindow::OnOpenWindow() {
    std::size_t pairs = 0;
    for (const ItemPtr& lack : param_.lackItems) {
        const ItemPtr package = lack && lack->Count() > 0 ? playerStore().GetOptionalItemByMat(*lack) : nullptr;
        if (!package || package->Count() <= 0) continue;
        const int each = playerStore().CountInPackage(*lack);
        const int opened = std::min((lack->Count() + each - 1) / each, package->Count());
        if (pairs == groups.size())
            groups.emplace_back(engine::copy(group->object(), &grid->object()).get<UseOptionalItemGroup>());
        UseOptionalItemGroup& row = *groups[pairs++];
        row.object().setActive(true);
        row.SetItems(playerStore().NewItemInfo(package->ConfigId(), opened),
                     playerStore().NewItemInfo(lack->ConfigId(), opened * each));
    }
    for (std::size_t i = pairs; i < groups.size(); ++i) groups[i]->object().setActive(false);
    grid->layout();

    const int more = std::max(0, int(pairs) - 1), height = int(grid->cellHeight), grown = more * height;
    sprBG1->setHeight(heightBG1 + grown);
    sprBG2->setHeight(heightBG2 + grown);
    const Vec3 at = trOffset->localPosition();
    trOffset->setLocalPosition({at.x, offsetPosY - float(grown), at.z});
    object().setLocalPosition({0, float(more * (height - 10) / 2), 0});
}

void AutoUseItemWindow::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    if (answer) answer();
    Close();
}
void AutoUseItemWindow::OnClickOk() { answer(param_.onOK); }
void AutoUseItemWindow::OnClickCancel() { answer(param_.onCancel); }

}  // namespace game
