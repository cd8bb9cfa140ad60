// A fighter's hit points after the records that have been turned into nodes so far, which is ahead of what is shown.
#pragma once

namespace game {

class BattleActor;

class BattleTallybook {
public:
    explicit BattleTallybook(const BattleActor& actor) : mActor(actor) {}

    int hp() const { return hp_; }
    int hpcap() const { return hpcap_; }  // the part of the maximum that is locked away
    void SetHp(int hp);                   // kept between 0 and the maximum less the cap
    void SetHpCap(int hpcap);             // kept between 0 and the maximum
    void Reset();                         // back to the hit points shown; the cap stays

    bool Sync = false;  // a performance has built its own damages: its end leaves the head display alone

private:
    const BattleActor& mActor;
    int hp_ = 0, hpcap_ = 0;
};

}  // namespace game
