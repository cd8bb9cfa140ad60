#include "modes/mercenary/run/hero/run_hero_header.h"

#include "engine/base/log.h"
#include "kit/gear/gear_looks.h"
#include "kit/heroes/hero_widgets.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunHeroHeader)

void RunHeroHeader::Init(std::function<bool()> fixedLineups) {
    for (std::size_t i = 0; i < mSprRaces.size(); ++i)
        TouchListener::of(mSprRaces[i]->object()).press = [this, i, fixedLineups](Node&, bool down) {
            const std::vector<int> races = mPartner ? mPartner->GetCareerRaces(true) : std::vector<int>();
            if (i < races.size()) RacesWindow::Press(down, races[i], RacesWindow::countOfTheRun, fixedLineups());
        };
}

void RunHeroHeader::ShowModel(const PartnerPtr& hero, bool isChanged) {
    const ModelPtr form = isChanged ? ModelInfo::NewModelInfo(hero->ChangeModel()) : hero;
    ShowQualityName(*mLabName, form->Name(), hero->Quality());
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(engine::join("qiyue-k", hero->Quality()));
    GameUtils::ShowCareerRaces(mSprRaces, mLabRaces, *hero);
    if (hero != mPartner || form->ModelID() != shownModel_) mPreviewCtrl->PreviewActor(*form, {.showWin = true});
    mPartner = hero;
    shownModel_ = form->ModelID();
}

void RunHeroHeader::ShowStats(const PartnerInfo& hero, bool isChanged, int extraAttack) {
    constexpr PropertyType propertyList[] = {PropertyType::PhysicalAttack, PropertyType::PhysicalDefense,
                                             PropertyType::MaxHp, PropertyType::MagicDefense};
    const PropertySetType form = isChanged ? PropertySetType::bianshen : PropertySetType::normal;
    for (std::size_t i = 0; i < std::size(propertyList); ++i) {
        const int extra = i == 0 ? extraAttack : 0;
        const int value = hero.GetProperty(propertyList[i], PropertyPart::pvp, form) + extra;
        mLabProperties.at(i)->setText(GameUtils::GetPropertyFormat(propertyList[i], value));
        mLabProperties.at(i)->setColor(extra > 0 ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1});
    }
    mLabProperties.at(4)->setText(hero.MoveRange());
    mLabProperties.at(5)->setText(isChanged ? hero.ChangeAttackRange() : hero.AttackRange());
}

void RunHeroHeader::Recycle() {
    mPartner = nullptr;
    mPreviewCtrl->Recycle();
}

void RunHeroHeader::explain(PropertyType stat) {
    if (const PropertyNameData* look = GameUtils::GetPropertyNameData(stat)) ShowHelp(look->nameLid, look->desLid);
}

void RunHeroHeader::OnClickAtk() { explain(PropertyType::PhysicalAttack); }
void RunHeroHeader::OnClickDef() { explain(PropertyType::PhysicalDefense); }
void RunHeroHeader::OnClickHp() { explain(PropertyType::MaxHp); }
void RunHeroHeader::OnClickSpeed() { explain(PropertyType::MagicDefense); }
void RunHeroHeader::OnClickMoveRange() { ShowHelp(1048, 1098); }
void RunHeroHeader::OnClickAttackRange() { ShowHelp(1049, 1099); }

}  // namespace game
