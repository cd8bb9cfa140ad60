// The hero window's panel for forging and upping the equipment of one slot.
#pragma once
#include "items/equipment/forge_run.h"
#include "kit/gear/gear_looks.h"
#include "ui/items/icon_grid.h"

namespace game {

struct TimebasedCurveInfo;

// One line of "now" and "next".
class PartnerForgeUI : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerForgeUI)
    UI(Label, mLabName)
    UI(Label, mLabNow)
    UI(Label, mLabNext)
    void SetLab(const std::string& name, std::string now, std::string next, bool max);
};

class PartnerForgeTip : public engine::ui::View {
public:
    DECLARE_VIEW(PartnerForgeTip)
    UI(SlotTabs, mTabs)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabForge)
    UI(Sprite, mSprUp)
    UI(Node, mTrUpEffect)
    UI(Label, mLabName)
    UI(Bar, mProgress)
    UI(Label, mLabLimit)
    UI(Label, mLabHeader)
    UI(Grid, mGridProperty)
    UI(PartnerForgeUI, mCapLine)
    UI(Label, mLabRate)
    UI(Node, mTrRateNote)
    UI(Label, mLabMaterials)
    UI(Grid, mGridItem)
    UI(Label, mLabGold)
    UI(Label, mLabTip)
    UI(Node, mTrBtn)
    UI(Label, mLabBtn)
    UI(Node, mTrSuccess)
    UI(Node, mTrFail)
    UI(Node, mTrAuto)
    UI(Node, mTrAutoMark)
    UI_ON(OnClickEquipForge)
    UI_ON(OnClickAuto)
    UI_ON(OnClickClose)

    void SetParnter(const PartnerPtr& hero, int slot, std::function<void()> closed,
                    std::function<void(int)> slotChosen);
    // Plays the answer that was just applied. Then `shown` runs and the pop-ups go on, also when it is cut short.
    void ShowSuccess(bool succeeded, std::function<void()> shown);
    void ResetTargetLevel();  // when the panel is parked or its window closes

    Shape shape() const override { return Shape::Page; }
    void onCreated() override;
    void onUpdate() override;
    void onDisabled() override;

private:
    struct Line {
        std::string name, now, next;
        bool max;
    };
    void RefreshForge();
    void showHead(const EquipItemInfo&equip), showUpStep(const EquipItemInfo&equip),
        showForgeStep(const EquipItemInfo&equip);
    void showOffer(bool offered, int stepText, const std::vector<IntPair>* materials);
    void showStats(std::vector<Line> lines, int nowProperty, int nextProperty);
    void chooseSlot(int slot);
    void playForge(), playUp();
    void endResult();
    void hideWord();

    ForgeRun run_;
    std::function<void()> callback;
    std::function<void(int)> callback2;
    std::vector<Handle<PartnerForgeUI>> lines_;
    GameUtils::FinalItemUIs materials_;

    // ---- the result's timeline
    bool success = false, start = false, upStart = false, showWord = false, showEquip = false;
    engine::Subscription popUps_;  // held meanwhile
    float wait_time = 0;
    std::function<void()> shown_;
    std::shared_ptr<const TimebasedCurveInfo> mSuccessCurve, mFailCurve;
    KeptEffect upEffect_, charge_, frameCharge_, cast_, sweep_;
};

}  // namespace game
