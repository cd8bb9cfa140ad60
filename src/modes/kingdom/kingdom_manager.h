// The player's kingdom: its record, its attributes, and the throttle of its queries. Each topic is a member with a
// header of its own:  KingdomManager::Instance->techs->GetTechList(career)
#pragma once
#include <map>
#include <memory>

#include "core/asked.h"
#include "core/game_data.h"
#include "engine/base/signal.h"
#include "model/hero/attribute_event.h"
#include "net/msg_listener.h"
#include "schema/kingdom.wire.h"

namespace game {

class ExpeditionShop;
class KingdomMap;
class KingdomMarkets;
class KingdomSociety;
class KingdomSpoils;
class KingdomTasks;
class KingdomTechs;
class KingdomWar;
struct KingdomData;
struct KingdomPositionData;

// The items that stand for the two currencies among rewards.
inline constexpr int kingdomGoldItem = 78, kingdomMoneyItem = 85;

enum class KingdomPost { none = 0, king = 1, bishop = 2, suzerain = 3, knight = 10 };
enum class KingdomQueryTime { Kingdom, Join, Invite, Accept, Member, Spoils, War };

class KingdomManager final : public IGameData {
public:
    static inline KingdomManager* Instance = nullptr;
    static constexpr float wait_time = 1;  // seconds in which a query isn't repeated

    KingdomManager();
    ~KingdomManager() override;
    void Init() override;
    void Clear() override;
    void OnUpdate() override;  // who has no kingdom is in none of its windows and stages

    const std::unique_ptr<KingdomSociety> society;  // other kingdoms, invitations, applicants, members
    const std::unique_ptr<KingdomTechs> techs;
    const std::unique_ptr<KingdomTasks> tasks;
    const std::unique_ptr<KingdomMarkets> markets;
    const std::unique_ptr<KingdomMap> map;
    const std::unique_ptr<ExpeditionShop> shop;
    const std::unique_ptr<KingdomSpoils> spoils;
    const std::unique_ptr<KingdomWar> war;

    // ---- the record; its id is 0 without a kingdom
    NFMsg::KingdomAck& Kingdom() { return mKingdomAck; }
    bool HasKingdom() const { return mKingdomAck.id > 0; }
    bool recall = false;  // of the king: it has begun
    engine::Action<> actionKingdom, actionLoadKingdomID, actionChangeNameOrNotice;
    // For the topics, before any window hears of it.
    engine::Action<const NFMsg::KingdomAck&> actionRecordReceived;
    engine::Action<const NFMsg::KingdomIdAck&> actionMembershipReceived;

    // ---- attributes
    int GetAttribute(AttributeName name) const { return mAttributeEvent.GetAttribute(name); }
    void SetAttribute(AttributeName name, int value) { mAttributeEvent.SetAttribute(name, value); }
    int Level() const { return GetAttribute(AttributeName::level); }
    int Money() const { return GetAttribute(AttributeName::kingdom_money); }
    int Glory() const { return GetAttribute(AttributeName::kingdom_glory); }
    int BossExp() const { return GetAttribute(AttributeName::exp); }
    engine::Action<AttributeName, int, int> actionAttributeChange;  // old, new: also of an equal value

    const KingdomData* Data() const;  // none: its level has no row
    KingdomData Limits() const;       // the same, or all 0
    bool IsMaxLevel() const;
    bool IsShortOfUpkeep() const;  // its money lasts for less than ten days

    // ---- the player's post:  if (!kingdom.CheckRight(&KingdomPositionData::expel)) return;
    using Right = int KingdomPositionData::*;
    KingdomPost Post() const;
    const KingdomPositionData* PostData() const;  // none: it has no row, and no rights
    bool HasRight(Right right) const;
    bool CheckRight(Right right) const;  // tells the player when he hasn't

    // ---- the throttle. False: one of its kind went out a moment ago. True: the caller sends it now.
    bool MayQuery(KingdomQueryTime kind);
    void StampQuery(KingdomQueryTime kind);

    // ---- requests
    void SendKingdom(bool mayReuse);  // a fresh record is only announced again
    void KingdomReName(const std::string& name);
    void KingdomReNotice(const std::string& notice);
    void KingdomTaxes(int type);
    void LevelUp();
    void Recall();
    void KingdomExit();

private:
    void OnKingdomAck(const NFMsg::KingdomAck& ack);
    void OnKingdomAttrAck(const NFMsg::KingdomAttrAck& ack);
    void OnLoadKingdomPostAck(const NFMsg::LoadKingdomPostAck& ack);
    void OnKingdomIdAck(const NFMsg::KingdomIdAck& ack);
    void OnKingdomBuildAck(const NFMsg::KingdomBuildAck& ack);
    void OnKingdomReNameAck(const NFMsg::KingdomReNameAck& ack);
    void OnKingdomReNoticeAck(const NFMsg::KingdomReNoticeAck& ack);
    void OnKingdomTaxesAck(const NFMsg::KingdomTaxesAck& ack);

    const std::vector<IGameData*> parts_;
    NFMsg::KingdomAck mKingdomAck;
    std::optional<std::string> left_;  // a kingdom that he has left: to be told in the city
    bool isKnown_ = false;             // the server has said whether he has a kingdom
    AttributeEvent mAttributeEvent;
    std::map<KingdomQueryTime, Asked> mDicQueryTime;
    MsgListener messages_;
};

}  // namespace game
