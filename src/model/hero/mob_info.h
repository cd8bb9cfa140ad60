// A monster outside of battle. Made for each use; its stats are those of that moment.
#pragma once
#include "model/hero/actor_info.h"

namespace game {

struct MobData;

class MobInfo : public ActorInfo {
public:
    // `runRound`: in a battle of a mercenary run, its round; the monster grows with each. None, with an error: no row.
    static std::shared_ptr<MobInfo> NewMobInfo(int configId, int runRound = 0);
    MobInfo(const MobData& row, int runRound);

    const MobData& mMobData;
    bool IsBoss() const;  // an elite isn't

    float Scale() const override;
    int ConfigID() const override;
    int SoldierFlag() const override;
    std::vector<SkillPtr> GetSkillInfoList(bool includeAwake = false) const override;

private:
    void OnInit() override;
    void OnPropertyChange(PropertySetType form, ActorPropertySet& into) const override;
    int runRound_;
};

}  // namespace game
