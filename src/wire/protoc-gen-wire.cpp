// protoc plugin: turns x.proto into x.wire.h (plain structs) and x.wire.cpp (their tables for wire/wire.h).
#include <google/protobuf/compiler/code_generator.h>
#include <google/protobuf/compiler/plugin.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/io/printer.h>
#include <google/protobuf/io/zero_copy_stream.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <regex>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

#include "wire_options.pb.h"

using namespace google::protobuf;
using io::Printer;

namespace {

struct MemberType {
    const char* kind;
    std::string cpp;
    const char* initial;
};

std::string stem(const FileDescriptor* file) { return file->name().substr(0, file->name().rfind('.')); }

// A member may be called like a C++ keyword: `friend` becomes `friend_`.
std::string cppName(const FieldDescriptor* field) {
    static const std::set<std::string> keywords{
        "auto",      "bool",    "break",    "case",    "catch",     "char",   "class",    "const",
        "continue",  "default", "delete",   "do",      "double",    "else",   "enum",     "explicit",
        "export",    "extern",  "false",    "float",   "for",       "friend", "goto",     "if",
        "inline",    "int",     "long",     "mutable", "namespace", "new",    "operator", "private",
        "protected", "public",  "register", "return",  "short",     "signed", "sizeof",   "static",
        "struct",    "switch",  "template", "this",    "throw",     "true",   "try",      "typedef",
        "typename",  "union",   "unsigned", "using",   "virtual",   "void",   "volatile", "while"};
    return field->name() + (keywords.count(field->name()) ? "_" : "");
}

MemberType typeOf(const FieldDescriptor* field) {
    switch (field->type()) {
        case FieldDescriptor::TYPE_INT32: return {"Int", "std::int32_t", " = 0"};
        case FieldDescriptor::TYPE_INT64: return {"Long", "std::int64_t", " = 0"};
        case FieldDescriptor::TYPE_BOOL: return {"Bool", "bool", " = false"};
        case FieldDescriptor::TYPE_FLOAT: return {"Float", "float", " = 0"};
        case FieldDescriptor::TYPE_STRING: return {"Text", "std::string", "{}"};
        case FieldDescriptor::TYPE_MESSAGE:
            return {"Record", "::" + field->message_type()->file()->package() + "::" + field->message_type()->name(),
                    "{}"};
        default: throw std::runtime_error(field->full_name() + ": no " + field->type_name() + " in this protocol");
    }
}

std::string idOf(const Descriptor* message) {
    const MessageOptions& options = message->options();
    return options.HasExtension(wire::id) ? options.GetExtension(wire::id) : message->name();
}

void printStruct(Printer& out, const Descriptor* message) {
    out.Print("\nstruct $name$ {\n", "name", message->name());
    for (int i = 0; i < message->field_count(); ++i) {
        const FieldDescriptor* field = message->field(i);
        const MemberType type = typeOf(field);
        const std::string cpp = field->is_repeated()    ? "std::vector<" + type.cpp + ">"
                                : field->message_type() ? "wire::Box<" + type.cpp + ">"
                                                        : type.cpp;
        out.Print("    $type$ $name$$initial$;\n", "type", cpp, "name", cppName(field), "initial",
                  field->is_repeated() ? "" : type.initial);
    }
    if (!message->options().GetExtension(wire::row)) out.Print("    wire::Box<std::string> unknownMembers{};\n");
    if (message->options().GetExtension(wire::decoded)) out.Print("    bool decoded();\n");
    if (message->options().GetExtension(wire::single))
        out.Print("    static $name$ Instance;\n", "name", message->name());
    out.Print("    static const wire::Type wireType;\n};\n");
}

void printTable(Printer& out, const Descriptor* message) {
    const MessageOptions& options = message->options();
    const bool text = options.GetExtension(wire::text);
    std::vector<const FieldDescriptor*> fields;
    for (int i = 0; i < message->field_count(); ++i)
        if (!message->field(i)->options().GetExtension(wire::local)) fields.push_back(message->field(i));
    if (!text) std::sort(fields.begin(), fields.end(), [](auto* a, auto* b) { return a->number() < b->number(); });

    const std::string& name = message->name();
    if (options.GetExtension(wire::single)) out.Print("\n$name$ $name$::Instance;\n", "name", name);
    if (!fields.empty()) out.Print("\nstatic constexpr wire::Member $name$Members[] = {\n", "name", name);
    for (const FieldDescriptor* field : fields) {
        const MemberType type = typeOf(field);
        if (text && (field->is_repeated() || field->message_type() || field->type() == FieldDescriptor::TYPE_FLOAT))
            throw std::runtime_error(field->full_name() + ": cannot be sent as text");
        const std::string nested = !field->message_type() ? "nullptr"
                                   : field->is_repeated() ? "&wire::listOf<" + type.cpp + ">"
                                                          : "&wire::boxOf<" + type.cpp + ">";
        out.Print(
            "    {\"$member$\", $nested$, $tag$, offsetof($name$, $cpp$), wire::Kind::$kind$, $list$, $optional$},\n",
            "member", field->name(), "nested", nested, "tag", std::to_string(field->number()), "name", name, "cpp",
            cppName(field), "kind", type.kind, "list", field->is_repeated() ? "true" : "false", "optional",
            field->is_optional() ? "true" : "false");
    }
    if (!fields.empty()) out.Print("};");
    out.Print(
        "\nconstinit const wire::Type $name$::wireType{\"$id$\", $members$, $count$, $unknown$, sizeof($name$), "
        "$text$,\n"
        "    $decoded$, wire::make<$name$>, wire::destroy<$name$>};\n",
        "name", name, "id", idOf(message), "members", fields.empty() ? "nullptr" : name + "Members", "count",
        std::to_string(fields.size()), "unknown",
        options.GetExtension(wire::row) ? "wire::dropUnknown" : "offsetof(" + name + ", unknownMembers)", "text",
        text ? "true" : "false", "decoded",
        options.GetExtension(wire::decoded)
            ? "[](void* record) { return static_cast<" + name + "*>(record)->decoded(); }"
            : "nullptr");
}

// Who adds a query is made to say so: else it would be lost with its connection.
void printRequests(Printer& out, const FileDescriptor* file) {
    std::set<std::string> ids;
    for (int i = 0; i < file->message_type_count(); ++i) ids.insert(idOf(file->message_type(i)));
    for (int i = 0; i < file->message_type_count(); ++i) {
        const MessageOptions& options = file->message_type(i)->options();
        const std::string id = idOf(file->message_type(i)), answer = options.GetExtension(wire::query);
        const bool repeatable = options.GetExtension(wire::repeatable);
        static const std::regex request("c[A-Z].*"), asking("c.*(Query|Quey|Load).*");
        if (!std::regex_match(id, request)) continue;
        if (!answer.empty() && !ids.count(answer)) throw std::runtime_error(id + ": no message " + answer);
        if (std::regex_match(id, asking) && !options.HasExtension(wire::query) && !repeatable)
            throw std::runtime_error(id + ": does it only ask? Say with (wire.query) what answers it");
        if (answer.empty() && !repeatable) continue;
        out.Print("static const wire::Request request$i${\"$id$\", \"$answer$\"};\n", "i", std::to_string(i), "id",
                  id.substr(0, id.find(' ')), "answer", answer);
    }
}

class Generator : public compiler::CodeGenerator {
    bool Generate(const FileDescriptor* file, const std::string&, compiler::GeneratorContext* context,
                  std::string* error) const override try {
        const std::unique_ptr<io::ZeroCopyOutputStream> headerFile(context->Open(stem(file) + ".wire.h"));
        const std::unique_ptr<io::ZeroCopyOutputStream> sourceFile(context->Open(stem(file) + ".wire.cpp"));
        Printer header(headerFile.get(), '$'), source(sourceFile.get(), '$');

        header.Print("// Generated from $file$.\n#pragma once\n#include \"wire/wire.h\"\n", "file", file->name());
        for (int i = 0; i < file->dependency_count(); ++i)
            if (file->dependency(i)->name() != "wire_options.proto")
                header.Print("#include \"schema/$stem$.wire.h\"\n", "stem", stem(file->dependency(i)));
        header.Print("\nnamespace $space$ {\n\n", "space", file->package());
        for (int i = 0; i < file->message_type_count(); ++i)
            header.Print("struct $name$;\n", "name", file->message_type(i)->name());
        for (int i = 0; i < file->message_type_count(); ++i) printStruct(header, file->message_type(i));
        header.Print("\n}\n");

        source.Print(
            "// Generated from $file$.\n#include \"schema/$stem$.wire.h\"\n#include \"wire/requests.h\"\n\nnamespace "
            "$space$ {\n",
            "file", file->name(), "stem", stem(file), "space", file->package());
        for (int i = 0; i < file->message_type_count(); ++i) printTable(source, file->message_type(i));
        // Several generated sources are compiled as one unit: the names of each stand in a namespace of its own.
        source.Print("\nnamespace $name$_wire {\nstatic constexpr const wire::Type* wireTypes[] = {\n", "name",
                     std::filesystem::path(file->name()).stem().string());
        for (int i = 0; i < file->message_type_count(); ++i)
            source.Print("    &$name$::wireType,\n", "name", file->message_type(i)->name());
        source.Print("};\nstatic const wire::File wireFile(wireTypes, std::size(wireTypes));\n");
        printRequests(source, file);
        source.Print("}\n\n}\n");
        return true;
    } catch (const std::exception& problem) {
        *error = problem.what();
        return false;
    }
};

}  // namespace

int main(int argc, char** argv) {
    const Generator generator;
    return compiler::PluginMain(argc, argv, &generator);
}
