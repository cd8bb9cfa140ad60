/*
 * Turns authored fields into typed values, learns the members of a class from one throw-away
 * object, and finds classes by name. Schema::read provides the room and sets the shared reading
 * state; members built in that room then call note, which records their offsets. Member::in later
 * adds such an offset to a live component. Class entries link themselves into a list as they are
 * constructed.
 */
#include "engine/scene/declare.h"

#include <charconv>
#include <climits>
#include <cmath>
#include <memory>
#include <new>
#include <unordered_map>

#include "engine/scene/component.h"

namespace engine {

namespace {

// The class that is being read, and the room its throw-away object stands in.
struct Reading {
    Schema* into;
    const char* room;
    std::size_t size;
};
Reading reading{};

// Null before the constructor of any static entry runs, so entries can link themselves in whatever
// order the sources are initialised.
const ClassEntry* firstClass = nullptr;

// Needs room for `most` floats in a row at `to`. With fewer numbers the rest keeps its value: a
// colour of three leaves alpha as it was.
bool readNumbers(const Field& from, float* to, std::size_t least, std::size_t most) {
    if (from.numbers.size() < least || from.numbers.size() > most) return false;
    for (std::size_t i = 0; i < from.numbers.size(); ++i) to[i] = float(from.numbers[i]);
    return true;
}

}  // namespace

// ---- values

bool read(const Field& from, int& to) {
    if (from.numbers.size() != 1) return false;
    const double number = from.numbers[0];
    // The negated range also refuses NaN, and it stands before the cast, which is undefined
    // outside the range of int. 2.5 fails at floor.
    if (!(number >= INT_MIN && number <= INT_MAX) || number != std::floor(number)) return false;
    to = int(number);
    return true;
}

bool read(const Field& from, float& to) { return readNumbers(from, &to, 1, 1); }

bool read(const Field& from, bool& to) {
    if (from.text == "true" || from.text == "false") {
        to = from.text == "true";
        return true;
    }
    if (from.numbers.size() != 1) return false;
    to = from.numbers[0] != 0;
    return true;
}

bool read(const Field& from, std::string& to) {
    if (!from.numbers.empty() || !from.list.empty()) return false;
    to = from.text;
    return true;
}

bool read(const Field& from, Vec2& to) { return readNumbers(from, &to.x, 2, 2); }
bool read(const Field& from, Vec3& to) { return readNumbers(from, &to.x, 3, 3); }

bool read(const Field& from, Rect& to) { return readNumbers(from, &to.x, 4, 4); }

bool read(const Field& from, Color& to) {
    if (from.text.empty()) return readNumbers(from, &to.r, 3, 4);
    // "rrggbb" or "rrggbbaa", with or without "#"
    const std::string_view digits = std::string_view(from.text).substr(from.text[0] == '#');
    std::uint32_t hex = 0;
    const auto [end, failed] = std::from_chars(digits.data(), digits.data() + digits.size(), hex, 16);
    // Parsing stops at the first character that is no hex digit, so the end is compared too:
    // "12345g" yields a number but is refused.
    if (failed != std::errc() || end != digits.data() + digits.size() || (digits.size() != 6 && digits.size() != 8))
        return false;
    // "ff000080" is split into ff0000 and 80, which makes 128 / 255, about 0.5.
    to = digits.size() == 6 ? rgb(hex) : rgb(hex >> 8, float(hex & 255) / 255);
    return true;
}

// ---- members

Schema::Schema() = default;
Schema::~Schema() = default;

const Member* Schema::find(std::string_view name) const {
    for (const Member& one : members)
        if (one.name == name) return &one;
    return nullptr;
}

void Schema::note(void* member, const Member& declared) {
    const char* at = static_cast<char*>(member);
    // Parts of other objects, made by the way, stand elsewhere.
    if (!reading.into || at < reading.room || at >= reading.room + reading.size) return;
    reading.into->members.push_back(declared);
    reading.into->members.back().at = std::size_t(at - reading.room);
}

const Schema& Schema::read(std::size_t size, std::size_t align, void (*build)(void* room), Schema& into) {
    // Runs even when build throws, and puts back an outer reading if this one was started in the
    // midst of it.
    struct Restore {
        Reading before = engine::reading;
        ~Restore() {
            engine::reading = before;
            isReading = before.into;
        }
    } restore;
    // Frees the memory only; build has to end the object's life itself.
    const auto free = [align](void* room) { ::operator delete(room, std::align_val_t(align)); };
    const std::unique_ptr<void, decltype(free)> room(::operator new(size, std::align_val_t(align)), free);
    engine::reading = {&into, static_cast<char*>(room.get()), size};
    isReading = true;
    build(room.get());
    return into;
}

// The cast to void* gives the start of the complete object, from where note measured, even if the
// Component part lies further in.
void* Member::in(Component& component) const { return static_cast<char*>(dynamic_cast<void*>(&component)) + at; }

// ---- classes by name

ClassEntry::ClassEntry(const char* name, const Schema& (*schema)(), Component* (*make)())
    : name(name), schema(schema), make(make), next(firstClass) {
    firstClass = this;
}

const ClassEntry* ClassEntry::first() { return firstClass; }

const ClassEntry* ClassEntry::find(std::string_view name) {
    static std::unordered_map<std::string_view, const ClassEntry*> known;
    static const ClassEntry* newest = nullptr;
    // New entries stand in front, so the walk ends at the head seen last time. emplace doesn't
    // replace a name that is already known.
    for (const ClassEntry* at = firstClass; at != newest; at = at->next) known.emplace(at->name, at);
    newest = firstClass;
    const auto found = known.find(name);
    return found == known.end() ? nullptr : found->second;
}

}  // namespace engine
