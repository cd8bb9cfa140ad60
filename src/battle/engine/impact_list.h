// The effects of one holder in the order they came, and how a hook is passed on to them.
#pragma once
#include "battle/engine/registry.h"

namespace Korvane {

// Effects can feed each other for ever. Beyond these limits they are no longer told anything until the control call
// that set them off returns; what the rules themselves do goes on.
struct Runaway {
    static constexpr int32_t maxLevels = 200, maxCalls = 200'000;
    static constexpr int32_t maxBuffs = 500;  // of one holder: a buff may hand out itself as long as it is walked over
    static constexpr int32_t lastLevel = 250;  // for effects that feed each other while they are asked, not told

    int32_t levels = 0, calls = 0;
    bool stopped = false;
    bool met = false;  // for the log: some call of this battle was stopped

    void call() {
        if (++calls > maxCalls) stop();
    }
    void stop() { stopped = met = true; }
};

// One attack, damage or buff change inside another.
class Level {
public:
    explicit Level(Runaway& r) : guard(r) {
        if (++guard.levels > Runaway::maxLevels) guard.stop();
    }
    ~Level() { --guard.levels; }
    explicit operator bool() const { return guard.levels <= Runaway::lastLevel; }
    Level(const Level&) = delete;
    Level& operator=(const Level&) = delete;

private:
    Runaway& guard;
};

template <auto hook> struct HookName;
#define KORVANE_HOOK(n) \
    template <> struct HookName<&KorImpact::n> { static constexpr Hook value = Hook::n; };
KORVANE_HOOKS(KORVANE_HOOK)
#undef KORVANE_HOOK

template <auto event> struct EventName;
#define KORVANE_EVENT(n) \
    template <> struct EventName<&KorImpact::n> { static constexpr Event value = Event::n; };
KORVANE_EVENTS(KORVANE_EVENT)
#undef KORVANE_EVENT

template <class Effect, class Type, int32_t typeCount> class ImpactList {
    struct Entry {
        Effect* effect;
        HookSet hooks;
    };

public:
    explicit ImpactList(Arena& a) : entries(a) {}

    int32_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    Effect* operator[](int32_t i) const { return entries[i].effect; }

    struct Iterator {
        const Entry* at;
        Effect* operator*() const { return at->effect; }
        Iterator& operator++() { return ++at, *this; }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {entries.begin()}; }
    Iterator end() const { return {entries.end()}; }

    void add(Effect* e, Type type) {
        entries.add({e, e->impactClass->hooks});
        any.add(e->impactClass->hooks);
        types.add(type);
        stale = true;
    }
    template <class TypeOf> bool remove(const Effect* e, TypeOf typeOf) {
        int32_t at = 0;
        while (at < size() && entries[at].effect != e) ++at;
        if (at == size()) return false;
        entries.removeAt(at);
        any = {}, types = {};
        for (const Entry& left : entries) any.add(left.hooks), types.add(typeOf(left.effect));
        stale = true;
        return true;
    }
    void clear() { entries.clear(), any = {}, types = {}, stale = true; }
    bool holds(const Effect* e) const {
        for (Effect* held : *this)
            if (held == e) return true;
        return false;
    }

    bool has(Type type) const { return types.has(type); }
    template <auto hook> bool cares() const { return any.has(HookName<hook>::value); }

    // Walks the live list by index: an effect added on the way is reached, and after a removal at or before the
    // present place its successor is passed over. `visit(effect)` answers true to end the walk.
    template <auto hook, class Visit> bool walk(Visit visit) const {
        constexpr Hook h = HookName<hook>::value;
        if (!any.has(h)) return false;  // nobody listens, so nobody can be added either
        for (int32_t i = 0; i < entries.size(); ++i)
            if (entries[i].hooks.has(h) && visit(entries[i].effect)) return true;
        return false;
    }
    template <auto hook, class... Args> void tell(Runaway& guard, Args&&... args) const {
        walk<hook>([&](Effect* e) {
            if (guard.stopped) return true;
            guard.call();
            (e->*hook)(args...);
            return false;
        });
    }
    template <auto hook, class... Args> int32_t sum(Args&&... args) const {
        int32_t total = 0;
        walk<hook>([&](Effect* e) { return total = wrapAdd(total, (e->*hook)(args...)), false; });
        return total;
    }
    template <auto hook, class... Args> bool anyTrue(Args&&... args) const {
        return walk<hook>([&](Effect* e) { return (e->*hook)(args...); });
    }
    template <auto hook, class... Args> bool allTrue(Args&&... args) const {
        return !walk<hook>([&](Effect* e) { return !(e->*hook)(args...); });
    }

    // The sum of a stat over all effects. Their own sets are added up only after one of them changed.
    int32_t stat(KorSoldier* s, PropertyType type, SoldierPropertyType part) {
        if (stale) addUp();
        int32_t total = sums.GetAttributeValue(type);
        walk<&KorImpact::GetProperty>(
            [&](Effect* e) { return total = wrapAdd(total, e->GetProperty(s, type, part)), false; });
        return total;
    }

    bool stale = true;  // set by the effects' stat sets

private:
    void addUp() {
        stale = false;
        sums.Clear();
        for (const Entry& e : entries)
            if (const AttributeProtectSet* own = e.effect->propertySet.get(); own && !e.hooks.has(Hook::GetProperty))
                sums.AddAttributeProtectSet(*own);
    }

    List<Entry> entries;
    HookSet any;
    Flags<Type, typeCount> types;
    AttributeProtectSet sums;
};

}  // namespace Korvane
