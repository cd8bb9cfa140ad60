// An event between two rounds: its story, up to two choices, and what came of the one that was taken.
#pragma once
#include "kit/runs/event_windows.h"
#include "modes/mercenary/run/events/event_kinds.h"
#include "schema/mercenary.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

struct MercenaryEventData;

// Lives through one choice and its outcome. What the buttons do depends on the type and the stage
// together, so a new type needs its case in the costs, the first click and the reward.
class MercenaryEventWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryEventWindow)
    using Param = NFMsg::MercenaryEventAck;
    UI(Label, mLabName)
    UI(Label, mLabInfo)
    UI(MercenaryEventUIGroup, mGroup1)
    UI(MercenaryEventUIGroup, mGroup2)
    UI(Node, mTrCannel)
    UI(Sprite, mSprSkill)
    UI(Grid, mGrid)
    UI_ON(OnClickChooseFirst)
    UI_ON(OnClickChooseSecond)
    UI_ON(OnClickSkill)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    // Choose lasts until the reward reply arrives. In Finish the first button leads on.
    enum class MercenaryEventStage { Choose, Finish };
    using Outcome = NFMsg::MercenaryEventRewardAck;

    void showCosts(), ShowBtn();
    // textOf fills the fields of a language text through GetDataString, so it reflects the members
    // as they are at the time of the call.
    std::string textOf(int lid) const, GetDataString(std::string_view field) const;
    bool isTreasure() const;
    void chooseForHp(int choice), chooseHero();
    void OnSkillRate(int rate), OnMercenaryEventReward(const Outcome&outcome);
    bool showHeroOutcome(const Outcome&outcome), revealSkill(const Outcome&outcome);  // false: nothing to show
    void showOutcome(int captionLid, int textLid, const std::vector<IconPtr>&gains), ShowTreasure();

    // OnSkillRate overwrites the probability in it after a failed try; the rest stays as received.
    Param msg;
    // Null if the event or its type has no row, in which case OnOpenWindow closes the window.
    const MercenaryEventData* mMercenaryEvent = nullptr;
    MercenaryEventType mMercenaryEventType{};
    MercenaryEventStage mMercenaryEventStage = MercenaryEventStage::Choose;
    // Set for a TeamSkill event and null for the others, which also hides its icon.
    SkillPtr mSkillInfo;
    PartnerPtr mPartnerInfo;  // whom the player has picked
    GameUtils::FinalItemUIs mListFinalItemUI;
};

}  // namespace game
