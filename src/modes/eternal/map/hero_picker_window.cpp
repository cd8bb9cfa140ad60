#include "modes/eternal/map/hero_picker_window.h"

#include "engine/base/clock.h"
#include "kit/heroes/fill_grid.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/hero_picture.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- a hero

DEFINE_VIEW(EternalItemPartnerUI)

void EternalItemPartnerUI::SetInfo(const PartnerPtr& hero) {
    mPartnerInfo = hero;
    object().setName(std::to_string(hero->ConfigID()));
    ShowHeroPicture(*mSprIcon, *mSprRare, *mSprIconBK, hero.get());
    mSprIcon->setGrey(Eternal::IsFallen(*hero));
    mLabDes->setText(hero->Level());
    mTrFlag->setActive(false);
    lastHp = nowHp = Eternal::HpShare(hero->EternalHpRate());
    mSliHP->object().setActive(nowHp > 0);
    mSliHP->setValue(nowHp);
}

bool EternalItemPartnerUI::ShowChange() {
    const PartnerPtr hero = mPartnerInfo ? TeamManager::Instance->GetPartner(mPartnerInfo->id) : nullptr;
    if (!hero || Eternal::HpShare(hero->EternalHpRate()) == nowHp) return false;
    if (lastHp <= 0) {
        SetInfo(hero);
        return true;
    }
    nowHp = Eternal::HpShare(hero->EternalHpRate());
    mTrFlag->setActive(true);
    flagTimer_.StopAll();
    flagTimer_.StartTimer(0.5f, TimeMode::Once, [this] { mTrFlag->setActive(false); });
    return true;
}

// A whole bar a second; a loss shows at once.
void EternalItemPartnerUI::onUpdate() {
    if (lastHp == nowHp) return;
    lastHp = std::min(nowHp, lastHp + engine::clock().deltaTime());
    mSliHP->setValue(lastHp);
}

void EternalItemPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (mPartnerInfo && actionClickPartner) actionClickPartner(mPartnerInfo);
}

// ---- the window

void HeroPickerWindow::ShowHeroes(const std::vector<PartnerPtr>& heroes) {
    FillGrid(*mGrid, *mTraPartnerUI, mEternalPartnerUIList, heroes.size(),
             [&](EternalItemPartnerUI& cell, std::size_t i) {
                 cell.actionClickPartner = [this](const PartnerPtr& hero) { Choose(hero); };
                 cell.SetInfo(heroes[i]);
             });
    Choose(nullptr);
    mScroll->reset();
}

std::vector<EternalItemPartnerUI*> HeroPickerWindow::CellsOf(const PartnerInfo& hero) const {
    std::vector<EternalItemPartnerUI*> cells;
    for (const auto& cell : mEternalPartnerUIList)
        if (cell->object().active() && cell->Info() && cell->Info()->ConfigID() == hero.ConfigID())
            cells.push_back(cell);
    return cells;
}

void HeroPickerWindow::Choose(const PartnerPtr& hero) {
    nowChangePartner = hero;
    const auto cells = hero ? CellsOf(*hero) : std::vector<EternalItemPartnerUI*>();
    trSelect->setActive(!cells.empty());
    if (!cells.empty()) trSelect->setPosition(cells.back()->object().position());
}

void HeroPickerWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
