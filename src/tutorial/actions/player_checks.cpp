// Checks of what the player has, and of how far he has come.
#include "campaign/levels/adventure_helper.h"
#include "campaign/roam/roam_manager.h"
#include "doors/eternal.h"
#include "doors/mercenary.h"
#include "model/hero/model_info.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "player/fun_manager.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "tutorial/actions/action_bases.h"

namespace game {

namespace {

// Compares the player's level, items, progress and heroes with the values a tutorial step asks
// for, and sends the result to its state machine as an event. Most checks read a manager and pass
// the comparison to sendEither, for two outcomes, or to sendOrder, which takes the events for
// less, equal and greater in that order. The base classes call check; CheckTutorialRoamEvent
// subscribes to changes instead. Heroes are looked up by kind through ownHero, whose result may be
// null and is tested before use.
PartnerPtr ownHero(int config) { return TeamManager::Instance->GetPartnerByConfigID(config); }

// ---- the player

struct CheckTutorialLevel : PollingCheck {
    MACHINE_ACTION(CheckTutorialLevel)
    CheckTutorialLevel() : PollingCheck(Wait::Repeats, 1) {}
    VALUE(int, Level, 0)
    VALUE(bool, NeedEquip, false)  // exactly that level has an event of its own
    EVENT(Exist)
    EVENT(NoExist)
    EVENT(Equip)
    void check() override {
        // With Level 10, level 9 sends NoExist and 11 sends Exist. Level 10 itself sends Equip if
        // NeedEquip is set, and Exist otherwise.
        sendOrder(TeamManager::Instance->Level() <=> Level(), NoExist, NeedEquip ? Equip : Exist, Exist);
    }
};

struct CheckTutorialFunLevel : PollingCheck {
    MACHINE_ACTION(CheckTutorialFunLevel)
    CheckTutorialFunLevel() : PollingCheck(Wait::Repeats, 1) {}
    VALUE(FunType, Type, FunType::none)
    VALUE(bool, NeedEqual, false)
    EVENT(Exist)
    EVENT(NoExist)
    EVENT(Equal)

    void check() override {
        // The same comparison as in CheckTutorialLevel, but the threshold is the level at which
        // FunManager opens this Type, so it follows the data and not the template.
        sendOrder(TeamManager::Instance->Level() <=> FunManager::GetOpenLevel(Type()), NoExist,
                  NeedEqual ? Equal : Exist, Exist);
    }
};

struct CheckTutorialAttribute : TutorialCheck {
    MACHINE_ACTION(CheckTutorialAttribute)
    enum class ManagerType { Team, Mercenary, Eternal };
    VALUE(ManagerType, Manager, ManagerType::Team)
    VALUE(AttributeName, Attr, {})
    VALUE(int, Value, 0)
    EVENT(Greater)
    EVENT(Equal)
    EVENT(LessThan)

    void check() override { sendOrder(attribute() <=> Value(), LessThan, Equal, Greater); }
    // Brings three separate sources down to one int, so that check needs a single comparison
    // whichever manager is chosen.
    int attribute() const {
        switch (Manager()) {
            case ManagerType::Team: return TeamManager::Instance->GetTeamAttribute(Attr);
            case ManagerType::Mercenary: return Door::MercenaryAttribute(Attr);
            case ManagerType::Eternal: return Door::EternalAttribute(Attr);
        }
        // The switch covers every named value, so this is reached only if the setting holds a
        // number outside the enum.
        return 0;
    }
};

struct CheckTutorialItem : TutorialCheck {
    MACHINE_ACTION(CheckTutorialItem)
    VALUE(int, ItemId, 0)
    VALUE(int, Count, 0)
    EVENT(Exist)
    EVENT(NotExist)
    void check() override {
        // Count is a minimum: owning 3 with Count 3 sends Exist, and with Count 0 owning none is
        // enough.
        sendEither(TeamManager::Instance->GetItemCountByConfigID(ItemId) >= Count, Exist, NotExist);
    }
};

// ---- the campaign

struct CheckDialogEnd : PollingCheck {
    // Relies on story ids rising as the story goes on: progress 120 counts dialogue 100 as ended,
    // though it isn't the latest one.
    MACHINE_ACTION(CheckDialogEnd)
    VALUE(int, DialogId, 0)
    EVENT(Exist)
    EVENT(NoExist)
    void check() override { sendEither(TeamManager::Instance->AdventureStory() >= DialogId, Exist, NoExist); }
};

struct CheckAdventureProcess : PollingCheck {
    MACHINE_ACTION(CheckAdventureProcess)
    CheckAdventureProcess() : PollingCheck(Wait::Once) {}
    VALUE(int, ChapterId, 0)
    VALUE(int, AdventureId, 0)  // its number within the chapter
    EVENT(Equal)
    EVENT(LessThan)
    EVENT(GreaterThan)

    void check() override {
        // Only progress in the normal mode is looked at; other modes have no effect on the answer.
        constexpr int mode = int(AdventureMode::normal);
        const TeamManager& team = *TeamManager::Instance;
        // The chapter is tested first because adventures are numbered within it: number 8 in
        // chapter 1 is still behind number 2 in chapter 2.
        if (team.GetChapterProcess(mode) < ChapterId) return send(LessThan);
        sendOrder(team.GetAdventureProcess(mode) <=> AdventureId(), LessThan, Equal, GreaterThan);
    }
};

struct CheckTutorialAdventureWindow : PollingCheck {
    MACHINE_ACTION(CheckTutorialAdventureWindow)
    VALUE(int, ConfigId, 0)
    VALUE(int, ChapterId, 0)
    EVENT(Exist)
    EVENT(NoChapterExist)
    EVENT(NoConfigExist)

    void check() override {
        const AdventureHelper& chosen = AdventureHelper::Instance();
        // No chosen chapter counts as the wrong one. As this is settled first, NoConfigExist means
        // that the chapter is right but the adventure is another or not chosen yet.
        if (!chosen.mChapterInfo || chosen.mChapterInfo->ConfigID() != ChapterId) return send(NoChapterExist);
        sendEither(chosen.mAdventure && chosen.mAdventure->ConfigID() == ConfigId, Exist, NoConfigExist);
    }
};

struct CheckTutorialRoamEvent : engine::MachineAction {
    MACHINE_ACTION(CheckTutorialRoamEvent)
    VALUE(int, ConfigID, 0)
    VALUE(bool, IsFinish, false)
    EVENT(Exist)

    void onEnter() override {
        // Used for both the present state and later changes, so the two can't follow different
        // rules.
        const auto compare = [this](int point, bool finished) {
            if (point == ConfigID && finished == IsFinish) send(Exist);
        };
        // Subscribes before reading the present state, so a point already in the wanted state is
        // noticed as well as one that reaches it later. An unknown point sends nothing until its
        // change is announced.
        answers_ = RoamManager::Instance->actionMapInfoFinish.add(compare);
        if (const RoamMapInfo* point = RoamManager::Instance->GetRoamMap(ConfigID)) compare(ConfigID, point->IsFinish);
    }
    // The callback holds this action, so it must not outlive the state.
    void onExit() override { answers_.end(); }

    engine::Subscription answers_;
};

// ---- heroes, each named by its kind

struct CheckTutorialPartner : TutorialCheck {
    MACHINE_ACTION(CheckTutorialPartner)
    VALUE(int, PartnerId, 0)
    VALUE(int, PartnerLevel, 0)
    EVENT(Exist)
    EVENT(NotExist)

    void check() override {
        const PartnerPtr hero = ownHero(PartnerId);
        // PartnerLevel 0 asks only whether the player has the hero.
        sendEither(hero && hero->Level() >= PartnerLevel, Exist, NotExist);
    }
};

struct CheckTutorialPartnerAbility : TutorialCheck {
    MACHINE_ACTION(CheckTutorialPartnerAbility)
    VALUE(int, PartnerId, 0)
    VALUE(int, AbilityId, 0)
    VALUE(int, AbilityLevel, 0)
    EVENT(Exist)
    EVENT(NotExist)

    void check() override {
        const PartnerPtr hero = ownHero(PartnerId);
        // A missing hero becomes a missing ability, so both end in NotExist by the same test
        // below.
        const AbilityPtr ability = hero ? hero->GetAbilityInfo(AbilityId()) : nullptr;
        sendEither(ability && ability->Level() >= AbilityLevel, Exist, NotExist);
    }
};

struct CheckTutorialPartnerEquip : TutorialCheck {
    MACHINE_ACTION(CheckTutorialPartnerEquip)
    VALUE(int, PartnerId, 0)
    VALUE(int, EquipPos, 0)
    VALUE(bool, HasEquip, false)  // having nothing to put on counts as done
    EVENT(Exist)
    EVENT(NotExist)

    void check() override {
        const PartnerPtr hero = ownHero(PartnerId);
        // Anything worn in the slot is Exist. If it is empty and HasEquip is set, the bag decides:
        // NotExist while the hero's piece lies there waiting to be put on, Exist when there is
        // none.
        sendEither(hero && (hero->GetEquip(EquipPos) || (HasEquip && !hasInBag(*hero))), Exist, NotExist);
    }
    bool hasInBag(const PartnerInfo& hero) const {
        // Positions count from 1 and the list from 0. EquipPos 0 gives -1, which turns into the
        // largest size_t, so the single test against the size rejects positions that are too low
        // as well as too high.
        const auto slot = std::size_t(EquipPos - 1);
        // Only the piece that InitEquips names for this slot counts, not other equipment in the
        // bag.
        return slot < hero.InitEquips().size() && TeamManager::Instance->GetBagEquipByConfigID(hero.InitEquips()[slot]);
    }
};

struct CheckTutorialLuxiyaEquip : TutorialCheck {
    MACHINE_ACTION(CheckTutorialLuxiyaEquip)
    VALUE(int, PartnerConfig, 0)
    VALUE(int, Level, 0)
    VALUE(int, ItemType, 0)  // the slot
    EVENT(Exist)
    EVENT(NotExist)
    EVENT(PassExist)  // it is better than the first quality already

    void check() override {
        const PartnerPtr hero = ownHero(PartnerConfig);
        // A hero the player lacks sends no event at all, not even NotExist.
        if (!hero) return;
        const EquipPtr worn = hero->GetEquip(ItemType);
        // A level that is too low and an empty slot give the same answer, so the event doesn't
        // tell which of them is lacking.
        if (hero->Level() < Level || !worn) return send(NotExist);
        // Quality 1 sends Exist, while quality 2 sends PassExist.
        sendEither(int(worn->Quality()) == 1, Exist, PassExist);
    }
};

struct CheckTeamCareerPartnerCount : TutorialCheck {
    MACHINE_ACTION(CheckTeamCareerPartnerCount)
    VALUE(int, Career, 0)
    VALUE(int, Va, 0)
    EVENT(Greater)
    EVENT(Equal)
    EVENT(LessThan)

    void check() override {
        const auto heroes = TeamManager::Instance->GetPartnerList([this](const PartnerInfo& hero) {
            // A hero without model data has no career to test and is left out of the count.
            const ModelData* model = TeamInfo::GetModelDataByPartnerInfo(&hero);
            return model && ModelInfo::NewModelInfo(model->id)->IsCareerRaces(Career);
        });
        // std::ssize gives a signed count, since <=> won't compile between an unsigned size and an
        // int. Three matching heroes against Va 2 send Greater.
        sendOrder(std::ssize(heroes) <=> Va(), LessThan, Equal, Greater);
    }
};

}  // namespace

}  // namespace game
