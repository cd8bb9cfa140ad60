// What floats over a way point: a plate for its mobs, and one for its teams. Each plate shows the first of them.
#pragma once
#include "modes/kingdom/map/map_things.h"
#include "ui/view_base.h"

namespace game {

struct KingdomWayPoint;

std::string ShownTeamName(const KingdomMapTeamInfo& team);
const char* TeamFrame(const KingdomMapTeamInfo& team);

class KingdomPointMobUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomPointMobUI)
    UI(Label, mLabMob)
    UI(Label, mLabLevel)
    UI(Sprite, mSprMob)
    UI(Sprite, mSprName)
    UI(Sprite, mSprRare)
    UI(Node, mTrBK)
    UI(Node, mTrCombat)
    UI(Node, mTrFlag)  // there are more
    UI(TouchArea, mBtn)
    UI_VALUE(Vec3, mob_pos, Vec3(-0.6f, 39.5f, 0))
    UI_ON(OnClickMob)

    std::function<void()> actionClickMob;
    void SetMob(const std::vector<MapMobPtr>& mobs);
};

class KingdomPointTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomPointTeamUI)
    UI(Label, mLabName)
    UI(Label, mLabTeam)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrame)
    UI(Node, mTrCombat)
    UI(Node, mTrFlag)
    UI_ON(OnClickTeam)

    std::function<void()> actionClickTeam;
    void SetTeam(const std::vector<MapTeamPtr>& teams);
};

class KingdomPointUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomPointUI)
    UI_VALUE(Vec3, mob_pos, Vec3(-0.6f, 39.5f, 0))  // of the team plate, when it is alone
    UI_ON(OnClickPoint)

    std::function<void(const std::vector<MapTeamPtr>&, int pos)> actionClickTeam;
    std::function<void(const std::vector<MapMobPtr>&, int pos)> actionClickMob;  // without mobs: the point itself

    void SetPoint(const KingdomWayPoint* point);  // none: hidden, and free for another
    bool Shows(const KingdomWayPoint* point) const;
    void RefreshTeam();  // a team that walks has no place on the plate
    void UpdatePosition();
    void UpdateArrowPos(Node& arrow) const;  // if the auto path leads here

private:
    void refreshMobs();
    std::optional<Vec3> modelTop() const;

    Handle<Node> mPoint;
    int pos_ = 0;
    std::vector<MapTeamPtr> teams;
    std::vector<MapMobPtr> mobs;
    Handle<KingdomPointTeamUI> mTeam;  // both are made when they are first needed
    Handle<KingdomPointMobUI> mMob;
};

// Bobs above the target of the auto path.
class KingdomFloatingArrow : public engine::Component {
public:
    DECLARE_COMPONENT(KingdomFloatingArrow)
    REF(engine::Object, trSpr)
    VALUE(float, speed, 5)
    VALUE(float, v1, 3.5f)  // how far
    void onUpdate() override;
};

}  // namespace game
