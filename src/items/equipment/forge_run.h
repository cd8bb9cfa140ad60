// Forging one piece of equipment: step by step, or by itself up to a target level.
#pragma once
#include <cstdint>

#include "model/fwd.h"

namespace game {

class ForgeRun {
public:
    static inline bool fastSpeed = false;  // the game runs twice as fast meanwhile; kept until the next sign-in

    void Show(PartnerPtr hero, int slot);  // ends what ran, without its finish window
    const PartnerPtr& Hero() const { return mPartner; }
    int Slot() const { return nowItemType; }
    EquipPtr Equip() const;

    bool IsRunning() const { return targetLevel >= 1; }
    bool IsUpMode() const { return isForge; }  // as of the last Advance

    // What stands against the next step. The player is told; with `showSource` also where a material is found.
    enum class Refusal { None, NoStep, Level, Goods };
    Refusal Check(bool showSource);
    void SendStep() const;

    void Start(int level);
    void Advance();           // after each result: the next step, or the end
    bool EndIfRefused();      // between results; also sends a step that had to wait for the server
    void ResetTargetLevel();  // it ends with the next Advance
    void Abandon();           // it ends now, with its finish window

private:
    Refusal refusal(const EquipItemInfo& equip, bool showSource) const;
    void setTarget(int level);
    void finish();

    PartnerPtr mPartner;
    int nowItemType = 0;
    int targetLevel = 0;
    bool isForge = false;     // at its cap, which an up can lift
    bool stepWaits_ = false;  // until the last one is done with
    EquipPtr mOldEquip;       // as it was at the start
};

EquipPtr SnapshotOf(const EquipItemInfo& equip);  // the same levels, worn by nobody

}  // namespace game
