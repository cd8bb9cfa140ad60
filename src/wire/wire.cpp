#include "wire/wire.h"

#include <algorithm>
#include <bit>
#include <concepts>
#include <cstring>
#include <unordered_map>

#include "wire/cut.h"
#include "wire/number.h"

namespace wire {
namespace {

constexpr int maxDepth = 64;
enum WireType : unsigned { Varint = 0, Fixed64 = 1, Bytes = 2, Group = 3, GroupEnd = 4, Fixed32 = 5 };

WireType wireTypeOf(Kind kind) { return kind == Kind::Float ? Fixed32 : kind >= Kind::Text ? Bytes : Varint; }

template <class T> T& at(void* record, const Member& m) {
    return *reinterpret_cast<T*>(static_cast<char*>(record) + m.offset);
}
template <class T> const T& at(const void* record, const Member& m) {
    return *reinterpret_cast<const T*>(static_cast<const char*>(record) + m.offset);
}

// Fills its buffer from the back: a nested record's length is known by the time its head is written.
class Writer {
public:
    Writer() : buffer_(512, '\0'), head_(buffer_.size()) {}

    void record(const Type& type, const void* record);
    std::string take() {
        buffer_.erase(0, head_);
        return std::move(buffer_);
    }

private:
    std::size_t written() const { return buffer_.size() - head_; }
    char* room(std::size_t size) {
        if (size > head_) {
            std::string larger(buffer_.size() * 2 + size, '\0');
            const std::size_t newHead = larger.size() - written();
            std::memcpy(larger.data() + newHead, buffer_.data() + head_, written());
            buffer_.swap(larger);
            head_ = newHead;
        }
        return buffer_.data() + (head_ -= size);
    }
    void varint(std::uint64_t value) {
        char* to = room((std::bit_width(value | 1) + 6) / 7);
        for (; value >= 0x80; value >>= 7) *to++ = static_cast<char>(value | 0x80);
        *to = static_cast<char>(value);
    }
    void raw(const void* bytes, std::size_t size) {
        if (size) std::memcpy(room(size), bytes, size);
    }
    void key(const Member& m) { varint(m.tag << 3 | wireTypeOf(m.kind)); }

    template <std::integral T> void put(const Member& m, T value) {
        varint(static_cast<std::uint64_t>(value));
        key(m);
    }
    void put(const Member& m, float value) {
        raw(&value, sizeof value);
        key(m);
    }
    void put(const Member& m, const std::string& value) {
        raw(value.data(), value.size());
        varint(value.size());
        key(m);
    }
    template <class T> void values(const Member& m, const void* record) {
        if (!m.list) return put(m, at<T>(record, m));
        auto& list = at<std::vector<T>>(record, m);
        for (std::size_t i = list.size(); i-- > 0;) put(m, list[i]);
    }

    std::string buffer_;
    std::size_t head_;
};

void Writer::record(const Type& type, const void* record) {
    if (type.unknown != dropUnknown) {
        auto& unknown = *reinterpret_cast<const Box<std::string>*>(static_cast<const char*>(record) + type.unknown);
        if (unknown) raw(unknown->data(), unknown->size());
    }
    for (const Member* m = type.members + type.count; m != type.members;) {
        --m;
        switch (m->kind) {
            case Kind::Int: values<std::int32_t>(*m, record); break;
            case Kind::Long: values<std::int64_t>(*m, record); break;
            case Kind::Bool: values<bool>(*m, record); break;
            case Kind::Float: values<float>(*m, record); break;
            case Kind::Text:
                if (m->list || !m->optional || !at<std::string>(record, *m).empty()) values<std::string>(*m, record);
                break;
            case Kind::Record: {
                const Records records = m->nested->view(static_cast<const char*>(record) + m->offset);
                for (std::size_t i = records.count; i-- > 0;) {
                    const std::size_t before = written();
                    this->record(*m->nested->type, records.first + i * m->nested->type->size);
                    varint(written() - before);
                    key(*m);
                }
            }
        }
    }
}

class Reader {
public:
    Reader(std::string_view bytes, std::string* wrong, const Type& type)
        : next_(bytes.data()), end_(next_ + bytes.size()), memory_(roomFor(bytes, type)), wrong_(wrong) {}

    bool record(const Type& type, void* record, int depth);
    const char* misfit = nullptr;  // a member that came as another type, and was left out

private:
    // What the records and texts in lists may take: an empty one of two bytes still makes a whole struct.
    static std::size_t roomFor(std::string_view bytes, const Type& type) {
        const bool rows = !*type.id;  // which also hold what is computed from them
        return bytes.size() * (rows ? 32 : 8) + (1 << 20);
    }
    bool varint(std::uint64_t& value) {
        value = 0;
        for (int shift = 0; shift < 70 && next_ != end_; shift += 7) {
            const std::uint64_t byte = static_cast<unsigned char>(*next_++);
            value |= (byte & 0x7f) << shift;
            if (byte < 0x80) return true;
        }
        return false;
    }
    bool key(std::uint32_t& value) {
        const char* const start = next_;
        std::uint64_t number;
        if (!varint(number) || next_ - start > 5) return false;
        value = static_cast<std::uint32_t>(number);
        return value >> 3 != 0;
    }
    bool length(std::size_t& size) {
        std::uint64_t value;
        return varint(value) && (size = value) <= static_cast<std::size_t>(end_ - next_);
    }
    bool advance(std::ptrdiff_t size) { return size <= end_ - next_ && (next_ += size, true); }
    // Reads on within the next bytes, whose length stands before them.
    template <class Read> bool within(Read read) {
        std::size_t size;
        if (!length(size)) return false;
        const char* const outer = std::exchange(end_, next_ + size);
        const bool good = read();
        end_ = outer;
        return good;
    }
    bool take(std::size_t size) { return size <= memory_ && (memory_ -= size, true); }
    bool skip(std::uint32_t key, int depth);
    bool value(const Member& m, void* record, int depth);
    bool fail(const Member& m) {
        if (wrong_) *wrong_ = wrong_->empty() ? m.name : m.name + ("." + *wrong_);
        return false;
    }

    const char* next_;
    const char* end_;
    std::size_t memory_;  // what is left of it
    std::string* wrong_;
};

bool Reader::skip(std::uint32_t key, int depth) {
    std::uint64_t number;
    std::uint32_t inner;
    std::size_t size;
    switch (key & 7) {
        case Varint: return varint(number);
        case Fixed64: return advance(8);
        case Fixed32: return advance(4);
        case Bytes: return length(size) && advance(static_cast<std::ptrdiff_t>(size));
        case Group:
            while (depth < maxDepth && this->key(inner)) {
                if ((inner & 7) == GroupEnd) return inner >> 3 == key >> 3;
                if (!skip(inner, depth + 1)) return false;
            }
    }
    return false;
}

// No list of a message has so many entries, and some are compared with each other. Only whole tables are longer.
constexpr std::size_t longestList = 10'000;

// False: the list is full.
template <class T> bool put(const Member& m, void* record, T value) {
    if (m.list) {
        auto& list = at<std::vector<T>>(record, m);
        if (list.size() == longestList) return false;
        list.push_back(std::move(value));
    } else {
        at<T>(record, m) = std::move(value);
    }
    return true;
}

bool hasRoom(const Member& m, const void* record) {
    const bool ofTable = !m.nested->view;
    return !m.list || ofTable || m.nested->view(static_cast<const char*>(record) + m.offset).count < longestList;
}

bool Reader::value(const Member& m, void* record, int depth) {
    std::uint64_t number;
    switch (m.kind) {
        case Kind::Int: return varint(number) && put(m, record, static_cast<std::int32_t>(number));
        case Kind::Long: return varint(number) && put(m, record, static_cast<std::int64_t>(number));
        case Kind::Bool: return varint(number) && put(m, record, number != 0);
        case Kind::Float: {
            float real;
            if (!advance(sizeof real)) return false;
            std::memcpy(&real, next_ - sizeof real, sizeof real);
            return put(m, record, real);
        }
        case Kind::Text: {
            std::size_t size;
            if (!length(size) || !take(m.list ? sizeof(std::string) : 0)) return false;
            next_ += size;
            return put(m, record, std::string(next_ - size, size));
        }
        case Kind::Record:
            return hasRoom(m, record) && take(m.nested->type->size) && within([&] {
                       return this->record(*m.nested->type, m.nested->add(static_cast<char*>(record) + m.offset),
                                           depth + 1);
                   });
    }
    return false;
}

bool Reader::record(const Type& type, void* record, int depth) {
    if (depth > maxDepth) return false;
    const Member* const last = type.members + type.count;
    const Member* m = type.members;
    while (next_ != end_) {
        const char* const start = next_;
        std::uint32_t key;
        if (!this->key(key)) return false;
        // Members mostly arrive in order: look from the latest one on, then from the first.
        const auto wanted = [key](const Member& member) { return member.tag == key >> 3; };
        const Member* const from = m;
        m = std::find_if(from, last, wanted);
        if (m == last) m = std::find_if(type.members, from, wanted);
        const bool known = m != last && wanted(*m);

        if (known && (key & 7) == wireTypeOf(m->kind)) {
            if (!value(*m, record, depth)) return fail(*m);
        } else if (known && m->list && (key & 7) == Bytes) {  // a packed list
            const bool good = within([&] {
                while (next_ != end_)
                    if (!value(*m, record, depth)) return false;
                return true;
            });
            if (!good) return fail(*m);
        } else {
            if (!skip(key, depth)) return false;
            if (known) misfit = m->name;
            if (type.unknown != dropUnknown)
                reinterpret_cast<Box<std::string>*>(static_cast<char*>(record) + type.unknown)
                    ->edit()
                    .append(start, next_);
        }
    }
    return !type.decoded || type.decoded(record);
}

const File* firstFile = nullptr;

}  // namespace

std::string encode(const Type& type, const void* record) {
    Writer out;
    out.record(type, record);
    return out.take();
}

bool decode(const Type& type, void* record, std::string_view bytes, std::string* wrong) {
    Reader reader(bytes, wrong, type);
    const bool good = reader.record(type, record, 0);
    if (good && wrong && reader.misfit) *wrong = reader.misfit;
    return good;
}

void appendRow(std::string& package, const Type& type, const void* row) {
    const std::string encoded = encode(type, row);
    package += '\x0a';  // member 1, a record
    std::size_t length = encoded.size();
    for (; length >= 0x80; length >>= 7) package += static_cast<char>(length | 0x80);
    package += static_cast<char>(length);
    package += encoded;
}

std::string encodeText(const Type& type, const void* record) {
    std::string out;
    for (const Member* m = type.members; m != type.members + type.count; ++m) {
        out += ' ';
        switch (m->kind) {
            case Kind::Int: out += std::to_string(at<std::int32_t>(record, *m)); break;
            case Kind::Long: out += std::to_string(at<std::int64_t>(record, *m)); break;
            case Kind::Bool: out += at<bool>(record, *m) ? '1' : '0'; break;
            case Kind::Text: out += at<std::string>(record, *m); break;
            case Kind::Float:
            case Kind::Record: break;  // the generator lets neither into a text form
        }
    }
    std::erase_if(out, [](unsigned char c) { return c < ' ' && c != '\t' && c != '\n' && c != '\r'; });
    return out;
}

bool decodeText(const Type& type, void* record, std::string_view text, std::string* wrong) {
    for (const Member* m = type.members; m != type.members + type.count; ++m) {
        const bool rest = m + 1 == type.members + type.count && m->kind == Kind::Text;
        if (assign(*m, record, rest ? text : cut(text, ' '))) continue;
        if (wrong) *wrong = m->name;
        return false;
    }
    return true;
}

bool assign(const Member& m, void* record, std::string_view text) {
    if (m.list) return false;
    switch (m.kind) {
        case Kind::Int: return readNumber(text, at<std::int32_t>(record, m));
        case Kind::Long: return readNumber(text, at<std::int64_t>(record, m));
        case Kind::Bool: at<bool>(record, m) = text == "1"; return text == "1" || text == "0";
        case Kind::Float: return readNumber(text, at<float>(record, m));
        case Kind::Text: at<std::string>(record, m).assign(text); return true;
        case Kind::Record: break;
    }
    return false;
}

const Member* findMember(const Type& type, std::string_view name) {
    for (const Member* m = type.members; m != type.members + type.count; ++m)
        if (name == m->name) return m;
    return nullptr;
}

std::size_t readRows(const Nested& rows, void* list, std::string_view text) {
    std::vector<const Member*> columns;
    for (std::string_view names = cut(text, '\n'); !names.empty();)
        if (!columns.emplace_back(findMember(*rows.type, cut(names, '\t')))) return 1;
    for (std::size_t number = 2; !text.empty(); ++number) {
        std::string_view line = cut(text, '\n');
        if (line.empty()) continue;
        void* const row = rows.add(list);
        for (const Member* column : columns)
            if (!assign(*column, row, cut(line, '\t'))) return number;
        if (rows.type->decoded && !rows.type->decoded(row)) return number;
    }
    return 0;
}

File::File(const Type* const* types, std::size_t count) : types(types), count(count), next(firstFile) {
    firstFile = this;
}
const File* files() { return firstFile; }

const Type* findType(std::string_view id) {
    static const auto byId = [] {
        std::unordered_map<std::string_view, const Type*> map;
        for (const File* file = firstFile; file; file = file->next)
            for (std::size_t i = 0; i < file->count; ++i) map.emplace(file->types[i]->id, file->types[i]);
        return map;
    }();
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}

}  // namespace wire
