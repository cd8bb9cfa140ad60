/*
 * Draws a skill card in the hand, moves it and burns it, and adds a large version that also shows
 * the owner and explains the card's removal. Init binds a card to its skill and draws everything;
 * later changes come through ChangeState, CheckMp and CardActiveState. saveInst is the card's own
 * copy of the skill instance, and face, cost and owner are all read from it, so it has to be set
 * first.
 */
#include "battle/play/screen/hand/battle_skill_card.h"

#include <algorithm>

#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/details/fighter_portrait.h"
#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "model/rows.h"
#include "model/skill/skill_info.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleSkillCard)
DEFINE_VIEW(BattleSkillCardCenter)

using Korvane::KorSkillFlag;

// ---- its face

void BattleSkillCard::Init(BattleSkillSelectUI& hand, const BattleSkillInst& card, int currMp, int costAdd) {
    ctr = &hand;
    initTime = engine::clock().time();
    // TurnTo starts from this stored angle, so it is taken from the object before any turn.
    angle_ = object().localEuler().z;
    skill = expectedRow<SkillData>(card.ConfigID);
    bSelect = bDragOut = false;
    ui::setActive(hlFrame, false);
    ui::setActive(flames_, false);
    // Must precede showFace and CheckMp, which read the instance stored here.
    ChangeState(card);
    showFace();
    CheckMp(currMp, costAdd);
    mUIPanel->setAlpha(1);
}

void BattleSkillCard::showFace() {
    // Stands in for a missing row, so the card shows blank fields instead of following a null
    // pointer.
    static const SkillData unknown{};
    const SkillData& data = skill ? *skill : unknown;
    // Just cards flagged specialactor show the career of their actor; the others, and those whose
    // actor is not found, show the one the skill needs.
    const BattleActor* owner = saveInst.HasFlag(KorSkillFlag::specialactor)
                                   ? BattleFieldController::Inst().GetBattleActor(saveInst.ActorID)
                                   : nullptr;
    // The skill's own atlas wins; without one, a card with an actor uses skillAtlas and a card
    // with ActorID 0 uses TeamSkillAtlas.
    icon->setAtlas(!data.atlas.empty() ? data.atlas : saveInst.ActorID ? "skillAtlas" : "TeamSkillAtlas");
    icon->setSprite(data.icon);
    career->setSprite(engine::join("zdkp-jn0", owner ? owner->GetCareer() : data.needCareer));
    nameLabel->setText(LanguageManager::GetLanguage(data.nameLID));
    const SkillPtr model = CombatManager::Instance->GetSkill(saveInst.ActorID, saveInst.ConfigID);
    // The live skill describes itself; if there is none, the text comes from the row with 1 as
    // second argument, and without a row it is empty.
    desc->setText(model ? model->GetDes({}) : skill ? SkillInfo::GetDes(*skill, 1, {}) : "");
    if (const auto* look = row<CombatSkillCardData>(TeamManager::Instance->SkillCard())) frame->setSprite(look->icon);
}

void BattleSkillCard::ChangeState(const BattleSkillInst& card) {
    saveInst = card;
    const bool fleeting = card.HasFlag(KorSkillFlag::xiaohuiExitRound), locked = card.HasFlag(KorSkillFlag::suoding);
    xiaohui->setActive(fleeting);
    // A card with both flags shows the xiaohui mark alone.
    shaohui->setActive(!fleeting && card.HasFlag(KorSkillFlag::xiaohuiByUse));
    forbid->setActive(locked);
    if (locked) OffPreviewSkill();
}

std::optional<int> BattleSkillCard::Cost() const {
    // No cost for a skill the combat manager does not know; CheckMp then leaves the label empty.
    if (!CombatManager::Instance->GetSkill(saveInst.ActorID, saveInst.ConfigID)) return std::nullopt;
    return BattleFieldController::Inst().SkillCost(saveInst.ActorID, saveInst.ConfigID, saveInst.MpEx);
}

void BattleSkillCard::CheckMp(int currMp, int costAdd) {
    constexpr engine::Color tooDear = lossColor, changed = engine::rgb(0x0ACC32), usual;
    if (!mpLab) return;
    const std::optional<int> cost = Cost();
    mpLab->setText(cost ? std::to_string(*cost) : "");
    // Too dear wins over changed. At cost 3, currMp 2 gives the loss colour; currMp 5 with costAdd
    // 1 gives green, but with MpEx -1 as well the two cancel out and the colour is the usual one.
    if (cost) mpLab->setColor(currMp < *cost ? tooDear : costAdd + saveInst.MpEx != 0 ? changed : usual);
}

void BattleSkillCard::CardActiveState(SkillCardState state) {
    mState = state;
    if (state != SkillCardState::Normal) OffPreviewSkill();
    // A card being dragged out keeps its present alpha; the new state is stored and shows at the
    // next restAlpha.
    if (!bDragOut) restAlpha();
}

void BattleSkillCard::restAlpha() { mUIPanel->setAlpha(mState == SkillCardState::InActive ? 0.5f : 1); }

void BattleSkillCard::SetDepth(int depth) {
    // Keeps the depth without the raise for a selected card, so the raise is not added twice.
    cardDepth = depth;
    mUIPanel->setDepth(bSelect ? depth + BattleSkillSelectUI::pressedAbove : depth);
}

// Fits the name into the part of the card left uncovered, at its left. With a frame of 200 and 80
// seen, the label is 62 wide, may take two lines and moves to x -60, the middle of the visible
// strip.
void BattleSkillCard::ShowNameWithin(float seen) {
    constexpr float margins = 18;
    const float whole = float(frame->width()), room = std::min(seen, whole);
    nameLabel->setWidth(int(room - margins));
    nameLabel->setMaxLines(room < whole ? 2 : 1);
    PlaceX(&nameLabel->object(), (room - whole) / 2);
}

bool BattleSkillCard::CanUseCard() const {
    // A needCareer of 0 asks for nobody; otherwise the field must yield at least one actor of that
    // career. Cost and lock are not considered here.
    return skill &&
           (skill->needCareer == 0 || !BattleFieldController::Inst().GetCareer(skill->needCareer, true).empty());
}

float BattleSkillCard::Age() const { return engine::clock().time() - initTime; }

// Called on the copy, with the original as argument. The home place is the copy's own current
// position, not the original's home.
void BattleSkillCard::CopyFrom(const engine::Component& raw) {
    const auto* original = dynamic_cast<const BattleSkillCard*>(&raw);
    if (!original) return engine::error("raw obj not battle skill card.");
    skill = original->skill;
    ctr = original->ctr;
    saveInst = original->saveInst;
    home = object().localPosition();
    SetDepth(500);
}

// ---- its motion

namespace {
// Stops the motion still held in this slot before storing the next, or both would write the same
// property. Move, scale and turn have a slot each, so they can run together, and the returned
// motion lets the caller add to it.
engine::tween::Motion& replacing(engine::Handle<engine::tween::Motion>& running, engine::tween::Motion& next) {
    if (running) running->kill();
    running = &next;
    return next;
}
}  // namespace

engine::tween::Motion& BattleSkillCard::MoveTo(engine::Vec3 place, float seconds) {
    return replacing(move_, engine::tween::moveLocal(object(), place, seconds));
}

engine::tween::Motion& BattleSkillCard::ScaleTo(float scale, float seconds) {
    return replacing(scale_, engine::tween::scale(object(), engine::Vec3(scale), seconds));
}

engine::tween::Motion& BattleSkillCard::TurnTo(float degrees, float seconds) {
    return replacing(turn_, engine::tween::run(object(), seconds, [this, from = angle_, degrees](float share) {
                         // Written at every step, so a turn that replaces an unfinished one starts
                         // at the angle reached: from 10 to -10, stopped halfway, the next begins
                         // at 0.
                         angle_ = std::lerp(from, degrees, share);
                         object().setLocalEuler({0, 0, angle_});
                     }));
}

void BattleSkillCard::Burn() {
    GameUtils::PlaySound("ui_card_fire");
    flames_ =
        GameUtils::ShowUIEffect(flames_, GameUtils::GetUIEffect(effect, 50), "Prefabs/Effect/Ui/eff_ui_ka_xiaoshi");
    // This fade over 2 seconds is held in no slot, so a new move, scale or turn does not stop it.
    engine::tween::run(object(), 2, [this](float share) { mUIPanel->setAlpha(1 - share); });
}

// ---- the large copy

void BattleSkillCardCenter::Init(BattleSkillSelectUI& hand, const BattleSkillInst& card, int currMp, int costAdd) {
    BattleSkillCard::Init(hand, card, currMp, costAdd);
    InitActor(card.ActorID);
    // Reads the marks that the base Init has just set, so that call must come first.
    const bool fleeting = xiaohui->active(), singleUse = shaohui->active();
    xiaohuiIcon->setActive(fleeting);
    shaohuiIcon->setActive(singleUse);
    xiaohuiDescription->setActive(fleeting || singleUse);
    // With neither mark the text is still filled in, but its node was hidden above.
    xiaohuiName->setText(GameUtils::InBrackets(LanguageManager::GetLanguage(fleeting ? 1261 : 410764)));
    xiaohuiDes->setText(LanguageManager::GetLanguage(fleeting ? 1262 : 410765));
}

void BattleSkillCardCenter::InitActor(std::int64_t actorId) {
    const BattleActor* actor = actorId ? BattleFieldController::Inst().GetBattleActor(actorId) : nullptr;
    // Hides the portrait for ActorID 0 and for an actor no longer found on the field.
    actorNode->setActive(actor);
    if (actor) PortraitOf(*actor).Show(*actorIcon, *actorFrame);
}

void BattleSkillCardCenter::CopyFrom(const engine::Component& raw) {
    BattleSkillCard::CopyFrom(raw);
    // The portrait is not part of the base copy and is drawn anew from the instance just copied.
    InitActor(SkillInst().ActorID);
}

}  // namespace game
