#include "formation/window/array_cells.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/logging.h"
#include "doors/social.h"
#include "engine/text/literal.h"
#include "model/hero/partner_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArrayPartnerUI)
DEFINE_VIEW(ArrayFormationUI)
DEFINE_VIEW(ArrayFormationSelectUI)
DEFINE_VIEW(FormationNameUI)

std::string FormationName(const std::string& name, int index) {
    return name.empty() ? LanguageManager::GetLanguage(51, index) : name;
}

// ---- a hero

PartnerPtr ArrayPartnerUI::GetPartner() const {
    const auto* hero = BetterScrollObject::Data().as<PartnerPtr>();
    return hero ? *hero : nullptr;
}

bool ArrayPartnerUI::ShowFlag(const PartnerInfo& hero, bool placed) {
    if (hero.IsFriend()) return false;
    if (hero.CanAbilityUp() || hero.CanStarUp() || hero.CanJJ() || hero.GetCardCanUp()) return true;
    for (int slot = 1; slot <= 6; ++slot)
        if (const EquipPtr worn = hero.GetEquip(slot); worn ? hero.CanCombin(*worn) : hero.CanAddEquip(slot))
            return true;
    return placed && hero.GetLevelCanUp();
}

void ArrayPartnerUI::OnShow(const PartnerPtr& hero) {
    if (!hero) return;
    const HeroLook seen = look ? look(*hero) : HeroLook();
    object().setName(std::to_string(hero->ConfigID()));  // the tutorial finds it so
    mSprRare->setSprite(hero->QualityIcon());
    mSprBk->setSprite(hero->UpQualityIcon());
    mSprIcon->setSprite(hero->Icon());
    mSprIcon->setGrey(seen.grey);
    mSprTick->object().setActive(Door::IsFriendHelpPartner(hero->id));
    mSprStar->object().setActive(!seen.hp);
    mSprStar->setSprite(engine::join("ybtx-x", hero->Star()));
    mSprStar->setNaturalSize();
    mLabLevel->setText(seen.status.value_or(std::to_string(hero->Level())));
    mLabLevel->setColor(seen.statusColor);
    mSliHP->object().setActive(bool(seen.hp));
    mSliHP->setValue(seen.hp.value_or(0));
    mLabEternalLevel->setText(hero->Level());
    mTrFlag->setActive(seen.showsFlag && ShowFlag(*hero, seen.placed));
    mTrHasArray->setActive(seen.placed);
    mLabTeam->object().setActive(!seen.placed && seen.team > 0);
    mLabTeam->setText(seen.team);
}

void ArrayPartnerUI::SetAttive(bool active) {
    for (const Widget* part :
         std::initializer_list<const Widget*>{mSprStar, mSprIcon, mSprTick, mSprRare, mSprBk, mLabLevel})
        part->object().setActive(active);
}

void ArrayPartnerUI::SetBJSpr(const std::string& name) {
    mSprBJ->setSprite(name);
    mButton->setNormalSprite(name);
}

void ArrayPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("ui_toggle");
    if (const PartnerPtr hero = GetPartner(); hero && actionClickPartner) actionClickPartner(hero);
}

void ArrayPartnerUI::CopyFrom(const engine::Component& raw) {
    const auto* original = dynamic_cast<const ArrayPartnerUI*>(&raw);
    if (!original) return Debuger::LogError(engine::join("not ArrayPartnerUI type:", raw.className()));
    actionClickPartner = original->actionClickPartner;
    look = original->look;
    SetData(CurIndex(), original->GetPartner());
}

// ---- formations

void ArrayFormationUI::OnShow(const FormationEntry& entry) {
    mSprBk->setSprite(entry.edited ? "mx-bz-an1" : "mx-bz-an2");
    mLabName->setText(entry.price ? "" : engine::literal(entry.name));
    trCombat->setActive(entry.fights);
    mTrLock->setActive(bool(entry.price));
    if (!entry.price) return;
    mSprIcon->setSprite(GameUtils::GetAttributeIcon(entry.price->first));
    mLabCost->setText(entry.price->second);
}

void ArrayFormationUI::OnClickItem() {
    GameUtils::PlaySound("page");
    if (actionClickItem) actionClickItem(Data().index);
}

void ArrayFormationSelectUI::OnShow(const FormationInfo& formation) {
    mLabName->setText(engine::literal(FormationName(formation.name, formation.index)));
}

void ArrayFormationSelectUI::OnClickArray() {
    GameUtils::PlaySound("click");
    if (actionClickFormation) actionClickFormation(FormationInfo(Data()));
}

}  // namespace game
