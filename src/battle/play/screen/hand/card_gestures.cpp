// A card is pressed to be looked at, dragged upward to choose a target, and let go to be played.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "battle/play/screen/hand/skill_use_rules.h"
#include "battle/play/screen/previews/battle_skill_preview_base.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "model/skill/skill_rules.h"

namespace game {

namespace {

constexpr float draggedOutAbove = 30, putBackAt = 10;  // units over where it was pressed

BattleActor* selectableUnder(engine::Vec2 finger, BattleCamera& camera, const SkillData& skill, std::int64_t owner) {
    const auto preview = BattleSkillPreviewBase::Get(skill, skill.needCareer, owner);
    const bool playedByAnother = preview && preview->RealUser();
    for (BattleActor* actor : camera.RayCastActor(finger))
        if (SkillUseRules::CanSelect(skill, *actor, playedByAnother)) return actor;
    return nullptr;
}

}  // namespace

// ---- the card

void BattleSkillCard::OnPress(bool pressed) {
    if (!pressed && ui::isCancelled() && ui::currentTouchId() == finger_) return OnCardReset();
    if (!pressed || !ctr || bSelect) return;
    finger_ = ui::currentTouchId();
    ctr->SelectCard(this);
}

void BattleSkillCard::OnCardSelect() {
    bSelect = true;
    ScaleTo(1.1f, 0.3f);
    MoveTo(home, 0.5f);
    ui::setActive(hlFrame, true);
    SetDepth(cardDepth);
}

void BattleSkillCard::OnCardUnselect(float pressedX) {
    constexpr float aside = 0.05f / ui::unit;
    bSelect = false;
    OffPreviewSkill();
    ScaleTo(1, 0.3f);
    MoveTo(home + engine::Vec3(pressedX > home.x ? -aside : pressedX < home.x ? aside : 0, 0, 0), 0.5f);
    ui::setActive(hlFrame, false);
    SetDepth(cardDepth);
}

void BattleSkillCard::OnDrag() {
    if (!bSelect || ui::currentTouchId() != finger_ || mState != SkillCardState::Normal || !skill ||
        saveInst.HasFlag(Korvane::KorSkillFlag::suoding))
        return;
    const engine::Vec2 finger = ui::currentTouch()->position;
    const float dy = ui::currentTouch()->totalDelta.y;
    if (dy > draggedOutAbove) OnPreviewSkill();
    if (dy <= putBackAt) OffPreviewSkill();
    if (!bDragOut) return;
    ctr->UpdateDragLine(finger);
    lookUnder(finger);
}

void BattleSkillCard::lookUnder(engine::Vec2 finger) {
    BattleCamera* camera = BattleFieldController::Inst().GetBattleCamera();
    if (!camera) return;
    BattleSkillCtr& selection = BattleSkillCtr::GetInst();
    BattleActor* actor = IsPositionSkill(*skill) ? nullptr : selectableUnder(finger, *camera, *skill, saveInst.ActorID);
    hoverActor = actor;
    selection.OnSelectActor(actor);
    const bool onCell = !actor && (IsPositionSkill(*skill) || IsSoldierPositionSkill(*skill));
    const int cell = onCell ? camera->RayCastSoldierFieldPosition(finger) : -1;
    hoverPos = selection.OnSelectPosition(cell) ? cell : -1;
}

void BattleSkillCard::OnPreviewSkill() {
    if (std::exchange(bDragOut, true)) return;
    mUIPanel->setAlpha(0.3f);
    BattleSkillCtr::GetInst().Select(*skill, skill->needCareer, saveInst.ActorID);
    ctr->ShowCenterCard(false);
    ctr->ShowDragLine(*this, BattleSkillCtr::ShowSkillPreviewArrow(*skill));
    EventGenerator::FireEvent(GeneratorType::BattleCloseActorInfo);
}

void BattleSkillCard::OffPreviewSkill() {
    if (!std::exchange(bDragOut, false)) return;
    hoverActor = nullptr;
    hoverPos = -1;
    restAlpha();
    BattleSkillCtr::GetInst().CancelSelect();
    ctr->ShowCenterCard(bSelect);
    ctr->ShowDragLine(*this, false);
}

void BattleSkillCard::OnCardReset() {
    if (bSelect) ctr->SelectCard(nullptr);
}

// The gesture ends first: a battle that the client computes takes the card out of the hand within the play.
void BattleSkillCard::OnRelease() {
    if (!bSelect || ui::currentTouchId() != finger_) return;
    const bool plays = bDragOut;
    const auto* actor = static_cast<const BattleActor*>(hoverActor.get());
    const int cell = hoverPos;
    const BattleSkillInst card = saveInst;
    OnCardReset();
    if (!plays) return;
    if (actor)
        SkillUseRules::UseSelect(card, *actor);
    else if (cell >= 0)
        SkillUseRules::UseSelect(card, cell, ctr->HeldCards());
    else
        SkillUseRules::UseSelect(card, ctr->HeldCards());
}

// ---- the hand

void BattleSkillSelectUI::onEnabled() {
    pressAnywhere_ = ui::touchEvents().press.add([this](Node* node, bool pressed) {
        if (pressed && !IsSkillDragOut() && !(node && node->getInParents<BattleSkillCard>())) SelectCard(nullptr);
    });
}

void BattleSkillSelectUI::SelectCard(BattleSkillCard* card) {
    // A copy of the tutorial's is no widget of the hand, but has the id of one.
    if (selectCard == card || (card && (card->Age() < CARD_FLY_TIME || !FindCard(card->ID())))) return;
    BattleSkillCard* before = std::exchange(selectCard, card);
    const auto unselect = [card](BattleSkillCard& other) { other.OnCardUnselect((card ? card : &other)->home.x); };
    for (BattleSkillCard* other : cards)
        if (other != card && other != before) unselect(*other);
    if (before) unselect(*before);
    if (card) card->OnCardSelect();
    ShowCenterCard(card);
}

bool BattleSkillSelectUI::IsSkillDragOut() const { return selectCard && selectCard->IsDragOut(); }

void BattleSkillSelectUI::ShowCenterCard(bool active) {
    Node& copy = centerCard->object();
    copy.setActive(active && selectCard);
    if (!copy.active()) return;
    centerCard->Init(*this, selectCard->SkillInst(), mLastMp, mCostAdd);
    centerCard->SetDepth(mBasePanelDepth + panelsTaken - 1);
    copy.setLocalPosition({object().toLocal(selectCard->object().position()).x, copy.localPosition().y, 0});
}

void BattleSkillSelectUI::ShowDragLine(const BattleSkillCard& card, bool active) {
    Node& line = arrow->object();
    line.setActive(active);
    if (!active) return;
    line.setPosition(card.object().position());
    arrow->panel()->setDepth(mBasePanelDepth + panelsTaken);
}

void BattleSkillSelectUI::UpdateDragLine(engine::Vec2 finger) {
    constexpr engine::Vec3 lift{0, 100, 0};
    if (!arrow->object().active()) return;
    const engine::Vec3 endPos(engine::Vec2(ui::screenToLocal(finger, arrow->object())), 0);
    arrow->SetCurve(lift, endPos / 2.0f + lift, endPos, engine::rgb(0x6A5800), engine::rgb(0xFFEB04));
}

}  // namespace game
