/*
 * Shows an arrow that bobs at a place or loops along a way, with a trail if asked. PointAt and
 * Travel both go through reset, which stops what an earlier call started before a new tween
 * begins.
 */
#include "tutorial/tutorial_arrow.h"

namespace game {

DEFINE_VIEW(TutorialArrow)

void TutorialArrow::reset(engine::Vec3 from, engine::Vec3 to, engine::Vec3 turn) {
    from_ = from;
    to_ = to;
    object().setActive(true);
    mTrJiantouSprite->setActive(false);
    // Both tweens repeat without end, so one left over would go on moving the arrow.
    ui::Tween::stop(*mTrJiantou);
    ui::Tween::stop(*mJiantou2);
    mTrJiantou->setLocalPosition(from);
    mTrJiantou2->setLocalEuler(turn);
    mJiantou2->setLocalPosition(engine::Vec3(0));
}

// Its body lies toward the middle of the screen.
void TutorialArrow::PointAt(engine::Vec3 place) {
    const bool right = place.x > 0, low = place.y <= -100;
    // A low place turns the arrow over by z, which also swaps the sides for y: (200, 50) gives y
    // 180 and z 0, while (200, -150) gives y 0 and z 180.
    reset(place, place, {0, right != low ? 180 : 0, low ? 180 : 0});
    ui::Tween::position(*mJiantou2, 1, {18, -18, 0}).style = ui::Tween::Style::PingPong;
}

void TutorialArrow::Travel(engine::Vec3 from, engine::Vec3 to, engine::Vec3 turn, bool trail) {
    reset(from, to, turn);
    ui::Tween::position(*mTrJiantou, 1.5f, to).style = ui::Tween::Style::Loop;
    if (!trail) return;
    const engine::Vec3 way = to - from;
    const float length = glm::length(way);
    const bool leavesEndsFree = length > 180;
    mTrJiantouSprite->setActive(true);
    mTrJiantouSprite->setLocalPosition(from);
    // The angle turns the y axis onto the way: (100, 0) gives -90 degrees.
    mTrJiantouSprite->setLocalEuler({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
    mSprJiantou->object().setLocalPosition({0, leavesEndsFree ? 50 : 10, 0});
    // A length of 300 gives offset 50 and height 200; a length of 150 gives offset 10 and keeps
    // its height.
    mSprJiantou->setHeight(int(length) - (leavesEndsFree ? 100 : 0));
}

}  // namespace game
