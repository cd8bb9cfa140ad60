// The official Protocol Buffers runtime judges our codec: every type of the schema, both directions, with random and
// with damaged bytes.
#include <google/protobuf/compiler/importer.h>
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/descriptor_database.h>
#include <google/protobuf/dynamic_message.h>
#include <google/protobuf/unknown_field_set.h>
#include <gtest/gtest.h>

#include <cstring>
#include <filesystem>
#include <memory>
#include <random>
#include <set>

#include "sample/folders.h"
#include "wire/wire.h"

using namespace google::protobuf;

namespace {

// One generator serves both tests, so a test run alone may meet other data than the same test run
// after the other.
std::mt19937_64 rng(42);
unsigned below(unsigned n) { return static_cast<unsigned>(rng() % n); }
// Two of three values are random bits shifted right by 0 to 63, which spreads their sizes; the
// rest are edges. A caller that needs 32 bits cuts the result itself.
std::int64_t number() {
    static const std::int64_t edges[] = {0, 1, -1, 127, 128, INT32_MAX, INT32_MIN, INT64_MAX, INT64_MIN};
    return below(3) ? static_cast<std::int64_t>(rng()) >> below(64) : edges[below(9)];
}
std::string word() {
    std::string text(below(30), ' ');
    for (char& c : text) c = static_cast<char>('!' + below(90));
    return text;
}

// What wire_options.proto says of a message or member; its extensions aren't linked in here.
constexpr int idOption = 50001, textOption = 50002, localOption = 50001;
const UnknownField* option(const UnknownFieldSet& options, int tag) {
    for (int i = 0; i < options.field_count(); ++i)
        if (options.field(i).number() == tag) return &options.field(i);
    return nullptr;
}
// Its presence decides, not its value. The number equals idOption, but the two can't meet: one
// stands in the options of members, the other in those of messages.
bool isLocal(const FieldDescriptor* field) { return option(field->options().unknown_fields(), localOption); }

// Goes through every member that isn't local and gives a list 0 to 3 elements. Nested messages may
// stay out whatever their label, so callers have to use the Partial calls of the runtime.
void fill(Message& message, int depth) {
    const Reflection* r = message.GetReflection();
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* f = message.GetDescriptor()->field(i);
        if (isLocal(f)) continue;
        const bool list = f->is_repeated();
        if (f->name() == "actionStrs") {  // pairs; a battle answer reads them, and skips those of this kind
            for (unsigned n = below(3); n-- > 0;) {
                r->AddString(&message, f, "7");
                r->AddString(&message, f, word());
            }
            continue;
        }
        for (unsigned n = list ? below(4) : 1; n-- > 0;) switch (f->cpp_type()) {
                case FieldDescriptor::CPPTYPE_INT32: {
                    const auto v = static_cast<std::int32_t>(number());
                    list ? r->AddInt32(&message, f, v) : r->SetInt32(&message, f, v);
                    break;
                }
                case FieldDescriptor::CPPTYPE_INT64: {
                    const auto v = number();
                    list ? r->AddInt64(&message, f, v) : r->SetInt64(&message, f, v);
                    break;
                }
                case FieldDescriptor::CPPTYPE_BOOL: {
                    const bool v = below(2);
                    list ? r->AddBool(&message, f, v) : r->SetBool(&message, f, v);
                    break;
                }
                case FieldDescriptor::CPPTYPE_FLOAT: {
                    const float v = static_cast<float>(number()) / 7;
                    list ? r->AddFloat(&message, f, v) : r->SetFloat(&message, f, v);
                    break;
                }
                case FieldDescriptor::CPPTYPE_STRING: {
                    // An optional text that is empty stays unset: our record holds a plain
                    // std::string, which can't tell the two apart, and AgreesOnEveryType compares
                    // bytes. A required one is set even when empty.
                    const auto v = word();
                    if (list)
                        r->AddString(&message, f, v);
                    else if (f->is_required() || !v.empty())
                        r->SetString(&message, f, v);
                    break;
                }
                // Only messages may come here. The depth ends the recursion for types that contain
                // themselves: the fifth level gets no messages of its own.
                default:
                    if (depth < 4 && below(3))
                        fill(*(list ? r->AddMessage(&message, f) : r->MutableMessage(&message, f)), depth + 1);
            }
    }
}

// Covers varint, both fixed sizes, a length with bytes, and a group. The schema must not use the
// numbers 9000 to 9004, or these members would be known.
void addUnknownMembers(Message& message) {
    UnknownFieldSet* unknown = message.GetReflection()->MutableUnknownFields(&message);
    unknown->AddVarint(9000, rng());
    unknown->AddFixed32(9001, 5);
    unknown->AddFixed64(9002, 6);
    unknown->AddLengthDelimited(9003, word());
    unknown->AddGroup(9004)->AddVarint(1, 2);
}

// T must be the exact type of the member, or its vector for a list; nothing checks the cast.
template <class T> const T& at(const void* record, const wire::Member& m) {
    return *reinterpret_cast<const T*>(static_cast<const char*>(record) + m.offset);
}
// Compares bits: a NaN from damaged bytes equals itself, and 0 differs from -0 in a float.
template <class T> bool equal(T a, T b) { return std::memcmp(&a, &b, sizeof a) == 0; }
bool equal(const std::string& a, const std::string& b) { return a == b; }

template <class T, class One, class Nth>
bool sameValues(const wire::Member& m, const void* record, int count, One one, Nth nth) {
    if (!m.list) return equal(at<T>(record, m), one());
    const auto& values = at<std::vector<T>>(record, m);
    if (static_cast<int>(values.size()) != count) return false;
    // T(...) is needed for std::vector<bool>, whose elements are proxies and not bool.
    for (int i = 0; i < count; ++i)
        if (!equal(T(values[i]), nth(i))) return false;
    return true;
}

// Every member's value, found by its name.
bool same(const Message& message, const wire::Type& type, const void* record) {
    const Reflection* r = message.GetReflection();
    // Counts the members found on both sides. Compared with type.count at the end, it reveals a
    // member of the record that the schema lacks.
    int seen = 0;
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* f = message.GetDescriptor()->field(i);
        const wire::Member* m = wire::findMember(type, f->name());
        if (isLocal(f)) {
            if (m) return false;
            continue;
        }
        if (!m || m->list != f->is_repeated() || static_cast<int>(m->tag) != f->number()) return false;
        ++seen;
        const int count = m->list ? r->FieldSize(message, f) : 0;
        // T follows from the getters, such as std::int32_t from GetInt32, so each case below only
        // names its pair. An unset member yields the schema's default, which our record must hold
        // too.
        const auto compare = [&]<class T>(T (Reflection::*one)(const Message&, const FieldDescriptor*) const,
                                          T (Reflection::*nth)(const Message&, const FieldDescriptor*, int) const) {
            return sameValues<T>(
                *m, record, count, [&] { return (r->*one)(message, f); },
                [&](int k) { return (r->*nth)(message, f, k); });
        };
        bool good = true;
        switch (f->cpp_type()) {
            case FieldDescriptor::CPPTYPE_INT32:
                good = compare(&Reflection::GetInt32, &Reflection::GetRepeatedInt32);
                break;
            case FieldDescriptor::CPPTYPE_INT64:
                good = compare(&Reflection::GetInt64, &Reflection::GetRepeatedInt64);
                break;
            case FieldDescriptor::CPPTYPE_BOOL:
                good = compare(&Reflection::GetBool, &Reflection::GetRepeatedBool);
                break;
            case FieldDescriptor::CPPTYPE_FLOAT:
                good = compare(&Reflection::GetFloat, &Reflection::GetRepeatedFloat);
                break;
            case FieldDescriptor::CPPTYPE_STRING:
                good = compare(&Reflection::GetString, &Reflection::GetRepeatedString);
                break;
            default: {
                // view gives a list and a single message the same form, so one loop serves both. A
                // single one counts 0 or 1 and has to match HasField: of single members, only
                // messages are compared for presence.
                const wire::Records records = m->nested->view(static_cast<const char*>(record) + m->offset);
                if (records.count != static_cast<std::size_t>(m->list ? count : r->HasField(message, f))) return false;
                for (std::size_t k = 0; k < records.count; ++k)
                    good = good && same(m->list ? r->GetRepeatedMessage(message, f, static_cast<int>(k))
                                                : r->GetMessage(message, f),
                                        *m->nested->type, records.first + k * m->nested->type->size);
            }
        }
        if (!good) return false;
    }
    return seen == type.count;
}

struct Record {
    explicit Record(const wire::Type& type) : type(type), data(type.make()) {}
    ~Record() { type.destroy(data); }
    const wire::Type& type;
    void* data;
};

// The schema as protoc reads it.
class OfficialCodec : public testing::Test {
protected:
    // sources_ and pool_ keep pointers to members declared above them, so the order of declaration
    // matters. factory_ comes after pool_ and is gone before the descriptors it uses.
    OfficialCodec() : sources_(&tree_, &builtIn_), pool_(&sources_) {
        SetLogHandler(nullptr);  // it reports every text that is not UTF-8
        const std::string folder = std::string(sample::sourceFolder) + "src/schema";
        tree_.MapPath("", folder);
        // The runtime's own description of descriptor.proto goes into builtIn_, on which sources_
        // falls back for files that the folder lacks.
        FileDescriptorProto options;
        FileDescriptorProto::descriptor()->file()->CopyTo(&options);
        builtIn_.Add(options);
        // The order of a directory isn't fixed, so another machine may give the same type other
        // random data.
        for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            const auto name = std::filesystem::relative(entry.path(), folder).string();
            if (entry.path().extension() != ".proto" || name == "wire_options.proto") continue;
            const FileDescriptor* file = pool_.FindFileByName(name);
            if (!file) throw std::runtime_error("not read: " + name);
            for (int i = 0; i < file->message_type_count(); ++i) messages_.push_back(file->message_type(i));
        }
    }
    // The caller owns the message, but the factory owns its prototype, so no message may outlive
    // the fixture.
    std::unique_ptr<Message> make(const Descriptor* message) {
        return std::unique_ptr<Message>(factory_.GetPrototype(message)->New());
    }
    static const wire::Type* typeOf(const Descriptor* message) {
        // The id option names the type; without it the message's own name does.
        const UnknownField* id = option(message->options().unknown_fields(), idOption);
        return wire::findType(id ? id->length_delimited() : message->name());
    }

    compiler::DiskSourceTree tree_;
    SimpleDescriptorDatabase builtIn_;
    compiler::SourceTreeDescriptorDatabase sources_;
    DescriptorPool pool_;
    DynamicMessageFactory factory_;
    std::vector<const Descriptor*> messages_;
};

TEST_F(OfficialCodec, AgreesOnEveryType) {
    std::set<const wire::Type*> types;
    for (const Descriptor* d : messages_) {
        const wire::Type* type = typeOf(d);
        // insert fails if two messages lead to the same type, so every message must have one to
        // itself.
        ASSERT_TRUE(type && types.insert(type).second) << d->full_name() << " has no id of its own";
        const bool text = option(d->options().unknown_fields(), textOption);
        for (int round = 0; round < 20; ++round) {
            const auto official = make(d), back = make(d);
            fill(*official, 0);
            // Five rounds of twenty, and not for types that drop unknown members, as the byte
            // comparison below would fail.
            if (type->unknown != wire::dropUnknown && round % 4 == 0) addUnknownMembers(*official);
            const std::string bytes = official->SerializePartialAsString();
            // zero stays as it was made: its encoding must read back as the same defaults.
            Record record(*type), zero(*type);
            ASSERT_TRUE(wire::decode(*type, record.data, bytes) && same(*official, *type, record.data)) << d->name();
            if (text) {
                const std::string written = wire::encodeText(*type, record.data);
                Record again(*type);
                // Text that isn't empty begins with a blank, which has to go before decodeText:
                // the bool is the number of characters to skip, 0 or 1.
                ASSERT_TRUE(wire::decodeText(*type, again.data, std::string_view(written).substr(!written.empty())))
                    << d->name() << written;
                ASSERT_TRUE(same(*official, *type, again.data)) << d->name() << written;
                continue;
            }
            // Equal bytes also demand the order of members, and the place of unknown ones, that
            // the official writer chooses.
            const std::string again = wire::encode(*type, record.data);
            ASSERT_EQ(again, bytes) << d->name();
            // The official reader refuses a record that lacks a required member.
            ASSERT_TRUE(back->ParsePartialFromString(wire::encode(*type, zero.data)) && same(*back, *type, zero.data))
                << d->name();
        }
    }
    std::size_t announced = 0;
    // Each file adds the number of types it announces. Equal numbers show that the loop above met
    // them all.
    for (const wire::File* file = wire::files(); file; file = file->next) announced += file->count;
    EXPECT_EQ(types.size(), announced);
}

TEST_F(OfficialCodec, AgreesOnDamagedBytes) {
    for (const Descriptor* d : messages_) {
        const wire::Type* type = typeOf(d);
        for (int round = 0; round < 40; ++round) {
            const auto official = make(d);
            fill(*official, 0);
            std::string bytes = official->SerializePartialAsString();
            // below can't take 0, and both kinds of damage ask it for a place in the bytes.
            if (bytes.empty()) break;
            for (unsigned n = 1 + below(4); n-- > 0;) bytes[below(bytes.size())] = static_cast<char>(rng());
            if (below(3) == 0) bytes.resize(below(bytes.size()));
            Record record(*type);
            // Refusing is as good as reading, as long as both do the same.
            const bool ours = wire::decode(*type, record.data, bytes), theirs = official->ParsePartialFromString(bytes);
            if (type->decoded) continue;  // it may refuse what it finds inside
            ASSERT_EQ(ours, theirs) << d->name();
            ASSERT_TRUE(!ours || same(*official, *type, record.data)) << d->name();
        }
    }
}

}  // namespace
