#include "modes/silent/tower/run_panel.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/hero.h"
#include "engine/base/log.h"
#include "kit/currency/currency_window.h"
#include "kit/runs/event_windows.h"
#include "kit/runs/run_item_cell.h"
#include "kit/runs/silent_add_hp_window.h"
#include "kit/runs/silent_use_item_window.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "modes/silent/silent_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr PropertyType runBonuses[] = {PropertyType::PhysicalAttackRate, PropertyType::PhysicalDefenseRate,
                                       PropertyType::MaxHpRate, PropertyType::MagicDefenseRate};

void healTheWounded() {
    constexpr int nobodyWounded = 132;
    const auto wounded = [](const SilentPartnerInfo& hero) {
        return hero.Alive() && hero.HP < SilentPartnerInfo::fullHP;
    };
    if (std::ranges::none_of(SilentManager::Instance->GetSilentParnterList(), wounded))
        return GameNotice::ShowNotcie(nobodyWounded);
    SilentManager::UseItem(SilentItem::heal);
}

void reviveOne() {
    constexpr int nobodyFallen = 133, revive = 410037;
    std::vector<PartnerPtr> fallen;
    for (const SilentPartnerInfo& hero : SilentManager::Instance->GetSilentParnterList())
        if (hero.HP == 0 && hero.Partner) fallen.push_back(hero.Partner);
    if (fallen.empty()) return GameNotice::ShowNotcie(nobodyFallen);
    UIManager::Instance()->OpenWindowByParam<MercenaryEventPWindow>(
        {.heroes = fallen, .captionLid = revive, .confirmed = [](const PartnerPtr& hero) {
             SilentManager::UseItem(SilentItem::revive, hero->id);
         }});
}

void openTheWayToTheBoss() {
    constexpr int openAlready = 134;
    if (SilentManager::Instance->BossOpen()) return GameNotice::ShowNotcie(openAlready);
    SilentManager::UseItem(SilentItem::openBoss);
}

std::function<void()> useOf(int item) {
    switch (item) {
        case SilentItem::heal: return healTheWounded;
        case SilentItem::revive: return reviveOne;
        case SilentItem::openBoss: return openTheWayToTheBoss;
        default: return {};
    }
}

void offerRunItem(const IconPtr& tapped) {
    const auto* shown = dynamic_cast<const ItemInfo*>(tapped.get());
    if (!shown) return;
    const ItemInfoPtr item = ItemInfo::NewItemInfo(shown->ConfigId(), shown->count);
    UIManager::Instance()->OpenWindow<SilentUseItemWindow>()->SetItem(
        item, item->count, item->count != 0 ? useOf(item->ConfigId()) : nullptr);
}

void explainStat(PropertyType stat) {
    GameUtils::PlaySound("click");
    if (const PropertyNameData* names = GameUtils::GetPropertyNameData(stat))
        UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(names->nameLid, names->desLid);
}

}  // namespace

std::string SilentFloorTitle() {
    return GameUtils::JoinWords(LanguageManager::GetLanguage(410620), SilentManager::Instance->NowFloor);
}

void ShowSilentItems(std::span<const Handle<FinalItemUI>> cells) {
    int item = SilentItem::first;
    for (FinalItemUI* cell : cells) {
        ShowRunItem(*cell, item, SilentManager::Instance->GetItemCount(item));
        ++item;
    }
}

// ---- SilentPartnerUI

DEFINE_VIEW(SilentPartnerUI)

void SilentPartnerUI::SetPartner(const SilentPartnerInfo& hero) {
    mPartner = hero.Partner;
    mSprIcon->setSprite(mPartner ? mPartner->Icon() : "");
    mSprRare->setSprite(mPartner ? mPartner->QualityIcon() : "");
    for (Sprite* sprite : {mSprIcon.get(), mSprRare.get()}) sprite->setColor(engine::rgb(hero.Alive() ? 0xffffff : 0));
    mLabLevel->setText(mPartner ? mPartner->Level() : 0);
    mLabLevel->object().setActive(mPartner && hero.Alive());
    mLabDie->object().setActive(mPartner && !hero.Alive());
    mSliHP->object().setActive(mPartner != nullptr);
    mSliHP->setValue(hero.Share());
    mTrPos->setActive(mPartner && hero.Fights());
}

void SilentPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (mPartner) Door::OpenPartner(mPartner);
}

// ---- SilentRunWindow

void SilentRunWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (FinalItemUI* cell : mFinalItemUIList) cell->actionClickInfo = offerRunItem;
}

void SilentRunWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void SilentRunWindow::OnRegisterEvent() {
    SilentManager& tower = *SilentManager::Instance;
    whileOpen += tower.actionItemChange.add([this](int, int) { ShowSilentItems(mFinalItemUIList); });
    whileOpen += tower.actionPartnerChange.add([this](std::int64_t, const SilentPartnerInfo&) { RefreshPartnerUI(); });
    whileOpen += tower.actionUseItem.add([this](const NFMsg::SilentUseItemAck& ack) { OnUseItem(ack); });
    whileOpen += tower.actionNextFloor.add([this] { mLabName->setText(SilentFloorTitle()); });
}

void SilentRunWindow::OnOpenWindow() {
    mLabName->setText(SilentFloorTitle());
    ShowSilentItems(mFinalItemUIList);
    RefreshProperty();
    RefreshPartnerUI();
}

void SilentRunWindow::RefreshPartnerUI() {
    std::vector<SilentPartnerInfo> heroes = SilentManager::Instance->GetSilentParnterList();
    heroes.resize(mParnterList.size());
    for (std::size_t i = 0; i < heroes.size(); ++i) mParnterList[i]->SetPartner(heroes[i]);
}

void SilentRunWindow::OnUseItem(const NFMsg::SilentUseItemAck& ack) {
    if (UIManager::Instance()->IsOpen<SilentUseItemWindow>()) {
        SilentUseItemWindow& dialog = *UIManager::Instance()->FindWindow<SilentUseItemWindow>();
        dialog.SetCount(dialog.Item() ? SilentManager::Instance->GetItemCount(dialog.Item()->ConfigId()) : 0);
    }
    RefreshPartnerUI();
    if (ack.item == SilentItem::heal || ack.item == SilentItem::revive) ShowHealing(ack.partner);
    if (ack.item == SilentItem::openBoss) OnBossOpened();
}

// The manager has added them already.
void SilentRunWindow::ShowHealing(const std::vector<NFMsg::SilentPartnerHP>& changes) {
    SilentAddHpWindow::Param healed;
    for (const NFMsg::SilentPartnerHP& change : changes)
        if (const SilentPartnerInfo* hero = SilentManager::Instance->GetPartner(change.partner))
            healed.push_back({hero->id, hero->HP - change.addhp, hero->HP});
    UIManager::Instance()->OpenWindowByParam<SilentAddHpWindow>(std::move(healed));
}

// ---- the bonuses

void SilentRunWindow::RefreshProperty() {
    for (std::size_t i = 0; i < std::size(runBonuses); ++i) {
        const int value = SilentManager::Instance->GetProperty().GetAttributeValue(runBonuses[i]);
        mPorpertyList[i]->setText(engine::join("+", GameUtils::GetProperty(runBonuses[i], value), "%"));
    }
}

void SilentRunWindow::BlinkProperty(PropertyType stat) {
    const auto found = std::ranges::find(runBonuses, stat);
    const std::size_t label = found == std::end(runBonuses) ? 0 : std::size_t(found - runBonuses);
    timers_.StartTimer(0.5f, TimeMode::Once, [this, label] {
        if (HasOpen()) blink(label, 0);
    });
}

void SilentRunWindow::blink(std::size_t label, int step) {
    constexpr int lastStep = 3;
    mPorpertyList[label]->setColor(engine::rgb(step % 2 ? 0xffffff : 0x00ff00));
    if (step == lastStep) return RefreshProperty();
    timers_.StartTimer(0.15f, TimeMode::Once, [this, label, step] { blink(label, step + 1); });
}

void SilentRunWindow::OnClickHp() { explainStat(PropertyType::MaxHp); }
void SilentRunWindow::OnClickAtk() { explainStat(PropertyType::PhysicalAttack); }
void SilentRunWindow::OnClickDef() { explainStat(PropertyType::PhysicalDefense); }
void SilentRunWindow::OnClickSpeed() { explainStat(PropertyType::MagicDefense); }

}  // namespace game
