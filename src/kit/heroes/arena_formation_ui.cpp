#include "kit/heroes/arena_formation_ui.h"

#include "content/hero_lookups.h"
#include "doors/hero.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "schema/common.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

std::string advancementFrame(int level, int quality, int lastStep) {
    static constexpr const char* frames[] = {"jjpzk-0", "jjpzk2-0", "jjpzk3-0"};
    const int step = level / 1000;
    return step >= 1 && step <= lastStep ? engine::join(frames[step - 1], quality) : "";
}

}  // namespace

// ---- HeroFaceUI

bool HeroFaceUI::showFace(int config, int level, int cloth) {
    const PartnerData* hero = config < 1 ? nullptr : expectedRow<PartnerData>(config);
    const PartnerClothesData* skin = cloth < 1 ? nullptr : row<PartnerClothesData>(cloth);
    config_ = hero ? config : 0;
    own_ = nullptr;
    mSprIcon->setSprite(!hero ? "" : skin ? GameUtils::GetModelIcon(skin->modelID) : GameUtils::GetPartnerIcon(config));
    mSprRare->setSprite(GameUtils::GetPartnerQualityIcon(hero ? hero->quality : 1));
    mSprBk->setSprite(hero ? advancementFrame(level, hero->quality, lastFramedStep()) : "");
    mLabLevel->object().setActive(hero);
    mLabLevel->setText(hero ? std::to_string(level % 1000) : "");
    return hero;
}

void HeroFaceUI::SetGrey(bool grey) {
    for (Sprite* sprite : {mSprRare.get(), mSprIcon.get(), mSprBk.get()})
        sprite->setColor(engine::rgb(grey ? 0 : 0xffffff));
    mLabLevel->object().setActive(!grey);
}

void HeroFaceUI::OnClickPartner() {
    if (!config_) return;
    GameUtils::PlaySound("page");
    if (id > 0) return TeamManager::Instance->otherPlayers->QueryPlayerPartner(id, config_);
    if (!showsOwnHero()) return;
    const PartnerPtr owned = own_ ? own_ : TeamManager::Instance->GetPartnerByConfigID(config_);
    Door::OpenPartner(owned ? owned : PartnerInfo::NewConfigPartner(config_, 1));
}

// ---- ArenaFormationUI

DEFINE_VIEW(ArenaFormationUI)

void ArenaFormationUI::SetPartner(const NFMsg::MsgFormationPartner* hero, std::int64_t owner) {
    const NFMsg::MsgFormationPartner shown = hero ? *hero : NFMsg::MsgFormationPartner{};
    id = owner;
    showStars(showFace(shown.patnerid, shown.level, shown.cloth) ? shown.star : 0);
}

void ArenaFormationUI::SetPartner2(const NFMsg::MsgFormationPos* place, std::int64_t owner) {
    const PartnerPtr hero = place ? TeamManager::Instance->GetPartner(place->partnerid) : nullptr;
    if (!hero) return SetPartner(nullptr, owner);
    id = owner;
    showFace(hero->ConfigID(), hero->Level(), hero->Cloth());
    mSprBk->setSprite(hero->UpQualityIcon());
    showStars(hero->Star());
    own_ = hero;
}

void ArenaFormationUI::showStars(int count) {
    constexpr int mostStars = 10;
    if (starList.empty()) starList.push_back(mSprStar);
    while (int(starList.size()) < std::min(count, mostStars)) {
        Node& star = engine::copy(mSprStar->object());
        ui::setParent(&star, &mGridStar->object());
        starList.push_back(star.get<Sprite>());
    }
    for (std::size_t i = 0; i < starList.size(); ++i) starList[i]->object().setActive(int(i) < count);
    mGridStar->layout();
}

// ---- ShownHeroUI

DEFINE_VIEW(ShownHeroUI)

void ShownHeroUI::Show(const NFMsg::MsgHistoryPartner* hero, std::int64_t owner) {
    const NFMsg::MsgHistoryPartner shown = hero ? *hero : NFMsg::MsgHistoryPartner{};
    id = owner;
    const bool filled = showFace(shown.configID, shown.level, shown.cloth);
    mSprStar->setSprite(filled ? engine::join("ybtx-x", shown.star) : "");
    if (filled) mSprStar->setNaturalSize();
}

}  // namespace game
