// The effects of one holder in the order they came, and how a hook is passed on to them.
#pragma once
#include <algorithm>

#include "battle/engine/registry.h"

namespace Korvane {

// Effects can feed each other for ever. Beyond these limits they are no longer told anything until the control call
// that set them off returns; what the rules themselves do goes on.
struct Runaway {
    static constexpr int32_t maxLevels = 200, maxCalls = 200'000;
    static constexpr int32_t maxBuffs = 500;   // of one holder: a buff may hand out itself as long as it is walked over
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
    Flags<Type, typeCount> types;
    HookSet heard;  // what any of the effects cares for

public:
    // Where the stats of the effects are `always` felt, each is added to the holder's sums and taken away by itself.
    ImpactList(Arena& a, StatSums& ofHolder, bool always = false) : effects(a), stats(ofHolder), counts(always) {}

    int32_t size() const { return effects.size(); }
    bool empty() const { return effects.empty(); }
    Effect* operator[](int32_t i) const { return effects[i]; }
    Effect* const* begin() const { return effects.begin(); }
    Effect* const* end() const { return effects.end(); }

    void add(Effect* e, Type type) {
        effects.add(e);
        note(size() - 1, type);
        noteStats(e, true);
    }
    // `typeAt(i)` answers the type of each effect that stays, by its new place.
    template <class TypeAt> void removeAt(int32_t at, Type type, TypeAt typeAt) {
        noteStats(effects[at], false);
        const HookSet& hooks = effects[at]->impactClass->hooks;
        bool many = size() > last;
        effects.removeAt(at);
        if (many) {
            forget();
            for (int32_t i = 0; i < size(); ++i) note(i, typeAt(i));
            return;
        }
        // Who stood behind it has moved up. For all hooks alike: that is a few steps for the processor.
        const uint32_t before = (1u << at) - 1;
        for (uint32_t& who : listeners) who = (who & before) | (who >> 1 & ~before);
        hooks.each([&](Hook h) {
            if (!listeners[static_cast<size_t>(h)]) heard.remove(h);
        });
        for (int32_t i = 0; i < size(); ++i)
            if (typeAt(i) == type) return;
        types.remove(type);
    }
    void clear() {
        for (Effect* e : effects) noteStats(e, false);
        effects.clear(), forget(), stats.change();
    }
    int32_t find(Effect* e) const { return effects.find(e); }  // -1: not held
    bool holds(Effect* e) const { return effects.has(e); }

    [[gnu::always_inline]] bool has(Type type) const { return types.has(type); }
    const Flags<Type, typeCount>& heldTypes() const { return types; }
    template <auto hook> bool cares() const { return heard.has(HookName<hook>::value); }

    // Walks the live list by index: an effect added on the way is reached, and after a removal at or before the
    // present place its successor is passed over. `visit(effect)` answers true to end the walk.
    template <auto hook, class Visit> bool walk(Visit visit) const {
        constexpr Hook h = HookName<hook>::value;
        if (!cares<hook>()) return false;
        for (int32_t i = 0; (i = listener(h, i)) < size(); ++i) {
            noteCall(effects[i]);
            if (visit(effects[i])) return true;
        }
        return false;
    }
    template <auto hook, class Visit> void eachCaring(Visit visit) const {
        for (int32_t i = 0; (i = listener(HookName<hook>::value, i)) < size(); ++i) visit(effects[i]);
    }
    template <auto hook, class... Args> void tell(Runaway& guard, Args&&... args) const {
        if (cares<hook>()) tellCaring<hook>(guard, args...);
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

    // A stat as each effect gives it now.
    int32_t stat(KorSoldier* s, PropertyType type, SoldierPropertyType part) const {
        int32_t total = 0;
        for (int32_t i = 0; i < size(); ++i) total = wrapAdd(total, effects[i]->stat(s, type, part));
        return total;
    }

private:
    static constexpr int32_t last = 31;
    // Apart, for most hooks find nobody.
    template <auto hook, class... Args> [[gnu::noinline]] void tellCaring(Runaway& guard, Args&&... args) const {
        walk<hook>([&](Effect* e) {
            if (guard.stopped) return true;
            guard.call();
            (e->*hook)(args...);
            return false;
        });
    }

    void noteStats(Effect* e, bool held) {
        bool plain = e->impactClass->workedOut.empty();
        if (counts && plain)
            e->propertySet.count(held);
        else if (!plain || !e->propertySet.empty())
            stats.change();
    }
    static bool cares(const Effect* e, Hook h) { return e->impactClass->hooks.has(h); }
    // The first that cares, from `i` on.
    [[gnu::always_inline]] int32_t listener(Hook h, int32_t i) const {
        if (i <= last) {
            uint32_t rest = listeners[static_cast<size_t>(h)] >> i;
            if (!rest) return size();
            i += std::countr_zero(rest);
            if (i < last) return i;
        }
        while (i < size() && !cares(effects[i], h)) ++i;
        return i;
    }
    void note(int32_t at, Type type) {
        const HookSet& hooks = effects[at]->impactClass->hooks;
        heard.add(hooks);
        hooks.each([&](Hook h) { listeners[static_cast<size_t>(h)] |= 1u << std::min(at, last); });
        types.add(type);
    }
    void forget() {
        heard.each([&](Hook h) { listeners[static_cast<size_t>(h)] = 0; });
        heard = {}, types = {};
    }
    List<Effect*> effects;
    StatSums& stats;
    const bool counts;
    // By hook, which effects care. The last bit speaks for all from there on.
    std::array<uint32_t, (static_cast<size_t>(Hook::count) + 7) / 8 * 8> listeners{};
};

}  // namespace Korvane
