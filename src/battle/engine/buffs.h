// What holds buffs: a fighter or a side.
#pragma once
#include "battle/engine/impact_list.h"

namespace Korvane {

class KorBuffUser {
public:
    KorBuffUser(Arena& a, bool feelsBuffs)
        : buffImps(a, stats, feelsBuffs), actionBuffImps(a), needRevertbuffImps(a), labels(a) {}

    StatSums stats;
    ImpactList<KorBuffImpact, BuffType, buffTypeCount> buffImps;
    // Buffs in their last action: gone from the list, but felt until the action ends.
    List<KorBuffImpact*> actionBuffImps;
    List<KorBuffImpact*> needRevertbuffImps;  // removed; they hear battle events until the round ends

    // Adds stacks and starts the rounds anew; at the most stacks it only does the latter. Without a damage record
    // nobody is told. Null when nothing was added.
    KorBuffImpact* AddBuff(KorSoldier* creater, int32_t buffID, int32_t count, KorDamage* wd, KorImpact* cause,
                           KorBaseInfo& info, bool isTeamBuff = false);
    // Takes stacks off the first buff of the id; a count of 0 or less takes all.
    KorBuffImpact* RemoveBuff(int32_t buffID, int32_t count, KorDamage& wd, KorImpact* cause, KorBaseInfo& info);
    List<KorBuffImpact*> RemoveBuff(BuffType type, KorDamage& wd, KorImpact* cause, KorBaseInfo& info);
    List<KorBuffImpact*> RemoveBuff(BuffClass c, KorDamage& wd, KorImpact* cause, KorBaseInfo& info);
    // Buffs of one removeParam drive each other out.
    List<KorBuffImpact*> RemoveBuffByParam(KorBuffImpact* but, int32_t removeParam, KorDamage& wd, KorImpact* cause,
                                           KorBaseInfo& info);
    void OnBuffRound(BuffRoundType type, KorDamage& wd, KorBaseInfo& info);
    void RevertBuffs();
    bool InActionPerAction() const { return mbActionPerAction; }

    // One action. Buffs whose last action it is are felt until it ends; an action inside another leaves that one's
    // alone.
    class Action {
    public:
        explicit Action(KorBuffUser& u);
        ~Action();
        Action(const Action&) = delete;
        Action& operator=(const Action&) = delete;

    private:
        void noteEnding(bool had);  // buffs in their last action, or it had some until now

        KorBuffUser& user;
        bool inside;
        List<KorBuffImpact*> outer;
        Flags<BuffType, buffTypeCount> outerTypes;
    };

    bool HasBuff(int32_t buffID) const { return GetBuffImpactByConifg(buffID); }
    [[gnu::always_inline]] bool HasBuff(BuffType type) const { return feltTypes.has(type); }
    bool HasBuff(BuffClass c) const;
    KorBuffImpact* GetBuffImpact(int64_t id) const;
    KorBuffImpact* GetBuffImpact(BuffType type) const;
    template <class T> T* GetBuffImpact() const {
        for (KorBuffImpact* b : buffImps)
            if (T* t = dynamic_cast<T*>(b)) return t;
        return nullptr;
    }
    KorBuffImpact* GetBuffImpactByConifg(int32_t buffID) const;
    int32_t GetBuffOverlyingByConifg(int32_t buffID) const;
    int32_t GetBuffOverlyingByType(BuffType type) const;
    int32_t GetBuffCount(std::initializer_list<BuffClass> classes) const;
    List<KorBuffImpact*> GetClassBuffs(BuffClass c) const;

    KorCombat& combat() const { return *winCombat; }
    virtual KorSoldier* asSoldier() { return nullptr; }  // null: a side

    virtual KorBuffImpact* GetBuffImp(const KorBuffData& buff, KorSoldier* creater) = 0;
    virtual void OnBuffChange(BuffChange&) = 0;
    virtual bool CanAddBuff(BuffGate&) { return true; }

protected:
    void forgetBuffs();              // nobody is told
    virtual void noteCondition() {}  // other buffs are felt now
    // Whether rounds of any held buff run at this kind of step.
    bool runsOut(BuffRoundType type) const { return running[static_cast<size_t>(type) % running.size()] != 0; }

    KorCombat* winCombat = nullptr;

private:
    // What is asked of all held buffs again and again. The buffs themselves lie scattered in memory.
    struct Label {
        int32_t id;
        BuffType type;
        BuffRoundType roundType;
        BuffClass kind;
    };

    template <class Test> List<KorBuffImpact*> select(Test test) const;  // by their labels
    template <class Test> int32_t stacks(Test test) const;
    List<KorBuffImpact*> removeAll(List<KorBuffImpact*> list, KorDamage& wd, KorImpact* cause, KorBaseInfo& info);
    void removeStacks(KorBuffImpact* buff, int32_t count, KorDamage& wd, KorImpact* cause, KorBaseInfo& info);
    void hold(KorBuffImpact* buff);
    void drop(KorBuffImpact* buff);
    void noteFeltTypes();
    int32_t& runningLike(const Label& buff);

    List<Label> labels;                // of the held buffs, in their order
    std::array<int32_t, 8> running{};  // how many of them there are of each round type
    bool mbActionPerAction = false;
    Flags<BuffType, buffTypeCount> endingTypes;  // of actionBuffImps, while it acts
    Flags<BuffType, buffTypeCount> feltTypes;    // those and the held ones: every search asks them of every fighter
};

}  // namespace Korvane
