// The campaign: its chapters and levels, which of them are open, and all that is asked of the server.
#pragma once
#include <optional>

#include "campaign/levels/adventure_info.h"
#include "core/attribute_name.h"
#include "core/event_bus.h"
#include "core/game_data.h"
#include "net/msg_listener.h"

namespace NFMsg {
struct AdventureAck;
struct AdventureSweepAck;
struct LoadAdventureAck;
struct LoadChapterAck;
struct MsgAdventure;
struct MsgFormationPos;
}  // namespace NFMsg

namespace game {

class AdventureLoadingWatcher;
struct AdventureRewardData;

class AdventureManager final : public IGameData {
public:
    static inline AdventureManager* Instance = nullptr;
    static constexpr int lastQueriedChapter = 11;

    // A rise of the daily gold that was won in a fight, until the map has shown it.
    struct AdnentureGoldGroup {
        AdventurePtr adv;
        int lastGold = 0, nowGold = 0;
    };

    ~AdventureManager() override;
    void Init() override;
    void Clear() override;

    engine::Action<AdventureMode> actionAdventureModeUpdate;               // its chapters are known
    engine::Action<AdventureMode, const ChapterPtr&> actionChapterUpdate;  // its levels are known
    engine::Action<const AdventurePtr&> actionAdventureUpdate;
    engine::Action<> actionLevelsChanged;  // after either of those two
    engine::Action<const NFMsg::AdventureSweepAck&> actionAdventureSweep;

    std::optional<AdnentureGoldGroup> goldGroup;
    AdventurePtr LastAdventure;  // that the server told of
    int queryChapter = -1;       // the highest one whose levels were asked for

    // ---- none: there is no such row
    ChapterPtr FindChapterInfo(int chapter);
    AdventurePtr FindAdventureInfo(int id);
    std::string ChapterName(int chapter);
    static bool IsFinalAdventure(int id);

    bool HasOpenChapter(AdventureMode mode, int chapter);
    bool HasOpenAdventure(AdventureMode mode, int id);
    static bool HasPassed(int id);
    AdventurePtr GetFarAdventure(AdventureMode mode);  // where the player stands; may be none, or of another mode

    // ---- star rewards, claimed step by step
    int GetAdventureStar(AdventureMode mode);
    static AttributeName ClaimedAttribute(AdventureMode mode);
    static std::optional<AdventureMode> ModeOfClaimed(AttributeName attribute);
    static int ClaimedStep(AdventureMode mode);
    static int RewardOfStep(const AdventureRewardData& step, AdventureMode mode);
    static const AdventureRewardData* NextStep(AdventureMode mode);  // none: all are claimed

    // ---- both answer by their action: at once if that is known already
    bool QueuryChapter(AdventureMode mode);  // true: it was
    void QueuryAdventure(AdventureMode mode, const ChapterPtr& chapter);

    // `pos` and `partnerid`: only with a borrowed hero.
    void StartCombat(int configID, int index, const std::vector<NFMsg::MsgFormationPos>* pos = nullptr,
                     std::int64_t partnerid = 0);
    void AdventureSweep(int adventureID, int count);
    void SendAdventureStory(int dialogId);
    void AdventureReward(AdventureMode mode);
    void DayGold();

    std::shared_ptr<AdventureLoadingWatcher> GetAdventureLoadingProcess();
    void ClearLoadingProcess();

private:
    void OnLoadChapterAck(const NFMsg::LoadChapterAck& ack);
    void OnLoadAdventureAck(const NFMsg::LoadAdventureAck& ack);
    void OnAdventureAck(const NFMsg::AdventureAck& ack);
    void OnAdventureSweepAck(const NFMsg::AdventureSweepAck& ack) { actionAdventureSweep(ack); }
    void onAttribute(AttributeName name, int old, int now);
    void afterReconnection();
    void noteFirstWin(const AdventurePtr& level, int stars);  // before the level has them
    AdnentureGoldGroup& pendingGold() { return goldGroup ? *goldGroup : goldGroup.emplace(AdnentureGoldGroup()); }

    std::map<int, ChapterPtr> mListChapterInfo;
    std::map<int, AdventurePtr> mDicAdventureInfo;  // none for an id without a row, so that it is logged once
    std::vector<AdventurePtr> levelsAsMade_;
    std::set<AdventureMode> mHashQuery;
    bool refreshDot = false;  // a list of chapters has come
    std::shared_ptr<AdventureLoadingWatcher> mLoadingProcess;
    MsgListener messages_;
    engine::Subscription attributes_;
    EventListener events_;
    int foughtLevel_ = 0;
    std::optional<AdventureMode> claimsIn_;  // the next step of its star rewards was asked for
};

}  // namespace game
