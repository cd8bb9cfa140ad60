// Feeds made-up bytes to everything that reads them from outside, under a coverage-guided fuzzer and the sanitizers:
// ./test fuzz [NAME] [SECONDS]. Each reader starts with a few good inputs. What it finds becomes a row of a test.
#include <arpa/inet.h>
#include <signal.h>
#include <sys/socket.h>
#include <turbojpeg.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <mutex>
#include <ranges>
#include <thread>

#include "account/account_manager.h"
#include "account/crypto_3des.h"
#include "account/notices/board_window.h"
#include "account/services.h"
#include "account/web_loader.h"
#include "content/chat_text.h"
#include "content/file_version_checker.h"
#include "content/loader_manager.h"
#include "content/plain_packages.h"
#include "core/build_settings.h"
#include "core/session.h"
#include "engine/assets/archive.h"
#include "engine/assets/files.h"
#include "engine/assets/model.h"
#include "engine/assets/picture.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/http/http.h"
#include "engine/machine/machine.h"
#include "engine/render/png.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "engine/text/layout.h"
#include "engine/text/literal.h"
#include "engine/ui/atlas.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "net/proto_buff_util.h"
#include "sample/folders.h"
#include "tests/engine/assets/made_model.h"
#include "ui/ui_manager.h"
#include "wire/frame.h"
#include "wire/message.h"

using namespace game;
using Bytes = std::string_view;

namespace {

// Where the first inputs go, with a name each.
using Seeds = std::function<void(const std::string& name, Bytes bytes)>;

void require(bool holds, const char* what) {
    if (holds) return;
    std::fprintf(stderr, "It doesn't hold that %s\n", what);
    std::abort();
}

std::string fileBytes(const std::filesystem::path& file) { return engine::readFile(file.string()).value_or(""); }

void addFiles(const Seeds& seed, const char* folder, const char* ending) {
    for (const auto& one : std::filesystem::recursive_directory_iterator(folder))
        if (one.path().extension() == ending) seed(one.path().filename().string(), fileBytes(one.path()));
}

// A client without a screen.
struct Client {
    engine::World world;
    Client() {
        engine::clock().useTestClock();
        engine::setPersistentFolder(std::string(sample::buildFolder) + "device");
        engine::setApplicationFolder(std::string(sample::sourceFolder) + "build/dev/content");
        UseContentPackages();
    }
    void frames(int count) {
        for (; count > 0; --count) {
            engine::clock().advance(0.033);
            world.frame();
        }
    }
};
Client& client() {
    static Client& one = *new Client;  // for good: services that it closes are gone at the end
    return one;
}

// ---- frames of the server, and the messages in them

using Record = std::unique_ptr<void, void (*)(void*)>;
Record made(const wire::Type& type) { return {type.make(), type.destroy}; }

void readMessages(Bytes in) {
    std::string text;
    if (in.size() < 2) return;
    if (!wire::readServerBody(std::uint16_t((unsigned char)in[0] | (unsigned char)in[1] << 8), in.substr(2), text))
        return;
    for (Bytes rest = text; !rest.empty();) {
        const Bytes one = rest.substr(0, rest.find('#'));
        rest.remove_prefix(std::min(rest.size(), one.size() + 1));
        const wire::MessageText message(one);
        const wire::Type* type = wire::findType(message.id);
        if (!type) continue;
        const Record read = made(*type), again = made(*type);
        if (!wire::Deserialize(*type, read.get(), message.payload) || type->text) continue;
        const std::string sent = wire::encode(*type, read.get());
        require(wire::decode(*type, again.get(), sent), "what was read can be sent");
        require(wire::encode(*type, again.get()) == sent, "it arrives as it was sent");
    }
}

// Something in every member, so that the fuzzer needn't find out how they are written.
void fill(const wire::Type& type, void* record, int depth) {
    for (const wire::Member& member : std::span(type.members, type.count)) {
        if (member.kind != wire::Kind::Record)
            wire::assign(member, record, "1");
        else if (depth < 3)
            fill(*member.nested->type, member.nested->add(static_cast<char*>(record) + member.offset), depth + 1);
    }
}

void seedMessages(const Seeds& seed) {
    seed("compressed", Bytes("\x15\x00\x04\x0a\x07sPing\x02\x04", 12));
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (const wire::Type* type : std::span(file->types, file->count)) {
            if (!Bytes(type->id).starts_with('s')) continue;
            const Record record = made(*type);
            fill(*type, record.get(), 0);
            if (const auto frame = wire::serverFrame(wire::Serialize(*type, record.get()))) seed(type->id, *frame);
        }
}

// ---- replies of the web services

// Gives the same text to whatever is asked, with the token where one is wanted.
class WebServer {
public:
    WebServer() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(socket_, reinterpret_cast<sockaddr*>(&address), size);
        listen(socket_, 8);
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size);
        base = engine::join("http://127.0.0.1:", ntohs(address.sin_port), "/");
        std::thread([this] { serve(); }).detach();
    }
    std::string base;
    void answerWith(Bytes reply) {
        const std::lock_guard lock(mutex_);
        reply_ = reply;
    }

private:
    void serve() {
        sigset_t alarm;  // the fuzzer's own, which would end whatever this thread waits for
        sigemptyset(&alarm);
        sigaddset(&alarm, SIGALRM);
        pthread_sigmask(SIG_BLOCK, &alarm, nullptr);
        for (int peer; (peer = accept(socket_, nullptr, nullptr)) >= 0; close(peer)) {
            std::string asked;
            char part[4096];
            std::size_t whole = asked.npos;
            for (ssize_t got; asked.size() < whole && (got = read(peer, part, sizeof part)) > 0;) {
                asked.append(part, std::size_t(got));
                const std::size_t head = asked.find("\r\n\r\n"), length = asked.find("Content-Length: ");
                if (head != asked.npos && length != asked.npos)
                    whole = head + 4 + std::size_t(std::atoi(asked.c_str() + length + 16));
            }
            const std::size_t at = asked.find("verification=");
            if (at == asked.npos) continue;
            const std::string value = std::to_string(std::atoi(asked.c_str() + at + 13));
            std::unique_lock lock(mutex_);
            const std::string text = value == "0" ? reply_ : reply_ + " " + Crypto3DES::Encrypt3DES(value);
            lock.unlock();
            const std::string answer =
                engine::join("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: ", text.size(), "\r\n\r\n", text);
            send(peer, answer.data(), answer.size(), MSG_NOSIGNAL);
        }
    }
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
    std::mutex mutex_;
    std::string reply_;
};

using Ended = std::function<void()>;
using Failed = std::function<void(AccountError)>;
const std::string word = "12345678", phone = "12345678901";
constexpr void (*questions[])(AccountManager&, const Ended&, const Failed&) = {
    [](auto& all, auto& done, auto& failed) { all.Login("player01", word, false, done, failed); },
    [](auto& all, auto&, auto& failed) { all.RequestServerList(failed); },
    [](auto& all, auto& done, auto& failed) { all.RegistAccount("orchard7", word, word, done, failed); },
    [](auto& all, auto& done, auto& failed) { all.RegistGuest(done, failed); },
    [](auto& all, auto&, auto& failed) { all.RealIdCheck("a", "b", "c", failed); },
    [](auto& all, auto& done, auto& failed) { all.RequireChangePsw("old", word, word, done, failed); },
    [](auto& all, auto& done, auto& failed) { all.RequireRetrieveAccount(phone, "86", "1", word, word, done, failed); },
    [](auto& all, auto& done, auto& failed) { all.RequireLogOffAccount(word, "orchard8", done, failed); },
    [](auto&, auto&, auto&) { MessaManager::Instance().QueryBoard(); },
    [](auto&, auto&, auto&) { MessaManager::Instance().QueryBoardOnce({.Id = "n0"}); },
    [](auto&, auto&, auto&) { MessaManager::Instance().QueryPrivacyPolicy(); },
};

// The first byte says what was asked.
void readReplies(Bytes in) {
    static WebServer& server = *[] {
        client();
        LoaderManager::Instance->LoadLoaclLanguage();
        LoaderManager::Instance->StartLoadLanguage();
        LoaderManager::Instance->StartLoadConfig();
        StartServices(engine::create("application"));
        auto* const made = new WebServer;
        buildSettings().platformWeb = buildSettings().testWeb = buildSettings().boardWeb = made->base;
        UIManager::Instance()->OpenWindow<BoardWindow>();
        return made;
    }();
    if (in.empty()) return;
    server.answerWith(in.substr(1));
    AccountManager& accounts = AccountManager::GetInst();
    questions[(unsigned char)in[0] % std::size(questions)](
        accounts, [] {}, [](AccountError) {});
    while (engine::pollHttp(10) > 0) continue;
    client().frames(2);
    // Thousands of remembered accounts would slow down all that follows.
    for (const AccountInfo& one : accounts.GetCacheAccounts()) accounts.RemoveCacheAccount(one.AccountName);
}

void seedReplies(const Seeds& seed) {
    const std::pair<int, const char*> good[] = {
        {0, "12|7,Local,127.0.0.1,5,1|1|1|1|1|2|20"},
        {0, "-1|3"},
        {1, "0|12,Alpha,a.example,5,1;;-5,Bad,b,1,1;13,Short;2005,Beta,b.example,6,3,Repairs,1,4,1,1,3"},
        {2, "123,orchard8,1,1"},
        {4, "success"},
        {6, "success|orchard8|123|1"},
        {8, "news:title,n0;title,n1|update:title,n2"},
        {9, "text {date}"},
        {10, "a|b|0"}};
    for (const auto& [question, text] : good) seed(engine::md5(text), char(question) + std::string(text));
}

// ---- packages and pictures

void readPackage(Bytes in) {
    if (!in.starts_with("PK")) {
        const auto picture = engine::decodePicture(in, "a", "a");
        const std::size_t pixels = std::size_t(picture->width) * std::size_t(picture->height);
        return require(picture->pixels.size() == pixels * 4, "a picture has all its pixels");
    }
    const engine::Archive archive{std::string(in)};
    for (const std::string& name : archive.names() | std::views::take(8)) archive.read(name);
}

void seedPackages(const Seeds& seed) {
    seed("pack", engine::makeArchive({{"a.json", "{}"}, {"b/c", std::string(300, 'c')}}));
    engine::Texture picture{.width = 9, .height = 7, .pixels = std::vector<std::uint8_t>(9 * 7 * 4, 99)};
    seed("png", engine::encodePng(picture));
    for (const int sampling : {TJSAMP_444, TJSAMP_420, TJSAMP_GRAY})
        for (const int flags : {0, TJFLAG_PROGRESSIVE}) {
            unsigned char* bytes = nullptr;
            unsigned long size = 0;
            const tjhandle writer = tjInitCompress();
            tjCompress2(writer, picture.pixels.data(), 9, 0, 7, TJPF_RGBA, &bytes, &size, sampling, 80, flags);
            tjDestroy(writer);
            seed(engine::join("jpeg", sampling, flags), {reinterpret_cast<char*>(bytes), size});
            tjFree(bytes);
        }
}

// ---- models and scenes

void readModels(Bytes in) {
    Client client;
    engine::copy(*engine::readModel(in, "a", "a.glb").root);
    client.frames(1);
    engine::world().setSceneSource([in](Bytes) { return [in] { engine::buildScene(in, "a.glb"); }; });
    engine::world().load("a");
    client.frames(3);
}

void seedModels(const Seeds& seed) {
    seed("small", engine::smallModel());
    seed("extras", engine::smallModel([](nlohmann::json& model) {
             model["nodes"][0]["extras"] = {{"layer", "Preview"},
                                            {"active", false},
                                            {"BoxCollider", {{"size", {1, 2, 1}}}},
                                            {"ParticleSystem", {{"rate", 40}, {"texture", "spark"}}},
                                            {"Camera", {{"layers", {"Preview"}}}}};
             model["nodes"][1]["extras"] = {{"NavMesh", nlohmann::json::object()}};
             model["nodes"].push_back({{"name", "eye"}, {"camera", 0}});
             model["scenes"][0]["nodes"].push_back(2);
             model["scenes"][0]["extras"] = {{"environment", {{"ambientSky", "c8d4e8"}, {"fogEnd", 90}}}};
             model["cameras"] = {{{"type", "perspective"}, {"perspective", {{"yfov", 0.8}, {"znear", 0.1}}}}};
             model["materials"] = {{{"alphaMode", "BLEND"}, {"extras", {{"shader", "Particle/Add"}}}}};
             model["meshes"][0]["primitives"][0]["material"] = 0;
         }));
}

// ---- layouts and state machines

void readLayouts(Bytes in) {
    Client client;
    static std::string text;
    text = in;
    // A view of one letter stands for the text itself, which may copy it or be like it.
    engine::ui::setLayoutSource([](Bytes view) { return view.size() == 1 ? std::optional(text) : std::nullopt; });
    if (engine::Object* const made = engine::ui::buildLayout(text, "a.json")) engine::copy(*made);
    engine::readMachine(text, "a");
    client.frames(2);
}

void seedLayouts(const Seeds& seed) {
    seed("copy", R"({"name": "x", "nodes": [{"copy": "a"}, {"cell": "b", "cellSize": [3, 4]}]})");
    seed("like", R"({"view": "x", "like": "a", "rename": {"a": "b"}, "without": ["c"], "nodes": [{"into": "e"}]})");
    addFiles(seed, "sample/layouts", ".json");
    addFiles(seed, "sample/assets", ".machine");
}

// ---- design tables: the name of the rows, a line break, and the rows

bool isRow(const wire::Type& type) {
    return type.count > 0 && *type.id >= 'A' && *type.id <= 'Z' && Bytes(type.id).ends_with("Data");
}

void readTables(Bytes in) {
    client();
    const Bytes name = in.substr(0, in.find('\n'));
    const wire::Type* type = wire::findType(name);
    if (!type || !isRow(*type) || name.size() == in.size()) return;
    Table table(*type);
    table.add(in.substr(name.size() + 1));
    table.find(1);
    table.find("a");
}

void seedTables(const Seeds& seed) {
    for (const wire::File* file = wire::files(); file; file = file->next)
        for (const wire::Type* type : std::span(file->types, file->count)) {
            if (!isRow(*type)) continue;
            const Record row = made(*type);
            fill(*type, row.get(), 0);
            std::string rows = engine::join(type->id, '\n');
            wire::appendRow(rows, *type, row.get());
            seed(type->id, rows);
        }
}

// ---- texts with tags, and what players write

void readTexts(Bytes in) {
    client();
    const std::string text(in), shown = engine::literal(text);
    const auto plain = engine::text::layOut(text, {.tags = false});
    const auto laid = engine::text::layOut("[ff0000]" + shown + "[-]", {});
    require(laid.links.empty() && laid.letters.size() == plain.letters.size(), "no player's text acts as tags");
    for (std::size_t i = 0; i < laid.letters.size(); ++i)
        require(
            laid.letters[i].code == plain.letters[i].code && !laid.letters[i].bold && laid.letters[i].color == 0xff0000,
            "a player's text is shown letter for letter");
    engine::text::withoutTags(text);
    GameUtils::ResolveJson(text, "name");
    GameUtils::ChangeMaskWord(text);

    using engine::ui::Label;
    auto& label = engine::create("label").add<Label>();
    for (const auto overflow :
         {Label::Overflow::Shrink, Label::Overflow::Clamp, Label::Overflow::GrowFreely, Label::Overflow::GrowHeight}) {
        label.setOverflow(overflow);
        label.setSize(100, 40);
        label.setText(text);
        label.fitting(text);
        label.linkAt({1, 1, 0});
        label.height();
    }
    engine::destroy(&label.object());
    client().frames(1);
}

void seedTexts(const Seeds& seed) {
    const char* const good[] = {"[ff0000]red[-] plain", "[b]bold[/b][url=Item,3]link[/url]", "名字 [名字] {0}",
                                "a-b c d\r\n\ttab", R"([{"Text": "hello"}, {"Face": "x1"}, {"Item": "1,2"}])"};
    for (const char* text : good) seed(engine::md5(text), text);
}

// ---- files on the device. The first byte says which

void readSaves(Bytes in) {
    client();
    if (in.empty()) return;
    const Bytes bytes = in.substr(1);
    const std::string file = engine::persistentFolder() + "/fuzz.json";
    switch (in[0] % 4) {
        case 0: {
            engine::writeFile(file, bytes);
            engine::Settings all;
            all.open(file);
            all.setInt("b", 2);
            all.flush();
            engine::Settings again;
            again.open(file);
            require(again.getInt("b") == 2, "settings are kept, whatever stood there before");
            for (const auto& one : std::filesystem::directory_iterator(engine::persistentFolder()))
                if (one.path().string().starts_with(file)) std::filesystem::remove(one);
            break;
        }
        case 1: {
            engine::settings().setText("ACCOUNT_LOCAL_SAVE", std::string(bytes));
            AccountLocalStore store;
            for (const auto& one : store.GetList()) AccountLocalStore::Decrypt(one.psw, one.account);
            break;
        }
        case 2: {
            const auto versions = readVersions(bytes);
            for (const auto& [package, info] : versions.value_or(VersionTable())) {
                const std::string path = std::filesystem::path("/cache/" + package).lexically_normal();
                require(path.starts_with("/cache/") && path.size() > 7, "no package leads out of the cache");
            }
            break;
        }
        case 3: {
            const std::string save = ProtoBuffUtil::GetPath(true) + ProtoBuffUtil::GetHashKey("a") + ".data";
            engine::writeFile(save, bytes);
            ProtoBuffUtil::read("a", true, [](Bytes read) { return read.size() > 3; });
        }
    }
}

void seedSaves(const Seeds& seed) {
    seed("settings", Bytes("\0{\"a\": 1, \"b\": 2.5, \"c\": \"x\", \"d\": [1], \"e\": -1e300}", 52));
    seed("accounts",
         "\1[{\"account\": \"player01\", \"psw\": \"jU2Kf0J8dPk=\", \"bPhone\": false, \"guest\": false, "
         "\"time\": \"637000000000000000\", \"rId\": true, \"protocol\": true}]");
    seed("versions", "\2" + fileBytes(std::string(sample::contentFolder) + "ver.txt").substr(0, 300));
    seed("save", "\3" + std::string(16, 's'));
}

// ----

const struct Reader {
    const char* name;
    void (*read)(Bytes);
    void (*seeds)(const Seeds&);
} readers[] = {{"messages", readMessages, seedMessages}, {"replies", readReplies, seedReplies},
               {"packages", readPackage, seedPackages},  {"models", readModels, seedModels},
               {"layouts", readLayouts, seedLayouts},    {"tables", readTables, seedTables},
               {"texts", readTexts, seedTexts},          {"saves", readSaves, seedSaves}};
const Reader* reader = nullptr;

}  // namespace

// fuzz NAME FOLDER [the fuzzer's own options]: the folder keeps the inputs that led to something new.
// fuzz NAME FILE: reads that one input.
extern "C" int LLVMFuzzerInitialize(int* count, char*** words) {
    const Bytes name = *count > 2 ? (*words)[1] : "";
    reader = std::ranges::find(readers, name, &Reader::name);
    if (reader == std::end(readers)) {
        std::fprintf(stderr, "fuzz NAME FOLDER, where NAME is one of\n");
        for (const Reader& one : readers) std::fprintf(stderr, "    %s\n", one.name);
        std::exit(1);
    }
    const std::filesystem::path folder = (*words)[2];
    if (!std::filesystem::is_regular_file(folder))
        reader->seeds([&](const std::string& seed, Bytes bytes) { engine::writeFile(folder / seed, bytes); });
    reader->read("");  // what is loaded once takes longer than an input may
    (*words)[1] = (*words)[0];
    ++*words;
    --*count;
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const engine::LogCapture log;
    reader->read({reinterpret_cast<const char*>(data), size});
    return 0;
}
