// Records described by tables: one codec for every protocol message and design-table row.
// The bytes are Protocol Buffers, version 2.
#pragma once
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace wire {

// A nested record that may be absent. Reading an absent one gives zeros; edit() brings it into being.
template <class T> class Box {
public:
    Box() = default;
    Box(T value) : record_(new T(std::move(value))) {}
    Box(const Box& other) : record_(other.record_ ? new T(*other.record_) : nullptr) {}
    Box(Box&& other) noexcept : record_(std::exchange(other.record_, nullptr)) {}
    Box& operator=(Box other) noexcept {
        std::swap(record_, other.record_);
        return *this;
    }
    ~Box() { delete record_; }

    explicit operator bool() const { return record_ != nullptr; }
    const T& operator*() const {
        static const T none{};
        return record_ ? *record_ : none;
    }
    const T* operator->() const { return &**this; }
    T& edit() {
        if (!record_) record_ = new T();
        return *record_;
    }
    void clear() { delete std::exchange(record_, nullptr); }

private:
    T* record_ = nullptr;
};

enum class Kind : std::uint8_t { Int, Long, Bool, Float, Text, Record };

struct Type;

// How the codec reaches the records inside a Box<T> or a std::vector<T> without knowing T.
struct Records {
    const char* first;
    std::size_t count;
};
struct Nested {
    const Type* type;
    void* (*add)(void* member);
    Records (*view)(const void* member);
};

struct Member {
    const char* name;
    const Nested* nested;  // for Kind::Record only
    std::uint32_t tag;
    std::uint16_t offset;
    Kind kind;
    bool list;
    bool optional = false;  // a text that is left out while it is empty
};

inline constexpr std::uint16_t dropUnknown = 0xffff;

struct Type {
    const char* id;
    const Member* members;  // in the order they are written
    std::uint16_t count;
    std::uint16_t unknown;  // offset of the Box<std::string> that keeps undeclared members, or dropUnknown
    std::uint32_t size;
    bool text;                      // travels in the text form
    bool (*decoded)(void* record);  // the record's own work after decoding; false: malformed
    void* (*make)();
    void (*destroy)(void* record);
};
template <class T> void* make() { return new T(); }
template <class T> void destroy(void* record) { delete static_cast<T*>(record); }

template <class T>
inline constexpr Nested boxOf{&T::wireType, [](void* member) -> void* { return &static_cast<Box<T>*>(member)->edit(); },
                              [](const void* member) {
                                  auto& box = *static_cast<const Box<T>*>(member);
                                  return box ? Records{reinterpret_cast<const char*>(&*box), 1} : Records{nullptr, 0};
                              }};

template <class T> inline constexpr Nested listOf{
    &T::wireType, [](void* member) -> void* { return &static_cast<std::vector<T>*>(member)->emplace_back(); },
    [](const void* member) {
        auto& list = *static_cast<const std::vector<T>*>(member);
        return Records{reinterpret_cast<const char*>(list.data()), list.size()};
    }};

std::string encode(const Type& type, const void* record);
// False when the bytes are malformed; the record then holds what was read up to there, and `wrong` names the member.
bool decode(const Type& type, void* record, std::string_view bytes, std::string* wrong = nullptr);

template <class T> std::string encode(const T& record) { return encode(T::wireType, &record); }
template <class T> bool decode(T& record, std::string_view bytes) { return decode(T::wireType, &record, bytes); }

// The text form: the members' values, a blank before each. Control characters in a text are dropped, because a frame
// gives them a meaning of its own.
std::string encodeText(const Type& type, const void* record);
// The last member, when it is a text, takes the rest with its blanks.
bool decodeText(const Type& type, void* record, std::string_view text, std::string* wrong = nullptr);

// A table package is its rows as the repeated member 1.
void appendRow(std::string& package, const Type& type, const void* row);
template <class T> bool decodeRows(std::vector<T>& rows, std::string_view package) {
    const Member member{"rows", &listOf<T>, 1, 0, Kind::Record, true};
    return decode(Type{"", &member, 1, dropUnknown, sizeof rows, false, nullptr, nullptr, nullptr}, &rows, package);
}
// Rows as text: lines of tab-separated cells below a line of member names. Returns the number of the first bad line,
// or 0.
std::size_t readRows(const Nested& rows, void* list, std::string_view text);
template <class T> std::size_t readRows(std::vector<T>& rows, std::string_view text) {
    return readRows(listOf<T>, &rows, text);
}

// Reads one member from its written form.
bool assign(const Member& member, void* record, std::string_view text);
const Member* findMember(const Type& type, std::string_view name);

// Every generated file announces its types, so that one can be found by its id.
struct File {
    File(const Type* const* types, std::size_t count);
    const Type* const* types;
    std::size_t count;
    const File* next;
};
const File* files();
const Type* findType(std::string_view id);

}  // namespace wire
