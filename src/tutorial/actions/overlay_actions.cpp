// Actions that fill the overlay, close it, lock taps, and end the step.
#include <sstream>

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/hand/battle_skill_card.h"
#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "campaign/roam/roam_manager.h"
#include "engine/base/log.h"
#include "engine/scene/visuals.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/tutorial_rows.wire.h"
#include "tutorial/actions/formation_actions.h"
#include "tutorial/actions/overlay_action.h"
#include "tutorial/paths.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/tutorial_window.h"

namespace game {

// Runs the tutorial's overlay: opens it, fills it from a step's row and lets each kind of action
// add its own highlight, arrow, mask and tap rules. Control goes from onEnter through fill to the
// derived build, and UIFinish comes back through finisher when the player has done what was asked.
// The window must be open before fill, which does nothing without it. Which widgets may be tapped
// is set through TutorialManager, not through the overlay. Smaller actions close the overlay,
// limit taps or finish the guide without filling anything.
void OverlayAction::onEnter() {
    UIManager::Instance()->OpenWindow<TutorialWindow>();
    PlayRoamVoice(YuYin_Index);
    fill();
}

// With clearOnExit off the overlay stays up, and the next overlay action fills it anew instead of
// opening it from nothing.
void OverlayAction::onExit() {
    if (clearOnExit) TutorialWindow::CloseIfOpen();
}

// May run more than once in a state, as TutorialUIShow calls it again, so it has to set the common
// parts back before each build.
void OverlayAction::fill() {
    auto* overlay = OpenedWindow<TutorialWindow>();
    if (!overlay) return;
    const auto* step =
        TutoConfig ? expectedRow<TutorialData>(TutoConfig) : TutorialManager::Instance->GetGuideData(owner());
    overlay->SetTutorialData(step, ShowSkip);
    // Mask and background tap are reset ahead of build, which may set them itself; in the other
    // order its settings would be wiped.
    overlay->ShowMask(MaskType::None);
    overlay->SetDialog(DialogType, DialogText);
    overlay->BackGroundBtn(false);
    build(*overlay);
}

// One path serves as the finishing widget, the allowed one, the highlighted one and the arrow's
// target. They must agree, or the step would ask for a tap that is locked.
void OverlayAction::demandTap(TutorialWindow& overlay, const std::string& path) const {
    overlay.FinishSetting(path, finisher());
    TutorialManager::SetTutorialUIAllow({path});
    overlay.HighLightItem(path);
    overlay.JiantouTo(path);
}

// Several paths come in one string, so "a;b" allows two widgets. An empty string leaves the
// present list as it is; it doesn't mean that nothing may be tapped.
void OverlayAction::allowOnly(const std::string& paths) {
    if (!paths.empty()) TutorialManager::SetTutorialUIAllow(SplitAt(paths, ';'));
}

namespace {

// With an arrow that can travel.
class ArrowAction : public OverlayAction {
public:
    // Also the switch for the arrow in TutorialUIShow and TutorialLuxiyaFormation: empty means
    // none. When the arrow travels, the path itself isn't used, only the fact that there is one.
    VALUE(std::string, JiantouPos, "")
    VALUE(bool, JiantouMove, false)
    VALUE(bool, JiantouShow, true)  // its trail
    VALUE(std::string, JiantouStart, "")
    VALUE(Vec3, JiantouStartPos, Vec3(0))
    VALUE(std::string, JiantouEnd, "")
    VALUE(Vec3, JiantouEndPos, Vec3(0))
    VALUE(Vec3, JiantouRotate, Vec3(0))

protected:
    // The end position is a parameter because TutorialLuxiyaFormation works it out when it builds,
    // while the start comes from the settings alone.
    void travel(TutorialWindow& overlay, Vec3 end) const {
        overlay.JiantouMoveFromTo(overlay.CentreOf(JiantouStart(), JiantouStartPos),
                                  overlay.CentreOf(JiantouEnd(), end), JiantouRotate, JiantouShow);
    }
};

struct TutorialUIShow : ArrowAction {
    MACHINE_ACTION(TutorialUIShow)
    VALUE(std::string, CopyItem, "")
    VALUE(std::string, AllowItem, "")
    VALUE(std::string, FinishItem, "")
    VALUE(game::MaskType, MaskType, game::MaskType::None)
    VALUE(std::string, MaskItem, "")
    VALUE(engine::Rect, MaskArea, {})
    VALUE(std::string, HLItem, "")
    VALUE(std::string, AddParts, "")
    VALUE(int, BackgroundType, 0)  // 1: a tap anywhere finishes

    void onEnter() override {
        OverlayAction::onEnter();
        // Subscribed after the first fill, so _copy already tells whether the copy succeeded. Once
        // it has, later changes to the heroes leave the overlay alone.
        heroes_ = TeamManager::Instance->actionPartnerAttributeChange.add([this](auto&&...) {
            if (!_copy) fill();  // the widget may have appeared
        });
    }
    void onExit() override {
        // Ended before the base closes the overlay, so no late change can call fill on an action
        // that has left its state.
        heroes_.end();
        OverlayAction::onExit();
    }

private:
    void build(TutorialWindow& overlay) override {
        _copy = CopyItem().empty() || overlay.CopyUIItem(CopyItem());
        if (!AddParts().empty()) overlay.CreateParts(AddParts);
        allowOnly(AllowItem);
        // UIFinish can come from this widget and also from the background below; either is enough.
        if (!FinishItem().empty()) overlay.FinishSetting(FinishItem(), finisher());
        overlay.ShowMask(MaskType, MaskItem(), areaText());
        if (!HLItem().empty()) overlay.HighLightItem(HLItem());
        // A moving arrow runs between the start and end settings, a still one stands at
        // JiantouPos.
        if (!JiantouPos().empty()) JiantouMove ? travel(overlay, JiantouEndPos) : overlay.JiantouTo(JiantouPos());
        if (BackgroundType != 0) overlay.BackGroundBtn(true, finisher());
    }

    // ShowMask takes the area as text: x 10, y 20, width 300 and height 80 become "10,20,300,80".
    std::string areaText() const {
        std::ostringstream text;
        text << MaskArea().x << ',' << MaskArea().y << ',' << MaskArea().width << ',' << MaskArea().height;
        return text.str();
    }

    // False only while a wanted widget couldn't be copied. An empty CopyItem counts as copied, so
    // it never causes a refill.
    bool _copy = true;
    engine::Subscription heroes_;
};

// An arrow from a card to one of the player's heroes.
struct TutorialUIShowSkillCard : ArrowAction {
    MACHINE_ACTION(TutorialUIShowSkillCard)
    VALUE(int, SkillConfig, 0)
    VALUE(int, PartnerConfig, 0)
    VALUE(std::string, AllowItem, "")

    void build(TutorialWindow& overlay) override {
        // Comes before the lookups, so the limit on taps holds even if the card or the hero isn't
        // found.
        allowOnly(AllowItem);
        const auto* battle = OpenedWindow<BattleWindow>();
        const BattleSkillCard* card = battle ? battle->skillUI->GetCardByConfig(SkillConfig) : nullptr;
        if (!card) return engine::error("not find skill config = ", SkillConfig());
        // Highlighted before the hero is looked up, so a missing hero costs only the arrow.
        overlay.HighLightItem(&card->object());
        const std::optional<Vec3> hero = heroInLayer();
        if (!hero) return engine::error("not find partner config = ", PartnerConfig());
        // The start is the card's centre measured within the overlay, the end the hero's place
        // with its depth set to 0.
        overlay.JiantouMoveFromTo(BoundsIn(overlay.object(), card->object()).center(), Vec3(ui::toLayer(*hero), 0),
                                  JiantouRotate, JiantouShow);
    }

    // Goes from the hero's kind to the owned hero, from its id to the actor with the same ID, and
    // from the actor's centre in the scene to the layer. Without a hero, a camera, a matching
    // actor or a successful conversion there is no result.
    std::optional<Vec3> heroInLayer() const {
        const PartnerPtr hero = TeamManager::Instance->GetPartnerByConfigID(PartnerConfig);
        const engine::Camera* camera = engine::Camera::mainCamera();
        Vec3 inLayer;
        for (const BattleActor* actor : BattleFieldController::Inst().GetSideActor(true))
            if (hero && camera && actor->ID == hero->id &&
                ui::sceneToLayer(*camera, actor->GetPos(ActorPlace::center), inLayer))
                return inLayer;
        return std::nullopt;
    }
};

// Until one certain hero stands in the formation, in the place of its weakest.
struct TutorialLuxiyaFormation : ArrowAction {
    MACHINE_ACTION(TutorialLuxiyaFormation)
    VALUE(std::string, CopyItem, "")

    void build(TutorialWindow& overlay) override {
        if (!CopyItem().empty()) overlay.CopyUIItem(CopyItem());
        const auto* window = OpenedWindow<ArrayWindow>();
        // Without the formation window there is nothing to point at, so the step ends instead of
        // waiting.
        if (!window) return send(UIFinish);
        const Positions placed = window->GetPartnerInFormation();
        // Compares quality first and then the id, so that ties have one answer: qualities 3, 1, 1
        // with ids 7, 9, 8 pick the place of id 8. A place whose hero isn't found gets INT_MAX and
        // loses to the known ones.
        const auto weakest = std::ranges::min_element(placed, {}, [](const NFMsg::MsgFormationPos& place) {
            const PartnerPtr hero = TeamManager::Instance->GetPartner(place.partnerid);
            return std::pair(hero ? hero->Quality() : INT_MAX, place.partnerid);
        });
        // An empty formation has no weakest, and min_element then returns end, which must not be
        // dereferenced.
        if (!JiantouPos().empty())
            travel(overlay, weakest == placed.end() ? Vec3(0) : window->GetPartnerPos(weakest->pos));
    }

    void onUpdate() override {
        const auto* window = OpenedWindow<ArrayWindow>();
        // The arrow only suggests a place. HoldsHero is told the kind and not the position, so the
        // hero may stand elsewhere.
        if (window && HoldsHero(window->GetPartnerInFormation(), lessonHero)) send(UIFinish);
    }
};

struct TutorialUIShowJiantou : engine::MachineAction {
    MACHINE_ACTION(TutorialUIShowJiantou)
    VALUE(bool, LeftToRight, false)

    void onUpdate() override {
        auto* overlay = OpenedWindow<TutorialWindow>();
        // Waits for the overlay to open, then makes the arrow once; a set mSprite stops further
        // updates from adding more.
        if (mSprite || !overlay) return;
        mSprite = &engine::create("jiantou", &overlay->object());
        // One picture serves both directions, as half a turn about the y axis mirrors it.
        mSprite->setLocalEuler({0, LeftToRight ? 0 : 180, 0});
        auto& arrow = mSprite->add<ui::Sprite>();
        arrow.setAtlas("NewCommonAtlas2");
        arrow.setSprite("ydjt2");
        arrow.setNaturalSize();
    }
    // The arrow is a child of the overlay, which may stay open after this state, so it has to be
    // removed separately.
    void onExit() override { engine::destroy(mSprite.get()); }

    Handle<engine::Object> mSprite;
};

struct TutorialUIClose : InstantAction {
    MACHINE_ACTION(TutorialUIClose)
    void act() override { TutorialWindow::CloseIfOpen(); }
};

struct TutorialAllowUIItemOnly : engine::MachineAction {
    MACHINE_ACTION(TutorialAllowUIItemOnly)
    VALUE(std::string, AllowItem, "")  // one path
    VALUE(bool, ClearOnExit, true)

    void onEnter() override {
        // An empty path sets no limit, yet leaving the state still clears the list unless
        // ClearOnExit is off.
        if (!AllowItem().empty()) TutorialManager::SetTutorialUIAllow({AllowItem()});
    }
    void onExit() override {
        if (ClearOnExit) TutorialManager::ClearUIAllow();
    }
};

struct FinishTutorialSelf : InstantAction {
    MACHINE_ACTION(FinishTutorialSelf)
    VALUE(bool, closeWnd, false)

    void act() override {
        if (closeWnd) TutorialWindow::CloseIfOpen();
        // The owner identifies the guide, just as it does when fill looks up a step without
        // TutoConfig.
        TutorialManager::Instance->FinishGuide(owner());
    }
};

}  // namespace

}  // namespace game
