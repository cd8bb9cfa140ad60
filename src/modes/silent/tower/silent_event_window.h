// A cell that offers two choices: a bonfire, an event, or enemies while the run carries the item that settles them.
#pragma once
#include "kit/runs/event_windows.h"
#include "modes/silent/tower/run_models.h"
#include "schema/tables/cells.wire.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace NFMsg {
struct SilentEventAck;
}

namespace game {

struct SilentEventData;

enum class GameEventType { none = 0, addHp = 1, addBuff = 2, addSkill = 3, addItem = 4 };

class SilentEventWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(SilentEventWindow)
    using Param = SilentMapInfo;
    UI(Label, mLabName)
    UI(Label, mLabInfo)
    UI(MercenaryEventUIGroup, mGroup1)
    UI(MercenaryEventUIGroup, mGroup2)
    UI(Node, mTrCannel)  // closes it
    UI(Sprite, mSprSkill)
    UI_LIST(FinalItemUI, mListFinalItemUI, {5})  // what came of it
    UI(Grid, mGrid)
    UI_LIST(FinalItemUI, mFinalItemUIList, {6})  // what the run carries
    UI_ON(OnClickChooseFirst)
    UI_ON(OnClickChooseSecond)
    UI_ON(OnClickSkill)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mMapInfo = param.as<Param>(); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    enum class EventStage { Choose = 0, Finish = 1 };

    const SilentEventData* loadEvent() const;
    std::optional<IntPair> price() const;  // of the first choice: item and count
    bool grantsSkill() const;
    std::string fill(const std::string& text) const;
    std::string GetDataString(std::string_view field) const;
    void ShowSkill();
    void ShowChoices(int info, int first, int second);
    void ShowBtn();
    void OnEvent(const SilentMapInfo& cell, const NFMsg::SilentEventAck& ack);
    void ShowOutcome(const NFMsg::SilentEventAck& ack);

    EventStage eventStage = EventStage::Choose;
    SilentMapInfo mMapInfo;
    const SilentEventData* mEventData = nullptr;
    SkillPtr mSkillInfo;
};

}  // namespace game
