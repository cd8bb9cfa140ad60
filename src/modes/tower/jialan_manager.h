// The tower: floors that are climbed one by one, each a pyramid of fights. A hero who has won on a floor is tired
// until that floor is passed or reset.
#pragma once

#include "core/asked.h"
#include "core/game_data.h"
#include "model/formation/formation_info.h"
#include "model/formation/formation_set.h"
#include "modes/tower/jialan_info.h"
#include "modes/tower/pyramid.h"
#include "net/msg_listener.h"
#include "net/saved.h"
#include "schema/solo_dungeons.wire.h"

namespace game {

enum class JiaLanPageType { JiaLanTower = 0, JiaLanShop = 1, JiaLanRank = 2 };

class JiaLanManager final : public IGameData {
public:
    static inline JiaLanManager* Instance = nullptr;
    static constexpr int floorsInLayer = 5, formationCount = 6;
    ~JiaLanManager() override;
    void Init() override;
    void Clear() override;

    // ---- the way in
    void OpenJiaLan(JiaLanPageType type = {});
    void JiaLanQuery();
    bool IsCurrent() const { return asked_.IsFresh(); }
    void ResetInfo() { asked_ = {}; }  // the next entry asks again
    engine::Action<> actionQueryJialan;
    JiaLanPageType NeedOpenPage{};

    // ---- floors
    int NowLevel = 0, maxlevel = 0;
    int FirstRewardLevel = 0;                   // this floor and those above still give their first reward
    int LastFirstLevel = 0;                     // what that was when the sweep was asked for
    static std::string GetLayerStr(int floor);  // "2-1" for the sixth
    std::string NowLevelStr() const { return GetLayerStr(NowLevel); }
    std::string MaxLevelStr() const { return GetLayerStr(maxlevel); }
    std::optional<JiaLanInfo> NowJiaLanInfo() const { return JiaLanInfo::NewJiaLanInfo(NowLevel); }
    std::vector<JiaLanInfo> GetJiaLanInfoList() const { return FloorsAround(NowLevel); }
    static std::vector<JiaLanInfo> FloorsAround(int floor);  // the page that shows it
    static int FloorsOnPage() { return 2 * JiaLanParamData::Instance.layerCount; }
    std::int64_t RefreshTime() const { return refreshtime; }

    void Sweep();
    int SweepLevel() const;      // the last floor that may be swept
    int SweepNeedLevel() const;  // the best floor that the next sweep needs
    bool CanSweep() const { return SweepLevel() >= NowLevel; }
    engine::Action<const std::vector<int>&> actionSweep;  // the floors, or only the first and the last

    // ---- the pyramid of the current floor
    int combatflag = 0;
    std::vector<JiaLanSubInfo> GetJiaLanSubList(int level = 0) const;  // 0: of the current floor
    bool IsSubInfoOpen(int index) const { return HelpUtils::JiaLanCanCombat(combatflag, index); }
    bool IsSubInfoFinished(int index) const { return HelpUtils::JiaLanHasCombat(combatflag, index); }
    bool IsSubInfoIgnore(int index) const { return HelpUtils::JiaLanIsIgnore(combatflag, index); }
    bool IsCombatOver() const { return combatflag == 0 || IsSubInfoFinished(HelpUtils::topSubStage); }
    std::string PassSubCountStr() const;

    void JiaLanCombat(int configid, const Positions& pos);
    void JiaLanReset();
    engine::Action<> actionCombatReset;
    bool NeedEnterCombatWindow = false;  // the player comes from a fight that didn't pass the floor
    void OpenJiaLanReward();             // of the floor that was passed last, once

    // ---- formations: 1 to 4 are those of the pyramid's rows
    const std::vector<FormationInfo>& GetAllFormationInfo() const { return *formations_; }
    std::optional<FormationInfo> GetFormationByIndex(int idx) const;
    void SendFormation(const FormationInfo& info);
    engine::Action<> actionFormationInfoUpdate;
    int InitFormationIndex = 0;  // the one to fight again with; 0: none
    void ResetInitFormationIndex(int subStage, const std::vector<std::int64_t>& partners);

    // ---- the shop
    void QueryShop();
    void ShopBuy(int config, int count);
    engine::Action<> actionLoadShop;
    GoodsList ShopList;
    const JiaLanData* MaxLevelData() const;  // the floor that sets how much may be bought
    const JiaLanData* GetShopData() const;   // the next one that raises it; none: there is none

private:
    void OnQueryAck(const NFMsg::JiaLanDataAck& ack);
    void OnCombatAck(const NFMsg::JiaLanCombatAck& ack);
    void OnResetAck(const NFMsg::JiaLanResetAck&);
    void OnFormationAck(const NFMsg::JiaLanFormationAck&);
    void listenToShop();
    void PassLevel();

    Asked asked_;
    std::int64_t refreshtime = 0;
    std::vector<ItemInfoPtr> ListItemInfo;  // of the passed floor, until they are shown
    Saved<std::vector<FormationInfo>> formations_;
    MsgListener messages_;
};

}  // namespace game
