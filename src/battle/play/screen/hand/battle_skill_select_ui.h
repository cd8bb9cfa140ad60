// The hand: the fan of cards at the lower edge of the battle window.
// Its sources: battle_skill_select_ui (which cards it holds), hand_animations, card_gestures.
#pragma once
#include "battle/play/screen/hand/battle_skill_card.h"
#include "battle/play/screen/indicators/drag_line.h"
#include "battle/play/screen/widget_pool.h"

namespace game {

class BattleSkillSelectUI : public ui::View {
public:
    DECLARE_VIEW(BattleSkillSelectUI)
    UI(Node, axis)  // the middle of the arc that the cards stand on
    UI(Node, left)  // and its ends
    UI(Node, right)
    UI(Node, cardBeginPos)
    UI(Node, skillCards)  // the deck, where played cards go
    UI(BattleSkillCardCenter, centerCard)
    UI(DragLine, arrow)
    UI(Node, sparkPrefab)
    UI_VALUE(bool, isTutorial, false)  // the turn never ends by itself

    // Each card has a panel of its own. These are depths over the window's.
    static constexpr int pressedAbove = 100, panelsTaken = 160;
    static constexpr float CARD_FLY_TIME = 0.7f;

    // A callback comes exactly once: when the cards have settled, or the hand is cleared.
    using Callback = std::function<void()>;
    void Init(const BattleSkills& held);
    void Clear();
    void RefreshSkill(const BattleSkills& held, Callback callback = {});  // these, and no others
    void RefreshSkillState(const BattleSkills& changed, Callback callback = {});
    void UseCard(std::int64_t id);  // it was played

    void SetBaseDepth(int depth) { mBasePanelDepth = depth; }
    void RefreshMp(int mp);
    void ReCalSkillCost(int costAdd);
    bool CheckCanUseSkill(int mp);
    void CardEnable(bool enable);
    void SetReplay(bool replay);

    const std::vector<engine::Handle<BattleSkillCard>>& Cards() const { return cards; }  // from left to right
    BattleSkills HeldCards() const;
    BattleSkillCard* FindCard(std::int64_t id) const;
    BattleSkillCard* GetCardByConfig(int configId) const;

    struct CardPosition {
        engine::Vec3 pos;  // in the hand's space
        float rot;         // degrees, counter-clockwise
    };
    CardPosition GetCardPos(int index, int count) const;

    // ---- for the cards
    void SelectCard(BattleSkillCard* card);
    bool IsSkillDragOut() const;
    void ShowCenterCard(bool active);
    void ShowDragLine(const BattleSkillCard& card, bool active);
    void UpdateDragLine(engine::Vec2 finger);

    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override { pressAnywhere_.end(); }
    void onUpdate() override;

private:
    void CreateCard(const BattleSkillInst& card);
    void takeOut(BattleSkillCard& card);  // of the fan; its widget flies on
    void discard(BattleSkillCard& card);
    void tellSettled();

    SkillCardState restingState() const;
    void ResetCardPos(Callback callback = {});
    void ShowUseCard(BattleSkillCard& card);
    void liftAndBurn(BattleSkillCard& card);
    void DoCardRotate(BattleSkillCard& card);
    void PlayBattleFaildEffect(engine::Vec3 start, engine::Vec3 end);

    std::vector<engine::Handle<BattleSkillCard>> cards;
    WidgetPool<BattleSkillCard> cardPools;
    WidgetPool<ui::ParticleHolder> sparks_;
    engine::Handle<BattleSkillCard> selectCard;
    engine::Subscription pressAnywhere_;
    std::vector<Callback> whenSettled_;
    double settledAt_ = 0;  // game time
    int mBasePanelDepth = 0, mLastMp = 0, mCostAdd = 0;
    bool SkillActive = false, bReplay = false;
};

}  // namespace game
