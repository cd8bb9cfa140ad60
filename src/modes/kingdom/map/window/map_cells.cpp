#include "modes/kingdom/map/window/map_cells.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "engine/text/literal.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/kingdom/map/window/point_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomMobTipUI)
DEFINE_VIEW(KingdomTeamTipUI)
DEFINE_VIEW(KingdomTeamUI)
DEFINE_VIEW(KingdomPartnerUI)
DEFINE_VIEW(KingdomExpItemUI)

static const char* rowGround(bool selected) { return selected ? "hy-wjd2" : "hy-wjd1"; }

// ---- mobs

std::string BossTag() {
    constexpr int bossText = 410280;
    return "[ff3c3c]" + GameUtils::InBrackets(LanguageManager::GetLanguage(bossText)) + "[-] ";
}

std::string MobTitle(const KingdomMapMobInfo& mob, bool asBoss) {
    return engine::join(asBoss ? BossTag() : "", GameUtils::GetQualityColorStr(QualityType(mob.Quality())), mob.Name(),
                        "[-]");
}

void ShowMobHp(engine::ui::Bar& bar, engine::ui::Label& percent, const KingdomMapMobInfo& mob) {
    bar.setValue(mob.data_msg ? float(mob.data_msg->hp) / fullMapHp : 0);
    percent.setText(mob.data_msg ? engine::join(mob.data_msg->hp / 100, "%") : "");
}

void KingdomMobTipUI::OnShow(const MapMobPtr& mob) {
    mSprIcon->setSprite(mob->Icon());
    mSprRare->setSprite(mob->QualityIcon());
    mLabName->setText(MobTitle(*mob, mob->ShowModel()));
    mTrCombat->setActive(mob->IsInCombat);
    mLabLevel->setText(mob->Level());
    ShowMobHp(*mSliHP, *mLabHP, *mob);
    mSprBK->setSprite(rowGround(IsSelect && IsSelect(mob->ID())));
}

void KingdomMobTipUI::OnClickMob() {
    GameUtils::PlaySound("click");
    if (actionClickMob) actionClickMob(Data()->ID());
}

// ---- teams

void KingdomTeamTipUI::OnShow(const MapTeamPtr& team) {
    mSprIcon->setSprite(team->Icon());
    mSprFrame->setSprite(TeamFrame(*team));
    mLabName->setText(engine::literal(team->msg.playername));
    mLabLevel->setText(team->msg.level);
    mLabTeam->setText(ShownTeamName(*team));
    mSprBK->setSprite(rowGround(IsSelect && IsSelect(team->ID())));
}

void KingdomTeamTipUI::OnClickTeam() {
    GameUtils::PlaySound("click");
    if (actionClickTeam) actionClickTeam(Data()->ID());
}

void KingdomTeamUI::SetTeamData(const NFMsg::KingdomMapTeamData& team) {
    id = team.id;
    mSprIcon->setSprite(KingdomMapTeamInfo::IconOf(team.masterpartner));
    mSprHP->setFillAmount(float(team.hp) / fullMapHp);
}

void KingdomTeamUI::OnClickTeam() {
    GameUtils::PlaySound("click");
    if (actionClickTeam && id > 0) actionClickTeam(id);
}

void KingdomPartnerUI::SetPartner(const PartnerPtr& hero, int hp) {
    constexpr int fallenText = 282;
    const bool fallen = hero && hp < 1, owned = hero && hero->id > 0;
    mSprIcon->setSprite(hero ? hero->Icon() : "");
    mSprIcon->setGrey(fallen);
    mSprRare->setSprite(hero ? hero->QualityIcon() : "txk-1");
    mSprIconBK->setSprite(hero ? hero->UpQualityIcon() : "");
    mLabDes->object().setActive(fallen);
    mLabDes->setText(LanguageManager::GetLanguage(fallenText));
    mLabLevel->object().setActive(owned);
    if (owned) mLabLevel->setText(hero->Level());
    mSliHp->object().setActive(bool(hero));
    mSliHp->setValue(float(hp) / fullMapHp);
    PlaceY(&mSliHp->object(), owned ? 7 : 0);
}

// ---- items

void KingdomExpItemUI::SetItem(const ItemInfoPtr& item, int picked) {
    mItem = item;
    object().setActive(bool(item));
    if (!item) return;
    mSprIcon->setSprite(item->Icon());
    mSprRare->setSprite(item->QualityIcon());
    mLabName->setText(item->Name());
    mLabCount->setText(std::max(item->Count() - picked, 0));
}

void KingdomExpItemUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (actionClickItem && mItem) actionClickItem(*ItemInfoPtr(mItem));
}

void KingdomExpItemUI::OnClickTip() {
    GameUtils::PlaySound("click");
    if (mItem) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(mItem->Name(), mItem->Des());
}

}  // namespace game
