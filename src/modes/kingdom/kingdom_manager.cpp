/*
 * Holds the record of the player's kingdom and owns the parts that handle its society, techs,
 * tasks, markets, map, shop, spoils and war. Requests go out through small methods, and the
 * answers come back to handlers that write the record and the attributes first and then call the
 * actions others listen to. Query times limit how often the record is asked for again. OnUpdate
 * clears up after the player has left a kingdom. The functions of Door at the end give other code
 * access, and several of them also work before the manager exists.
 */
#include "modes/kingdom/kingdom_manager.h"

#include <algorithm>

#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "engine/text/literal.h"
#include "kit/entrances.h"
#include "model/rows.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/shop/expedition_shop.h"
#include "modes/kingdom/members_window.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "modes/kingdom/society/kingdom_tasks.h"
#include "modes/kingdom/society/kingdom_techs.h"
#include "modes/kingdom/war/kingdom_spoils.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/holds.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<KingdomManager> kingdomManagerEntry{"KingdomManager"};

// Members are set up in the order in which the class declares them, so parts_ has to be declared
// after the eight pointers it copies. Society and tasks receive a reference to a manager that
// isn't complete yet, so their constructors mustn't use its later members.
KingdomManager::KingdomManager()
    : society(std::make_unique<KingdomSociety>(*this)),
      techs(std::make_unique<KingdomTechs>()),
      tasks(std::make_unique<KingdomTasks>(*this)),
      markets(std::make_unique<KingdomMarkets>()),
      map(std::make_unique<KingdomMap>()),
      shop(std::make_unique<ExpeditionShop>()),
      spoils(std::make_unique<KingdomSpoils>()),
      war(std::make_unique<KingdomWar>()),
      parts_{society.get(), techs.get(), tasks.get(), markets.get(), map.get(), shop.get(), spoils.get(), war.get()} {
    // Passes changes of the kingdom's attributes on, so listeners needn't know mAttributeEvent.
    mAttributeEvent.actionAttributeChange.listen(
        [this](AttributeName name, int old, int now) { actionAttributeChange(name, old, now); });
}

KingdomManager::~KingdomManager() {
    // Another manager may have become Instance through its own Init; that one must stay.
    if (Instance == this) Instance = nullptr;
}

void KingdomManager::Init() {
    // Set first, so that Instance is valid while the parts are initialised.
    Instance = this;
    messages_.Register(this, &KingdomManager::OnKingdomAck, &KingdomManager::OnKingdomAttrAck,
                       &KingdomManager::OnLoadKingdomPostAck, &KingdomManager::OnKingdomIdAck,
                       &KingdomManager::OnKingdomBuildAck, &KingdomManager::OnKingdomReNameAck,
                       &KingdomManager::OnKingdomReNoticeAck, &KingdomManager::OnKingdomTaxesAck);
    for (IGameData* part : parts_) part->Init();
}

void KingdomManager::Clear() {
    for (IGameData* part : parts_) part->Clear();
    // Forgetting the times lets the next query go out without waiting for an old one to expire.
    mDicQueryTime.clear();
    messages_.UnRegisterAll();
}

// Clears up after a lost membership, one step per call: leave the kingdom's stages, tell the
// player, then close the window of members. Each step returns or falls through to the next, so a
// call that changes the stage does nothing else.
void KingdomManager::OnUpdate() {
    using enum StageType;
    constexpr int hasLeft = 3131;
    constexpr StageType stages[] = {KingdomStage, KingdomShikongStage, StrongholdStage};
    // Until an answer has set isKnown_, having no kingdom may only mean that nothing has arrived
    // yet, and no one must be sent back to town for that.
    if (!isKnown_ || HasKingdom() || GameUtils::IsBlockingClick()) return;
    if (std::ranges::count(stages, GetCurStageType())) return TeamManager::Instance->ChangeStage(TownStage);
    // The name is kept until notices may be shown, and then dropped so that the message appears
    // once.
    if (left_ && !GameNotice::StopNotice()) {
        GameNotice::ShowNotcie(hasLeft, engine::literal(*left_));
        left_.reset();
    }
    // Closes one window and returns at once, because closing may change the list that is being
    // walked. Another one is found by the next update.
    for (MyWindow* window : UIManager::Instance()->OpenWindows())  // what lay below may be the next
        if (dynamic_cast<MembersWindow*>(window)) return UIManager::Instance()->CloseWindow(window, true);
}

// ---- level and post

const KingdomData* KingdomManager::Data() const { return row<KingdomData>(Level()); }
// Without a row for the level this gives a default one, so callers needn't test for null.
KingdomData KingdomManager::Limits() const { return Data() ? *Data() : KingdomData(); }
// The highest level is the one that has no row after it.
bool KingdomManager::IsMaxLevel() const { return !row<KingdomData>(Level() + 1); }

bool KingdomManager::IsShortOfUpkeep() const {
    constexpr int daysInReserve = 10;
    // With an upkeep of 500 the kingdom is short below 5000; exactly 5000 is still enough.
    return Money() < daysInReserve * Limits().moneyMaintain;
}

KingdomPost KingdomManager::Post() const { return KingdomPost(TeamManager::Instance->KingdomPost()); }
const KingdomPositionData* KingdomManager::PostData() const { return row<KingdomPositionData>(int(Post())); }

bool KingdomManager::HasRight(Right right) const {
    const KingdomPositionData* post = PostData();
    // A right is a pointer to a field of the post's row, such as &KingdomPositionData::invite, and
    // is granted if that field isn't 0. A post without a row has no rights.
    return post && post->*right != 0;
}

bool KingdomManager::CheckRight(Right right) const {
    constexpr int notYourPost = 3128;
    if (!HasRight(right)) GameNotice::ShowNotcie(notYourPost);
    return HasRight(right);
}

// ---- requests

bool KingdomManager::MayQuery(KingdomQueryTime kind) {
    // Saying yes also stamps the time, so a second call within wait_time gets false. Call it only
    // when the request really follows.
    if (mDicQueryTime[kind].IsFresh(wait_time)) return false;
    StampQuery(kind);
    return true;
}

void KingdomManager::StampQuery(KingdomQueryTime kind) { mDicQueryTime[kind].Now(); }

void KingdomManager::SendKingdom(bool mayReuse) {
    // If the record is still fresh, listeners are called at once with what is stored. Whoever
    // waits for actionKingdom is thus served with or without a request.
    if (mayReuse && !MayQuery(KingdomQueryTime::Kingdom)) return actionKingdom();
    StampQuery(KingdomQueryTime::Kingdom);
    Send(NFMsg::KingdomReq{});
}

void KingdomManager::KingdomReName(const std::string& name) { Send(NFMsg::KingdomReNameReq{.str = name}); }
void KingdomManager::KingdomReNotice(const std::string& notice) { Send(NFMsg::KingdomReNoticeReq{.str = notice}); }
void KingdomManager::KingdomTaxes(int type) { Send(NFMsg::KingdomPayTaxesReq{.type = type}); }
void KingdomManager::LevelUp() { Send(NFMsg::KingdomLevelUpReq{}); }
void KingdomManager::KingdomExit() { Send(NFMsg::KingdomExitReq{}); }

void KingdomManager::Recall() {
    Send(NFMsg::KingdomRecallReq{});
    SendKingdom(false);  // the record tells whether it has begun
}

// ---- answers

void KingdomManager::OnKingdomAck(const NFMsg::KingdomAck& ack) {
    SetAttribute(AttributeName::kingdom_money, ack.money);
    SetAttribute(AttributeName::kingdom_glory, ack.glory);
    SetAttribute(AttributeName::level, ack.level);
    mKingdomAck = ack;
    isKnown_ = true;
    // Has to follow the assignment of the whole answer, which would overwrite it.
    mKingdomAck.maintain = ack.gold_day > 0;
    recall = ack.have_recall;
    actionRecordReceived(ack);
    // Stamped again on arrival, so the record counts as fresh from the answer on and not from the
    // request.
    StampQuery(KingdomQueryTime::Kingdom);
    actionKingdom();
}

void KingdomManager::OnKingdomAttrAck(const NFMsg::KingdomAttrAck& ack) {
    // Drops a change that belongs to another kingdom, such as one that arrives after the player
    // has moved on.
    if (ack.kingdom_id == mKingdomAck.id) SetAttribute(AttributeName(ack.attr), ack.value);
}

void KingdomManager::OnLoadKingdomPostAck(const NFMsg::LoadKingdomPostAck& ack) {
    // Brings only a part of the record: the name and the notice stay as they were. No query time
    // is stamped, so this answer doesn't hold back a request for the full record.
    mKingdomAck.id = ack.kingdom_id;
    isKnown_ = true;
    SetAttribute(AttributeName::level, ack.kingdom_level);
    SetAttribute(AttributeName::kingdom_money, ack.kingdom_money);
    TeamManager& team = *TeamManager::Instance;
    team.SetKingdomPost(ack.kingdom_post);
    team.SetKingdomGold(ack.kingdom_gold);
    team.SetKingdomPrestige(ack.kingdom_prestige);
    team.SetKingdomTaxesGoldCount(ack.taxes_gold_count);
    team.SetKingdomTaxesMoneyCount(ack.taxes_money_count);
    actionKingdom();
}

void KingdomManager::OnKingdomIdAck(const NFMsg::KingdomIdAck& ack) {
    constexpr int joined = 3130;
    // The id has to be stored before HasKingdom is asked below, as the answer serves both joining
    // and leaving.
    mKingdomAck.id = ack.id;
    isKnown_ = true;
    mKingdomAck.name = ack.name;  // its record comes later
    actionMembershipReceived(ack);
    if (HasKingdom()) {
        GameNotice::ShowNotcie(joined, engine::literal(ack.name));
    } else {
        // Only noted here; OnUpdate shows the message once clicks aren't blocked and notices are
        // allowed.
        left_ = ack.name;
        using enum CityEventType;
        // Switches off the news marks of the kingdom's features, which the player has just lost.
        for (const CityEventType dot : {Kingdom, KingdomTask, KingdomSpoil, KingdomMap, StrongholdWarShop})
            TeamManager::Instance->OperaNewMsg(dot, false);
    }
    actionLoadKingdomID();
}

void KingdomManager::OnKingdomBuildAck(const NFMsg::KingdomBuildAck&) {
    constexpr int founded = 3142;
    // The name is taken from the record, so it must have been stored by an earlier answer.
    GameNotice::ShowNotcie(founded, engine::literal(mKingdomAck.name));
}

void KingdomManager::OnKingdomReNameAck(const NFMsg::KingdomReNameAck& ack) {
    mKingdomAck.name = ack.name;
    actionChangeNameOrNotice();
}

void KingdomManager::OnKingdomReNoticeAck(const NFMsg::KingdomReNoticeAck& ack) {
    mKingdomAck.des = ack.notice;
    actionChangeNameOrNotice();
}

void KingdomManager::OnKingdomTaxesAck(const NFMsg::KingdomTaxesAck& ack) {
    // Just the two sums are replaced; the rest of the record stays, and listeners are called as
    // for a full one.
    mKingdomAck.total_taxes = ack.taxes;
    mKingdomAck.week_taxes = ack.week_taxes;
    actionKingdom();
}

// ---- doors

std::int64_t Door::KingdomID() { return KingdomManager::Instance ? KingdomManager::Instance->Kingdom().id : 0; }
// An id above 0 implies that Instance exists, so it needs no test of its own.
std::string Door::KingdomName() { return KingdomID() > 0 ? KingdomManager::Instance->Kingdom().name : ""; }
int Door::KingdomLevel() { return KingdomManager::Instance ? KingdomManager::Instance->Level() : 0; }
int Door::KingdomMoney() { return KingdomManager::Instance ? KingdomManager::Instance->Money() : 0; }

int Door::KingdomTechLevel(int technology) {
    return KingdomManager::Instance ? KingdomManager::Instance->techs->LevelOf(technology) : 0;
}

bool Door::MayInviteToKingdom() {
    // Uses HasRight and not CheckRight, so asking shows no notice.
    return KingdomManager::Instance && KingdomManager::Instance->HasRight(&KingdomPositionData::invite);
}

void Door::KingdomInvite(std::int64_t player) { Society().KingdomInvite(player); }

void Door::VisitKingdom() {
    // Asks about membership again when the answer is there, since it may have changed during the
    // wait.
    const auto enter = [] { KingdomManager::Instance->HasKingdom() ? OpenKingdom() : OpenKingdomJoin(); };
    if (KingdomManager::Instance->HasKingdom()) {
        // The wait is set up before the request is sent, so the answer can't come before anyone
        // listens.
        AwaitAnswer(KingdomManager::Instance->actionKingdom, enter);
        KingdomManager::Instance->SendKingdom(false);
    } else {
        AwaitAnswer(Society().actionLoadKingdomJoin, enter);
        Society().LoadKingdom("");
    }
}
// An id below 1 also covers a missing manager, so both entrances then lead to the window for
// joining.
static const Entrance kingdomEntrances[] = {
    {LinkType::Kingdom, [] { Door::KingdomID() < 1 ? Door::OpenKingdomJoin() : Door::OpenKingdom(); },
     FunType::kingdom},
    {LinkType::KingdomMap, [] { Door::KingdomID() < 1 ? Door::OpenKingdomJoin() : Door::OpenKingdomMap(); },
     FunType::kingdom}};

engine::Subscription Door::OnKingdomInviteSent(std::function<void()> then) {
    // Without a manager there is nothing to listen to: the subscription is empty and the callback
    // is never called.
    if (!KingdomManager::Instance) return {};
    return Society().actionLoadKingdomInvite.add(std::move(then));
}

}  // namespace game
