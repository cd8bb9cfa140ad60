#include "battle/play/screen/hand/battle_skill_select_ui.h"

#include "battle/play/control/combat_manager.h"
#include "engine/base/clock.h"
#include "ui/notice/game_notice.h"
#include "ui/view_base.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleSkillSelectUI)

void BattleSkillSelectUI::onCreated() {
    ui::setActive(ui::nodeOf(arrow), false);
    ui::setActive(ui::nodeOf(centerCard), false);
}

// ---- which cards it holds

void BattleSkillSelectUI::Init(const BattleSkills& held) {
    Clear();
    RefreshSkill(held);
}

void BattleSkillSelectUI::Clear() {
    BattleSkillCtr::GetInst().CancelSelect();  // also one that a destroyed window has left
    SelectCard(nullptr);
    cards.clear();
    cardPools.GiveAll();
    sparks_.GiveAll();
    tellSettled();
}

void BattleSkillSelectUI::RefreshSkill(const BattleSkills& held, Callback callback) {
    for (const BattleSkillInst& card : held) {
        if (BattleSkillCard* widget = FindCard(card.ID))
            widget->ChangeState(card);
        else
            CreateCard(card);
    }
    for (BattleSkillCard* widget : std::vector(cards))
        if (std::ranges::count(held, widget->ID(), &BattleSkillInst::ID) == 0 || !widget->CanUseCard())
            discard(*widget);
    RefreshMp(mLastMp);
    ResetCardPos(std::move(callback));
}

void BattleSkillSelectUI::RefreshSkillState(const BattleSkills& changed, Callback callback) {
    const auto before = cards;
    for (const BattleSkillInst& card : changed) {
        BattleSkillCard* widget = FindCard(card.ID);
        if (card.HasFlag(Korvane::KorSkillFlag::xiaohui)) {
            if (!widget) continue;
            takeOut(*widget);
            BattleSkillCtr::GetInst().RemoveSkill(card.ID);
            liftAndBurn(*widget);
        } else if (widget && card.HasFlag(Korvane::KorSkillFlag::backin)) {
            discard(*widget);
        } else if (widget) {
            widget->ChangeState(card);
        } else {
            engine::warn("change skill state", card.ID, " config:", card.ConfigID, "  state:", card.State);
            CreateCard(card);
        }
    }
    RefreshMp(mLastMp);
    if (cards != before)
        ResetCardPos(std::move(callback));
    else if (callback)
        callback();
}

void BattleSkillSelectUI::UseCard(std::int64_t id) {
    BattleSkillCard* card = FindCard(id);
    if (!card) return;
    const float stillFlying = CARD_FLY_TIME - card->Age();
    if (stillFlying <= 0) return ShowUseCard(*card);
    engine::tween::run(card->object(), stillFlying, [](float) {}).done([this, card] { ShowUseCard(*card); });
}

void BattleSkillSelectUI::CreateCard(const BattleSkillInst& card) {
    IUIResHolder* window = GameUtils::GetUIHolder(this);
    BattleSkillCard* widget = cardPools.Take(window ? window->LoadUIObject("BattleCard", false) : nullptr, object());
    if (!widget) return;
    widget->object().setPosition(cardBeginPos->position());
    widget->object().setRotation(cardBeginPos->rotation());
    widget->Init(*this, card, mLastMp, mCostAdd);
    widget->CardActiveState(restingState());
    cards.emplace_back(widget);
}

void BattleSkillSelectUI::takeOut(BattleSkillCard& card) {
    card.OnCardReset();
    card.ctr = nullptr;  // it takes no press any more
    std::erase(cards, &card);
}

void BattleSkillSelectUI::discard(BattleSkillCard& card) {
    takeOut(card);
    BattleSkillCtr::GetInst().RemoveSkill(card.ID());
    DoCardRotate(card);
}

void BattleSkillSelectUI::onUpdate() {
    if (!whenSettled_.empty() && engine::clock().time() >= settledAt_) tellSettled();
}

void BattleSkillSelectUI::tellSettled() {
    for (const Callback& callback : std::exchange(whenSettled_, {})) callback();
}

BattleSkills BattleSkillSelectUI::HeldCards() const {
    BattleSkills held;
    for (const BattleSkillCard* card : cards) held.push_back(card->SkillInst());
    return held;
}

BattleSkillCard* BattleSkillSelectUI::FindCard(std::int64_t id) const {
    const auto found = std::ranges::find(cards, id, [](const BattleSkillCard* card) { return card->ID(); });
    return found == cards.end() ? nullptr : found->get();
}

BattleSkillCard* BattleSkillSelectUI::GetCardByConfig(int configId) const {
    const auto found = std::ranges::find(cards, configId, [](const BattleSkillCard* card) { return card->ConfigId(); });
    return found == cards.end() ? nullptr : found->get();
}

// ---- what they cost, and whether they can be played

void BattleSkillSelectUI::RefreshMp(int mp) {
    mLastMp = mp;
    for (BattleSkillCard* card : cards) card->CheckMp(mp, mCostAdd);
}

void BattleSkillSelectUI::ReCalSkillCost(int costAdd) {
    mCostAdd = costAdd;
    RefreshMp(mLastMp);
}

bool BattleSkillSelectUI::CheckCanUseSkill(int mp) {
    constexpr int nothingToPlay = 4;
    if (!SkillActive || CombatManager::Instance->IsViewer()) return false;
    const auto payable = [mp](const BattleSkillCard* card) {
        const std::optional<int> cost = card->Cost();
        return card->CanUseCard() && cost && *cost <= mp;
    };
    if (std::ranges::any_of(cards, payable) || isTutorial) return true;
    GameNotice::ShowNotcie(nothingToPlay);
    CombatManager::Instance->SetUseSkillFinish(false);
    return false;
}

SkillCardState BattleSkillSelectUI::restingState() const {
    if (bReplay) return SkillCardState::Replay;
    return SkillActive ? SkillCardState::Normal : SkillCardState::InActive;
}

void BattleSkillSelectUI::CardEnable(bool enable) {
    if (bReplay) return;
    SkillActive = enable;
    if (!enable) SelectCard(nullptr);
    for (BattleSkillCard* card : cards) card->CardActiveState(restingState());
}

void BattleSkillSelectUI::SetReplay(bool replay) {
    bReplay = replay;
    if (!replay) return;
    SkillActive = false;
    for (BattleSkillCard* card : cards) card->CardActiveState(SkillCardState::Replay);
}

}  // namespace game
