// The tutorial: groups of steps, each group with one current step, and the lock on taps while a step is shown.
// A step is a row that the overlay shows by itself, or a state machine whose actions (actions/) drive the overlay.
#pragma once
#include <map>

#include "core/game_data.h"
#include "engine/base/signal.h"
#include "tutorial/tutorial_fsm_ctr.h"
#include "tutorial/tutorial_list_store.h"

namespace game {

class TutorialManager final : public IGameData {
public:
    static inline TutorialManager* Instance = nullptr;

    ~TutorialManager() override;
    void Init() override;
    void Clear() override;
    void OnUpdate() override;  // begins the steps that may

    bool IsTutorialEnd(int step) const;  // false too for a group without a current step
    bool TryAddTutorial(int step);       // never sets a group back
    void SaveTutorialEnd(int step);
    void SkipGuide(const TutorialData* machineStep);  // none: a row's step is shown
    void RewardPartner() const;

    // ---- for the actions, which know their machine's object
    const TutorialData* GetGuideData(const engine::Object& machine) const;
    void FinishGuide(const engine::Object& machine);

    // Above 0: the first is ahead.
    static int CompareList(const std::vector<int>& first, const std::vector<int>& second);

    // ---- the lock: only what begins with one of these paths takes taps
    static void SetTutorialUIAllow(std::vector<std::string> paths);
    static void ClearUIAllow() { SetTutorialUIAllow({}); }
    static bool IsUIAllowModel() { return !AllowUISet.empty(); }
    static bool IsAllowUI(const engine::Object& node);
    static inline engine::Action<bool> actionUIAllow;

private:
    void InitUserSave(const std::string& guide);
    void CheckAndBegin(int step);
    void sendList();
    void endMachinesOf(int group);
    void skipFirstGroup();
    bool standsBetween(int group, int first, int last) const;

    static inline std::vector<std::string> AllowUISet;
    static inline std::vector<std::string> allowedWindows_;  // that it leads into
    std::map<int, int> mCurrTutorialSave;  // by group
    std::map<int, TutorialFsmCtr> fsmTab;  // by step; ended ones stay, so that they don't begin again
    std::vector<int> ticking_;
    TutorialListStore tutorialListStore;
    bool bUserInit = false;
    engine::Subscription guide_;
};

}  // namespace game
