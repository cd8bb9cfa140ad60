#include "social/mentor/teach_manager.h"

#include <algorithm>

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "doors/team_dungeon.h"
#include "model/formation/formation_info.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "social/friends/friend_manager.h"
#include "social/mentor/graduate_end_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<TeachManager> teachEntry{"TeachManager"};
// Plain battles of the server.
const BattleKindEntry mentorKind{BattleType::mentor, [](BattleKind&) {}};
const BattleKindEntry graduateKind{BattleType::graduate, [](BattleKind&) {}};

bool collects(FriendVP type) { return type == FriendVP::reciveSingle || type == FriendVP::reciveMulti; }

}  // namespace

TeachManager::~TeachManager() {
    if (Instance == this) Instance = nullptr;
}

void TeachManager::Init() {
    Instance = this;
    messages_.Register(this, &TeachManager::OnLoadTeacherAck, &TeachManager::OnQueryTeacherAck,
                       &TeachManager::OnTeacherUpdateAck, &TeachManager::OnLoadMentorVpAck,
                       &TeachManager::OnLoadMentorReciveVpAck, &TeachManager::OnLoadTeacherPartnerAck,
                       &TeachManager::OnGraduateCombatEndAck);
}

void TeachManager::Clear() {
    messages_.UnRegisterAll();
    mListTeacher.clear();
    mDicFriendPartners.clear();
    FriendAddList.clear();
}

// ---- relations

bool TeachManager::IsTeacher() { return TeamManager::Instance->Level() >= GameParamData::Instance.teacherLevel; }
void TeachManager::LoadMentor() { Send(NFMsg::LoadTeacherReq{}); }
void TeachManager::RemoveMentor(std::int64_t id) { Send(NFMsg::RemoveTeacherReq{id}); }

FriendPtr TeachManager::FindTeacher(std::int64_t id) const {
    const auto found = std::ranges::find(mListTeacher, id, &FriendInfo::ID);
    return found == mListTeacher.end() ? nullptr : *found;
}

void TeachManager::OnLoadTeacherAck(const NFMsg::LoadTeacherAck& ack) {
    mListTeacher.clear();
    for (const NFMsg::MsgMentor& one : ack.teachers)
        mListTeacher.push_back(
            std::make_shared<FriendInfo>(one, one.isGraduate ? FriendType::Student : FriendType::Teacher));
    VpCount = ack.vpCount;
    checkGiftDot();
    actionLoadMentor();
}

void TeachManager::OnTeacherUpdateAck(const NFMsg::TeacherUpdateAck& ack) {
    if (!ack.teacher) return;
    const FriendPtr known = FindTeacher(ack.teacher->id);
    if (!ack.add && !known) return;
    if (!ack.add) {
        std::erase(mListTeacher, known);
        checkGiftDot();
    } else if (known) {
        known->msgMentor = *ack.teacher;
    } else {
        mListTeacher.push_back(std::make_shared<FriendInfo>(*ack.teacher, FriendType::Teacher));
    }
    actionLoadMentor();
}

void TeachManager::SetMentorMsg(const NFMsg::FriendWatchAck& figures) {
    const FriendPtr relation = FindTeacher(figures.id);
    if (!relation) return;
    relation->figures = figures;
    actionQueryMentor(relation);
}

// ---- new ones

void TeachManager::TuiJianMentor(Batch batch) { Send(NFMsg::TuiJianTeacherReq{int(batch)}); }
void TeachManager::QueryMentor(const std::string& name) { Send(NFMsg::QueryTeacherReq{name}); }

bool TeachManager::RefusesAsFull() const {
    constexpr int enoughMentors = 3224, enoughApprentices = 3225;
    if (IsFull()) GameNotice::ShowNotcie(IsTeacher() ? enoughApprentices : enoughMentors);
    return IsFull();
}

bool TeachManager::ApplyMentor(const std::vector<std::int64_t>& ids) {
    if (RefusesAsFull()) return false;
    if (!ids.empty()) Send(NFMsg::ApplyTeacherReq{ids});
    FriendAddList.insert(ids.begin(), ids.end());
    return true;
}

void TeachManager::SendMentorAddReq(std::int64_t id, bool agree) {
    if (agree) RefusesAsFull();  // only a warning: the server decides
    Send(NFMsg::MentorAddReq{id, int(agree ? ApplyAnswer::accept : ApplyAnswer::refuse)});
}

// ---- stamina

void TeachManager::SendFriendVp(std::int64_t id, FriendVP type) {
    constexpr int allCollected = 71;
    if (collects(type) && VpCount >= MaxVpCount) return GameNotice::ShowNotcie(allCollected);
    Send(NFMsg::MentorSendVpReq{id, int(type)});
}

bool TeachManager::CanSendMulti() const {
    return std::ranges::any_of(mListTeacher, [](const FriendPtr& one) { return !one->msgMentor->isSend; });
}

bool TeachManager::CanReciveMulti() const {
    return std::ranges::any_of(mListTeacher, [](const FriendPtr& one) { return one->msgMentor->isRece; });
}

void TeachManager::checkGiftDot() const {
    TeamManager::Instance->OperaNewMsg(CityEventType::TeacherVp, VpCount < MaxVpCount && CanReciveMulti());
}

void TeachManager::OnLoadMentorVpAck(const NFMsg::LoadMentorVpAck& ack) {
    VpCount = ack.vpCount;
    for (const std::int64_t id : ack.id) {
        const FriendPtr relation = FindTeacher(id);
        if (!relation) continue;
        if (collects(FriendVP(ack.type))) {
            relation->msgMentor->isRece = false;
        } else {
            relation->msgMentor->isSend = true;
            ++relation->msgMentor->teach_point;
        }
    }
    checkGiftDot();
    actionLoadVP();
}

void TeachManager::OnLoadMentorReciveVpAck(const NFMsg::LoadMentorReciveVpAck& ack) {
    if (const FriendPtr relation = FindTeacher(ack.id)) {
        relation->msgMentor->isRece = true;
        ++relation->msgMentor->teach_point;
        checkGiftDot();
    }
    actionLoadVP();
}

// ---- lent heroes and the graduation

void TeachManager::QueryFriendPartnerList(int braveId) { Send(NFMsg::QueryTeacherPartnerReq{std::max(0, braveId)}); }

std::vector<PartnerPtr> TeachManager::GetPartnerList() const {
    std::vector<PartnerPtr> all;
    for (const auto& [id, hero] : mDicFriendPartners)
        if (hero) all.push_back(hero);
    return all;
}

void TeachManager::OnLoadTeacherPartnerAck(const NFMsg::LoadTeacherPartnerAck& ack) {
    mDicFriendPartners.clear();
    for (const NFMsg::MsgFriendPartner& hero : ack.partners)
        mDicFriendPartners[hero.id] = PartnerInfo::NewPartnerInfo(hero);
    actionLoadTeacherPartnerList();
}

bool TeachManager::MayGraduate(const FriendInfo& relation) {
    constexpr int graduationLevel = 50;
    return !relation.msgMentor->isGraduate && relation.msgMentor->teach_point >= GameParamData::Instance.teachPoint &&
           TeamManager::Instance->Level() >= graduationLevel;
}

void TeachManager::Graduate(std::int64_t id, const FormationInfo& formation) {
    NFMsg::GraduateReq request{.teacher_id = id, .pos = formation.mListPos};
    const auto borrowed = std::ranges::find_if(
        request.pos, [](const auto& place) { return !TeamManager::Instance->GetPartner(place.partnerid); });
    if (borrowed != request.pos.end()) request.friend_partner_id = borrowed->partnerid;
    Send(request);
}

void TeachManager::OnGraduateCombatEndAck(const NFMsg::GraduateCombatEndAck& ack) {
    if (!CombatManager::Instance) return;
    CombatManager::Instance->SetResultCallback([ack] {
        CombatManager::Instance->battleType = BattleType::graduate;
        UIManager::Instance()->OpenWindowByParam<GraduateEndWindow>(ack);
    });
}

// ---- doors

std::vector<PartnerPtr> Door::TeacherPartners() {
    return TeachManager::Instance ? TeachManager::Instance->GetPartnerList() : std::vector<PartnerPtr>();
}

void Door::QueryTeacherPartnerList(int braveId) { TeachManager::Instance->QueryFriendPartnerList(braveId); }

engine::Subscription Door::OnTeacherPartnersLoaded(std::function<void()> then) {
    if (!TeachManager::Instance) return {};
    return TeachManager::Instance->actionLoadTeacherPartnerList.add(std::move(then));
}

}  // namespace game
