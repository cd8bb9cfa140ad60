// What the formation window works on, and all in which the modes differ. This class is the plain behaviour, on the
// player's saved formations. A mode that needs more derives from it, in its own folder:
//     ArrayWindow::Open({.formationType = FormationType::peak, .battleType = BattleType::peak, .challengeLanId = 95,
//                        .callbackOK = [](const FormationInfo& formation, int index) { ... },
//                        .rules = std::make_shared<PeakArrayRules>()});
// Rules touch no widget: they answer with values, and raise `actionRedraw`. Each opening has rules of its own; the
// window stack keeps them, and so the player's unsaved moves.
#pragma once
#include <array>
#include <optional>

#include "doors/fwd.h"
#include "formation/window/hero_look.h"
#include "model/formation/formation_set.h"
#include "schema/tables/cells.wire.h"

namespace game {

class ArrayRules;
enum class BattleType;

struct ArrayParam {
    FormationType formationType = FormationType::adventure;
    BattleType battleType{};
    int challengeLanId = 0;                                             // caption of the confirm button
    bool canSaveIndex = false;                                          // with a save button
    std::function<void(const FormationInfo&, int index)> callbackOK{};  // it closes the window itself
    std::function<void(const FormationInfo&)> callbackSet{};            // of the save button
    std::vector<int> needCareers{};                                     // a hero needs one of these careers or races
    bool canUseFriendPartner = false;
    int braveId = 0;                      // what friends and teacher are asked with; 0: they aren't asked
    int formationIndex = 0;               // edited first; 0: the one that the player chose for this kind
    std::string title{};                  // in place of that of the battle type
    std::string requirement{};            // the line at the bottom, in place of that of needCareers
    IntPair treeGoal{};                   // of the origin tree: so many heroes (second) of this lineup earn a star
    std::shared_ptr<ArrayRules> rules{};  // none: the plain ones
};

// Whether a hero may be put on the grid, or taken off it.
struct ArrayVerdict {
    enum class Kind { Accept, Refuse, Ask } kind = Kind::Accept;
    int notice = 0;  // that refuses or asks; 0: a refusal without a word
    std::vector<std::string> args{};
    static ArrayVerdict Refuse(int notice = 0, std::vector<std::string> args = {}) {
        return {Kind::Refuse, notice, std::move(args)};
    }
    static ArrayVerdict Ask(int notice, std::vector<std::string> args = {}) {
        return {Kind::Ask, notice, std::move(args)};
    }
};

struct ArrayButtons {
    bool rename = true, save = false, adopt = false;
    int saveText = 95, confirmText = 0;
    std::string teamSprite{};  // the number of the team; empty: none
};

enum class HeroSource { own = 0, friends = 1, teacher = 2 };

class ArrayRules : public std::enable_shared_from_this<ArrayRules> {
public:
    static constexpr int freeFormations = 3;
    virtual ~ArrayRules() = default;

    enum Redraw { heroList = 1, heroCells = 2, formationList = 4, grid = 8, buttons = 16, everything = 31 };
    engine::Action<int> actionRedraw;  // `grid` includes the lineups; `heroCells` includes the items of the chosen hero
    engine::Action<> actionClose;
    PartnerPtr choicePartner;  // whom an item is for; see ChoosesHeroes

    // ---- the working copy
    void Begin(const ArrayParam& opening);  // by the window; only the first call counts
    const ArrayParam& Param() const { return param_; }
    const FormationInfo& Edited() const { return mInfo; }  // without the moves
    int FormationIndex() const { return mInfo.index; }
    const Positions& Working() const { return teams_.Team(mInfo.index); }
    const FormationSet& Teams() const { return teams_; }
    FormationInfo WorkingFormation() const;  // under the name and index of the edited one
    void SetWorking(const Positions& positions) { teams_.SetTeam(mInfo.index, positions); }
    void Edit(const FormationInfo& formation);     // goes on with it. With several teams the moves are kept
    void Move(const PartnerInfo& hero, int cell);  // unasked; -1: off the grid
    bool Adopt(const FormationInfo& saved);        // false: none of its heroes may come

    // ---- heroes
    HeroSource source = HeroSource::own;
    PartnerPtr FindHero(std::int64_t id) const;  // the player's, else of the lender that is shown, else of the other
    std::vector<PartnerPtr> PlacedHeroes() const;
    std::vector<PartnerPtr> SourceHeroes() const;  // those of the source that may be listed, in their order
    int GetFriendPartnerCount() const;
    bool HasTeachersHero() const { return fromTeacher_; }  // the borrowed hero that was placed last is the teacher's

    // ---- texts
    virtual std::string Title() const;
    virtual std::string NameOf(const FormationInfo& formation) const;  // in the list
    virtual std::string EditedName() const { return NameOf(mInfo); }
    virtual std::string Requirement() const;
    virtual ArrayButtons Buttons() const;

    // ---- the formations to switch between
    virtual std::vector<FormationInfo> Formations() const;
    virtual std::optional<FormationInfo> First() const;     // edited first; none: the first of Formations()
    virtual bool HasSeveralTeams() const { return false; }  // all are edited at once, and a hero stands in one
    virtual bool HasLocks() const { return true; }          // all but the free ones have to be bought
    virtual bool ShowsFightMark(const FormationInfo& formation) const;
    virtual void Switch(const FormationInfo& tapped);  // calls Edit, at once or after a question

    // ---- the hero list
    virtual bool Lists(const PartnerInfo&) const { return true; }
    virtual bool Before(const PartnerInfo& a, const PartnerInfo& b) const;
    virtual HeroLook Look(const PartnerInfo& hero) const;
    virtual bool OffersFriends() const;  // else only the teacher lends
    virtual bool MayUse(const PartnerInfo& borrowed) const;

    // ---- placing
    virtual int Maximum() const;
    virtual int ShownMaximum() const { return Maximum(); }
    virtual bool ShowsSizeTip() const;
    virtual ArrayVerdict MayPlace(const PartnerInfo& hero,
                                  int cell) const;  // the plain one: lender's limits and Maximum
    virtual ArrayVerdict MayRemove(const PartnerInfo&) const { return {}; }
    // The verdict on a whole drop, also on the leaving of whoever is replaced. -1: off the grid.
    ArrayVerdict MayDrop(const PartnerInfo& hero, int cell);
    virtual bool IsUnfit(const PartnerInfo& hero) const;  // left out when a formation is loaded
    virtual bool MayAdopt(const PartnerInfo&) const { return true; }
    virtual bool CanDrag() const { return true; }

    // ---- hit points and items, where heroes keep their wounds
    virtual bool ChoosesHeroes() const {
        return false;
    }  // a tap on a cell chooses the hero, and doesn't open its window
    virtual bool ShowsHpOnGrid() const { return false; }                        // there a tap chooses too
    virtual std::optional<int> HpRate(const PartnerInfo&) const { return {}; }  // 0 to 10000; none: no item fits
    virtual std::array<IntPair, 2> Items() const { return {}; }  // id and count of what heals, and what revives
    virtual void UseItem(const PartnerInfo&, int /*item*/) {}    // it is owned, and fits the hero

    // ---- the buttons
    virtual void Confirm();
    virtual void Save();
    virtual void Close();
    virtual void Store(const FormationInfo& formation);  // sends it: after a renaming, and from a confirmed close
    void Rename(const std::string& name);
    virtual bool CheckNormalChange() const;  // there are unsaved moves; Close then asks

    // While the window is open. The plain one follows the player's saved formations.
    virtual void Follow(engine::Subscriptions& whileOpen);

protected:
    bool RefusesEmpty() const;        // says so, when nobody is placed
    FormationInfo LastSaved() const;  // the edited one as Formations() has it now
    void OnStored();                  // for Follow: the moves, and a drag, go on
    virtual void SaveAtClose();       // when the player says so

private:
    void load();

    ArrayParam param_;
    FormationInfo mInfo;
    FormationSet teams_;
    bool begun_ = false, fromTeacher_ = false;
};

}  // namespace game
