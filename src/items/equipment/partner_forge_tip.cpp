#include "items/equipment/partner_forge_tip.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/curve_player.h"
#include "core/game_setting.h"
#include "doors/campaign.h"
#include "doors/items.h"
#include "doors/seasonal.h"
#include "engine/base/clock.h"
#include "engine/scene/visuals.h"
#include "engine/ui/atlas.h"
#include "items/equipment/forge_windows.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/curve_asset.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace forge_text {
constexpr int forge = 410309, up = 410310, materials = 410312, forgeStats = 410313, upStats = 410314, cap = 410315,
              upLevel = 410328, stop = 410722, level = 103, atBest = 79;
}

static constexpr float resultTime = 1.5f;  // after the answer
static constexpr float wordTime = 0.8f;    // a word stays so long, though an automatic forge goes on at once

DEFINE_VIEW(PartnerForgeUI)
DEFINE_VIEW(PartnerForgeTip)

void PartnerForgeUI::SetLab(const std::string& name, std::string now, std::string next, bool max) {
    mLabName->setText(name + ":");
    mLabNow->setText(std::move(now));
    mLabNext->setText(std::move(next));
    mLabNext->object().setActive(!max);
}

void PartnerForgeTip::onCreated() {
    mTabs->chosen = [this](int slot) { chooseSlot(slot); };
}

void PartnerForgeTip::SetParnter(const PartnerPtr& hero, int slot, std::function<void()> closed,
                                 std::function<void(int)> slotChosen) {
    endResult();
    start = upStart = showEquip = false;
    run_.Show(hero, slot);
    callback = std::move(closed);
    callback2 = std::move(slotChosen);
    mTabs->RefreshEquipPage(slot, [hero](int one) { return hero && hero->GetEquip(one); });
    mProgress->setValue(0);
    hideWord();
    RefreshForge();
}

void PartnerForgeTip::chooseSlot(int slot) {
    run_.Abandon();
    if (const auto tell = callback2) tell(slot);
    SetParnter(PartnerPtr(run_.Hero()), slot, callback, callback2);
}

// ---- what it shows

void PartnerForgeTip::RefreshForge() {
    mTrAutoMark->setActive(GameSetting::ShowForgeConfirmWnd);
    const EquipPtr equip = run_.Equip();
    if (!equip) return;
    run_.Advance();
    showHead(*equip);
    run_.IsUpMode() ? showUpStep(*equip) : showForgeStep(*equip);
}

void PartnerForgeTip::showHead(const EquipItemInfo& equip) {
    const bool up = run_.IsUpMode();
    mSprIcon->setSprite(equip.Icon());
    mSprRare->setSprite(equip.QualityIcon());
    ShowEquipLevels(&equip, *mLabForge, *mSprUp);
    mTrUpEffect->setActive(equip.UpLevel() >= 1);
    PlaceY(mTrUpEffect, float(235 - mSprUp->height()));
    ShowQualityName(*mLabName, equip.Name(), int(equip.Quality()));
    mLabBtn->setText(LanguageManager::GetLanguage(run_.IsRunning() ? forge_text::stop
                                                  : up             ? forge_text::up
                                                                   : forge_text::forge));
    mLabHeader->setText(LanguageManager::GetLanguage(up ? forge_text::upStats : forge_text::forgeStats));
    mLabLimit->setText(GameUtils::Fact(LanguageManager::GetLanguage(up ? forge_text::upLevel : forge_text::cap),
                                       GameUtils::GetLevelString(up ? equip.UpLevel() : equip.ForgeMaxLevel())));
    mProgress->object().setActive(!up);
    mCapLine->object().setActive(up);
    PlaceY(&mGridProperty->object(), up ? 17 : 77);
    const bool priced = !up && !equip.IsMaxForge();
    mLabRate->object().setActive(priced);
    mLabGold->object().setActive(priced);
}

void PartnerForgeTip::showUpStep(const EquipItemInfo& equip) {
    const EquipData *now = equip.UpData(), *next = equip.NextUpData();
    showOffer(true, forge_text::up, next ? &next->protectUpNeedItem : nullptr);
    mCapLine->SetLab(LanguageManager::GetLanguage(forge_text::cap), GameUtils::GetLevelString(equip.ForgeMaxLevel()),
                     GameUtils::GetLevelString(equip.ForgeNextMaxLevel()), !next || next->upProperty == 0);
    showStats({}, now ? now->upProperty : 0, next ? next->upProperty : 0);
}

void PartnerForgeTip::showForgeStep(const EquipItemInfo& equip) {
    const EquipData *now = equip.ForgeData(), *next = equip.IsMaxForge() ? nullptr : equip.NextForgeData();
    showOffer(!equip.IsMaxForge(), forge_text::forge, next ? &next->protectNeedItem : nullptr);
    const bool certain = equip.ForgeRate() >= 100;
    const int bonus = certain ? 0 : equip.FailCount() * equip.FailRate();
    mLabRate->setText(
        engine::join(equip.ForgeRate(), "%", bonus > 0 ? engine::join("[89FF36] + ", bonus, "%[-]") : ""));
    mTrRateNote->setActive(!certain);
    if (next) ShowPrice(*mLabGold, next->needGold, TeamManager::Instance->Gold());
    const Line level{LanguageManager::GetLanguage(forge_text::forge) + LanguageManager::GetLanguage(forge_text::level),
                     GameUtils::GetLevelString(equip.ForgeLevel()), GameUtils::GetLevelString(equip.ForgeLevel() + 1),
                     !next};
    showStats({level}, now ? now->levelProperty : 0, next ? next->levelProperty : 0);
}

static void openForgeMaterial(const IconPtr& material) {
    GameUtils::PlaySound("click");
    if (Door::CheckRoamMap(true) || !Door::CanQuitChristmas()) return;
    if (const ItemPtr item = std::dynamic_pointer_cast<const IItemInfo>(material)) Door::OpenItem(item);
}

void PartnerForgeTip::showOffer(bool offered, int stepText, const std::vector<IntPair>* materials) {
    for (Node* part : {mTrBtn.get(), mTrAuto.get(), &mLabMaterials->object()}) part->setActive(offered);
    mLabTip->setText(offered ? "" : LanguageManager::GetLanguage(forge_text::atBest));
    mLabMaterials->setText(LanguageManager::GetLanguage(stepText) +
                           LanguageManager::GetLanguage(forge_text::materials));
    std::vector<ItemPtr> items;
    if (offered && materials)
        for (const auto& [id, count] : *materials)
            if (const ItemPtr item = ItemInfo::NewItemInfo(id, count)) items.push_back(item);
    GameUtils::RefreshFinalItemUIOnCost(HolderOf(*this), mGridItem, items, materials_, 0.85f);
    for (const auto& cell : materials_) cell->actionClickInfo = openForgeMaterial;
}

void PartnerForgeTip::showStats(std::vector<Line> lines, int nowProperty, int nextProperty) {
    const auto statsOf = [](int id) { return id ? GameUtils::GetPropertyAttributeSet(id) : AttributeView(); };
    const AttributeView now = statsOf(nowProperty), next = statsOf(nextProperty);
    for (const auto& [kind, value] : now.Count() > 0 ? now : next) {
        const auto stat = PropertyType(kind);
        const PropertyNameData* look = GameUtils::GetPropertyNameData(stat);
        if (!look) continue;
        const auto written = [&](AttributeView of) {
            return GameUtils::GetPropertyFormat(stat, of.GetAttributeValue(stat)) +
                   (look->isRateProperty > 0 ? "%" : "");
        };
        lines.push_back({GameUtils::GetPropertyName(stat), written(now), written(next), next.Count() == 0});
    }
    GameUtils::RefreshCells<PartnerForgeUI>(HolderOf(*this), mGridProperty, lines.size(), lines_, 1,
                                            [&](PartnerForgeUI& cell, std::size_t i) {
                                                cell.SetLab(lines[i].name, lines[i].now, lines[i].next, lines[i].max);
                                            });
}

// ---- buttons

void PartnerForgeTip::OnClickEquipForge() {
    GameUtils::PlaySound("click");
    if (run_.IsRunning()) return run_.ResetTargetLevel();
    if (showWord) {  // the step before isn't shown yet, nor what the next one costs: that comes now
        wait_time = std::max(wait_time, resultTime);
        return;
    }
    if (run_.Check(true) != ForgeRun::Refusal::None) return;
    if (run_.IsUpMode() || !GameSetting::ShowForgeConfirmWnd) return run_.SendStep();
    UIManager::Instance()->OpenWindowByParam<ForgeConfirmWindow>(
        {run_.Equip(), [self = Handle(this), hero = run_.Hero()->id, slot = run_.Slot()](int level) {
             const bool isShown = self && self->run_.Hero() && self->run_.Hero()->id == hero;
             if (!isShown || self->run_.Slot() != slot) return;
             self->run_.Start(level);
             self->mLabBtn->setText(LanguageManager::GetLanguage(forge_text::stop));
         }});
}

void PartnerForgeTip::OnClickAuto() {
    GameUtils::PlaySound("click");
    GameSetting::ShowForgeConfirmWnd = !GameSetting::ShowForgeConfirmWnd;
    mTrAutoMark->setActive(GameSetting::ShowForgeConfirmWnd);
}

void PartnerForgeTip::OnClickClose() {
    ResetTargetLevel();
    if (const auto tell = callback) tell();
}

void PartnerForgeTip::ResetTargetLevel() {
    if (run_.IsRunning()) run_.ResetTargetLevel();
    endResult();
}

void PartnerForgeTip::onDisabled() {
    shown_ = nullptr;  // its window is going
    ResetTargetLevel();
}

// ---- the result

void PartnerForgeTip::ShowSuccess(bool succeeded, std::function<void()> shown) {
    if (const auto earlier = std::exchange(shown_, std::move(shown))) earlier();
    popUps_ = GameNotice::HoldNotices();
    if (!object().activeInHierarchy()) return endResult();
    success = succeeded;
    if (wait_time >= resultTime + wordTime) hideWord();
    wait_time = 0;
    showWord = true;
    upStart = run_.IsUpMode();
    start = !upStart;
    if (upStart) {
        mTrUpEffect->setActive(true);
        return upEffect_.Celebrate(mTrUpEffect, "eff_ui_starup02");
    }
    if (!mSuccessCurve) mSuccessCurve = loadCurve("mSuccessCurve"), mFailCurve = loadCurve("mFailCurve");
    mProgress->setValue(0);
    GameUtils::PlaySound(success ? "ui_duanzaochenggong" : "ui_duanzaoshibai");
    charge_.Play(&mSprIcon->object(), "eff_ui_duanzao_xuli02");
    frameCharge_.Play(&mSprRare->object(), "eff_ui_duanzao_xuli01");
}

void PartnerForgeTip::endResult() {
    showWord = false;
    if (const auto tell = std::exchange(shown_, nullptr)) tell();
    popUps_.end();
}

void PartnerForgeTip::hideWord() {
    mTrSuccess->setActive(false);
    mTrFail->setActive(false);
}

void PartnerForgeTip::onUpdate() {
    if (!start && !upStart) {
        if (run_.EndIfRefused()) RefreshForge();
        return;
    }
    wait_time += engine::clock().deltaTime();
    if (wait_time >= wordTime && (showWord || upStart)) hideWord();  // that of the step before
    upStart ? playUp() : playForge();
}

void PartnerForgeTip::playUp() {
    constexpr float redraw = 0.1f, end = 1;
    if (wait_time >= redraw && std::exchange(showWord, false)) RefreshForge();
    if (wait_time < end) return;
    upStart = false;
    endResult();
}

// The light sweeps over the icon's own shape only.
static void fitSweep(engine::Object* sweep, const engine::ui::Sprite& icon) {
    if (!sweep) return;
    sweep->setLocalScale(engine::Vec3(1.1f));
    std::vector<engine::MeshRenderer*> sheets;
    sweep->collect(sheets, true);
    const engine::ui::SpriteImage* image = engine::ui::findSprite(icon.atlasName(), icon.spriteName());
    if (sheets.empty() || !image) return;
    const auto shape = std::make_shared<engine::Texture>(image->picture.draw());
    for (engine::MeshRenderer* sheet : sheets)
        for (const auto& material : sheet->materials()) material->textures["_MaskTex"] = shape;
}

void PartnerForgeTip::playForge() {
    constexpr float barTime = 2, sweepTime = resultTime + 0.8f, end = barTime + 1;
    mProgress->setValue((success ? mSuccessCurve : mFailCurve)->animationCurve.Evaluate(wait_time / barTime));
    if (wait_time >= sweepTime && std::exchange(showEquip, false))
        fitSweep(sweep_.Play(&mSprIcon->object(), "eff_ui_duanzao_liuguang"), *mSprIcon);
    if (wait_time >= resultTime && showWord) {
        (success ? mTrSuccess : mTrFail)->setActive(true);
        if (success) cast_.Play(&mSprIcon->object(), "eff_ui_duanzao_shifa");
        showEquip = success;
        endResult();
        RefreshForge();
    }
    start = wait_time < end;
}

}  // namespace game
