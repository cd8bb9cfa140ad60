#include "hero/bonds/partner_fate_ui.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/text_format.h"
#include "doors/campaign.h"
#include "doors/mercenary_lobby.h"
#include "engine/base/log.h"
#include "hero/bonds/partner_fate_window.h"
#include "kit/heroes/hero_widgets.h"
#include "kit/unlocks.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerFateUI)

// ---- what bond windows share

FateStat::FateStat(const PartnerFateInfo& fate) : FateStat(fate, fate.PropertyLevel) {}

FateStat::FateStat(const PartnerFateInfo& fate, int level) {
    const AttributeView current = fate.GetAttributeSet(level), following = fate.GetAttributeSet(level + 1);
    const AttributeView shown = current.Count() ? current : following;
    if (shown.Count() == 0) return;
    const auto kind = PropertyType(shown.begin()->first);
    name = GameUtils::GetPropertyName(kind);
    now = GameUtils::GetStatValue(kind, current.Count() ? current.begin()->second : 0);
    if (following.Count())
        next = GameUtils::GetStatValue(PropertyType(following.begin()->first), following.begin()->second);
}

void ShowBondHeads(const std::vector<Handle<PartnerHeadUI>>& heads, const PartnerFateInfo& fate) {
    const std::vector<int>& heroes = fate.Partners();
    for (std::size_t i = 0; i < heads.size(); ++i) {
        heads[i]->object().setActive(i < heroes.size());
        if (i < heroes.size()) heads[i]->SetPartner(heroes[i]);
    }
}

void ToMercenary(int difficulty) {
    if (!CheckUnlocked(FunType::mercenary)) return;
    const auto* run = row<MercenaryData>(difficulty);
    if (run && run->needLevel > TeamManager::Instance->Level()) return GameNotice::ShowNotcie(3140, run->needLevel);
    Door::OpenMercenaryReady(false);
}

// ---- the cell

void PartnerFateUI::OnShow(const FatePtr& fate) {
    mLabName->setText(fate->Name());
    mLabLevel->object().setActive(fate->PropertyLevel >= 1);
    mLabLevel->setText(fate->PropertyLevel);
    ShowState(*fate);
    ShowHeads(*fate);
    ShowStat(*fate);

    const int height = DesHeight(*fate);
    mSprDes->setHeight(height + 70);
    mSprDark->setHeight(height + 107);
    mBox->center.y -= (float(height + 113) - mBox->size.y) / 2;  // it grows downwards
    mBox->size.y = float(height + 113);
    for (Node* mark : {&mLabLevel->object(), mTrLevelUp.get(), mTrLock.get(), mTrMax.get()}) {
        const Vec3 at = mark->localPosition();
        mark->setLocalPosition({at.x, -float(height) - 26, at.z});
    }
}

void PartnerFateUI::ShowState(const PartnerFateInfo& fate) {
    const bool locked = fate.level == 0, highest = fate.level > 4;
    mLabNextProperty->object().setActive(false);
    mTrLock->setActive(locked);
    mSprDark->object().setActive(locked);
    mTrMax->setActive(highest);
    mTrLevelUp->setActive(!locked && !highest);
}

void PartnerFateUI::ShowHeads(const PartnerFateInfo& fate) {
    const PartnerPtr owner = funcPartner ? funcPartner() : nullptr;
    std::vector<int> heroes = fate.Partners();
    std::ranges::sort(heroes, {}, [&](int hero) { return std::pair(!owner || hero != owner->ConfigID(), hero); });
    for (std::size_t i = 0; i < mListHeadUI.size(); ++i) {
        mListHeadUI[i]->object().setActive(i < heroes.size());
        if (i < heroes.size()) mListHeadUI[i]->SetPartner(heroes[i]);
    }
}

void PartnerFateUI::ShowStat(const PartnerFateInfo& fate) {
    const FateStat stat(fate);
    if (stat.name.empty()) return;
    mLabProperty->setText(
        engine::join("[E7DB9E]", LanguageManager::GetLanguage(100000484), "[-] ", GameUtils::Caption(stat.name)));
    mLabNowProperty->setText(stat.now);
    const Vec3 at = mLabNowProperty->object().localPosition();
    mLabNowProperty->object().setLocalPosition({float(mLabProperty->width() - 183), at.y, at.z});
}

int PartnerFateUI::DesHeight(const PartnerFateInfo& fate) {
    mLabTip->setText(engine::join("[e7db9e]", LanguageManager::GetLanguage(154), "[-] ", fate.Des()));
    return mLabTip->height();
}
float PartnerFateUI::GetFateDesHeight(const PartnerFateInfo& fate) { return float(DesHeight(fate) + 112); }

void PartnerFateUI::OnClickFate() {
    GameUtils::PlaySound("click");
    if (Data()->IsMaxLevel()) return GameNotice::ShowNotcie(3005);
    if (Door::CheckRoamMap(true)) return;
    Open(Data());
}
void PartnerFateUI::Open(const FatePtr& fate) { UIManager::Instance()->OpenWindowByParam<PartnerFateWindow>(fate); }

}  // namespace game
