// A fighter from its creation to its end, and the values that its bars show.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "engine/scene/tween.h"
#include "model/rows.h"
#include "schema/battle.wire.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

std::unique_ptr<BattleActor> BattleActor::Create(std::int64_t soldierID, int configID, int clothID, int soldierType,
                                                 bool bChangeModel, int modelID) {
    auto actor = std::make_unique<BattleActor>();
    actor->ID = soldierID;
    bool made = false;
    if (const auto* hero = soldierType == int(Korvane::SoldierType::partner) ? row<PartnerData>(configID) : nullptr) {
        const auto* clothes = clothID ? row<PartnerClothesData>(clothID) : nullptr;
        actor->mPartner = hero;
        actor->mModelId = clothes ? clothes->modelID : hero->modelID;
        actor->mChangeModelId = hero->changeModelID;
        made = actor->InitActor(bChangeModel ? hero->changeModelID : modelID, 0, 1);
    } else if (const auto* mob = row<MobData>(configID)) {
        actor->MobId = mob->id;
        actor->mModelId = mob->modelID;
        actor->mChangeModelId = mob->changeModelID;
        actor->IsBoss = mob->boss == 1;
        actor->IsElite = mob->boss == 2;
        made = actor->InitActor(bChangeModel ? mob->changeModelID : 0, mob->nameId, mob->scale);
    }
    if (made) return actor;
    engine::error(" create model is null: fighter ", soldierID, " of row ", configID);
    return nullptr;
}

// Without a row of that id it has its own look.
bool BattleActor::InitActor(int modelId, int nameId, float scale) {
    mModel = modelId ? row<ModelData>(modelId) : nullptr;
    if (!mModel) mModel = row<ModelData>(mModelId);
    if (!mModel) return false;
    bActive = true;
    BattleName = LanguageManager::GetLanguage(nameId >= 1 ? nameId : mModel->nameLid);
    mConfigScale = BaseScale = scale != 0 ? scale : 1;
    CreateActorModel();
    return true;
}

BattleActor::~BattleActor() {
    if (mActor) mActor->owner = nullptr;
}

void BattleActor::Clear() {
    DestoryActorUI();
    OnHover(false);
    UndeadFlg = logicDead = bActive = IsModelView = false;
    RecycleActorModel();
}

// ---- values

void BattleActor::InitData(int pos, int hp, int maxHp, int hpCap, int sp, int xueqi) {
    RawPos = pos;
    Hp = hp;
    MaxHp = std::max(maxHp, 0);
    HpCap = std::clamp(hpCap, 0, MaxHp);
    SP = sp;
    XueQiHp = xueqi;
    logicDead = false;
    Dir = BattleFormationHelper::IsLeft(pos) ? 0 : 4;
}

void BattleActor::setHp(std::int64_t value) {
    Hp = int(std::clamp<std::int64_t>(value, 0, std::max(MaxHp - HpCap, 0)));
    RefreshUI();
}

void BattleActor::ChangeHitSate(int damage) {
    UndeadFlg = false;
    setHp(std::int64_t(Hp) - damage);
}

void BattleActor::UnDeadHit(int damage) {
    UndeadFlg = true;
    setHp(std::int64_t(Hp) - damage);
}

void BattleActor::ChangeHP(int value) { setHp(value); }

void BattleActor::DoHPChange(int value) {
    Hp = value;
    mTallybook.Reset();
}

void BattleActor::SetHpCap(int delta) {
    HpCap = int(std::clamp<std::int64_t>(std::int64_t(HpCap) + delta, 0, MaxHp));
    RefreshUI();
}

void BattleActor::ResetTallybook() {
    mTallybook.SetHpCap(HpCap);
    mTallybook.Reset();
    takenEarly_.clear();
}

void BattleActor::ClearTallybook() {
    const bool changed = std::exchange(Hp, mTallybook.hp()) != mTallybook.hp();
    if (!std::exchange(mTallybook.Sync, false) && changed) RefreshUI();
    if (!bActive || Hp > 0 || IsSpirit()) return;
    SetDying();  // its hurts were played in another order than they were dealt
    DestoryActorUI();
    DeadEnd();
}

bool BattleActor::IsTallybookDead() const { return mTallybook.hp() < 1; }
void BattleActor::NoticeTallyBookSync() { mTallybook.Sync = true; }

// ---- death and return

void BattleActor::SetDying() {
    IsDying = logicDead = true;
    UndeadFlg = false;
    if (mActor) mActor->ClearAllEffect();
}

void BattleActor::SetFakeDying() { IsDying = isFakeDying = true; }

void BattleActor::DeadEnd() {
    BattleFieldController::Inst().TryLootBegin(*this);
    TakeOff();
}

void BattleActor::TakeOff() {
    BattleFieldController::Inst().RemoveActorOnPos(*this);
    bActive = IsDying = isFakeDying = false;
    mBuffTab.clear();
    OnHover(false);
    if (mActor) mActor->StopAni();  // who vanishes in mid-swing: whoever waits for its clip is told
    SetModelView(false);
    clearBuffLooks();
}

void BattleActor::Rebirth() {
    BattleFieldController& field = BattleFieldController::Inst();
    IsDying = isFakeDying = false;
    bActive = true;
    SetModelView(true);
    Idle(true);
    field.RemoveActorOnPos(*this);
    field.ReAddActorOnPos(*this);
    if (!actorUI_) field.CreateActorUI(*this);
}

void BattleActor::Disappear(std::function<void()> done) {
    if (!mActor) {
        engine::info("Disappear not find actor!");
        if (done) done();
        return;
    }
    engine::tween::scale(*Model(), Vec3(0.01f), 0.5f).done([model = Model(), scale = ScaleVector(), done] {
        model->setLocalScale(scale);
        if (done) done();
    });
}

// ---- from a snapshot

bool BattleActor::Lives(const NFMsg::MsgKorSoldier& soldier) {
    const auto isSpiritBody = [](const NFMsg::MsgKorBuff& buff) { return BattleBuffInst(buff).IsSpiritBody(); };
    return soldier.hp > 0 || std::ranges::any_of(soldier.buffList, isSpiritBody);
}

void BattleActor::ResetState(int mapPos, const NFMsg::MsgKorSoldier& soldier) {
    Hp = soldier.hp;
    MaxHp = std::max(soldier.maxhp, 0);
    HpCap = std::clamp(soldier.hpcap, 0, MaxHp);
    SP = soldier.sp;
    masterID = soldier.master;
    IsDying = isFakeDying = ReadyToChangeModel = false;
    logicDead = !Lives(soldier);
    ResetTallybook();
    ResetNextTarget();
    if (mActor) mActor->StopMotions();
    UndeadFlg = !logicDead;
    if (!logicDead) {
        resetLiving(mapPos, soldier);
    } else {
        DestoryActorUI();
        if (bActive) DeadEnd();
    }
    RefreshUI();
}

void BattleActor::resetLiving(int mapPos, const NFMsg::MsgKorSoldier& soldier) {
    BattleFieldController& field = BattleFieldController::Inst();
    bActive = true;
    field.RemoveActorOnPos(*this);
    RawPos = mapPos;
    field.ReAddActorOnPos(*this);

    const auto* wanted = row<ModelData>(soldier.cModle ? mChangeModelId : soldier.modelID ? soldier.modelID : mModelId);
    if (wanted && (wanted != mModel || !mActor)) exchangeModel(*wanted);
    const engine::Object* point = field.GetFieldPos(mapPos);
    if (mapPos != -1 && !point) engine::error("not find pos index;", mapPos);
    ShowActor(mapPos != -1);
    mBuffTab.clear();
    clearBuffLooks();
    BattleBegin(point);
    InitDir(BattleFormationHelper::HomeCourtDir(soldier.dir));
    UpdataBuff(soldier.buffList);
    SetUIView(mapPos != -1);
}

}  // namespace game
