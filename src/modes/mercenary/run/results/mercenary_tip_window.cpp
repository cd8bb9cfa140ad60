#include "modes/mercenary/run/results/mercenary_tip_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "kit/gear/gear_looks.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryTipWindow)

void MercenaryTipWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    groupStartPos = root->localPosition().y;
    mScroll->WireCells<RecommendGroupUI>([this](RecommendGroupUI& cell) {
        cell.actionCallBackSelect = [this](const MercenaryGuideData& group) { OnClickSelectUI(group); };
    });
}

void MercenaryTipWindow::OnOpenWindow() {
    constexpr int lastGroup = 99;
    list.clear();
    for (int id = 1; id <= lastGroup && row<MercenaryGuideData>(id); ++id) list.push_back(row<MercenaryGuideData>(id));
    mSpriteGroup->setHeight(std::min(165, 40 * int(list.size()) + 5));
    OnClickSelectUI(list.empty() ? MercenaryGuideData() : *list.front());
}

void MercenaryTipWindow::OnCloseWindow() {
    if (callback) std::exchange(callback, {})();
}

void MercenaryTipWindow::OnClickSelectUI(const MercenaryGuideData& group) {
    std::string text;
    for (const int part : group.DesList) text += LanguageManager::GetLanguage(part);
    description->setText(text);
    mLabGroup->setText(LanguageManager::GetLanguage(group.nameLid));
    showHeroes(group.PartnerList);
    dropDown(false);
}

void MercenaryTipWindow::showHeroes(const std::vector<int>& heroes) {
    for (std::size_t i = 0; i < iconList.size(); ++i) {
        const PartnerPtr hero = i < heroes.size() ? PartnerInfo::NewPartnerInfo(0, heroes[i]) : nullptr;
        iconList[i]->object().setActive(hero != nullptr);
        borderList.at(i)->object().setActive(hero != nullptr);
        if (!hero) continue;
        iconList[i]->setSprite(hero->Icon());
        borderList[i]->setSprite(engine::join("txk-", hero->Quality()));
        ShowQualityName(*nameLIst.at(i), hero->Name(), hero->Quality());
    }
}

void MercenaryTipWindow::dropDown(bool open) {
    isShowGroup = open;
    if (!open) return PlaceY(root, groupStartPos);
    mScroll->ShowList(list);
    SlideY(root, -80);
}

void MercenaryTipWindow::OnClickGroupBtn() {
    GameUtils::PlaySound("click");
    dropDown(!isShowGroup);
}

}  // namespace game
