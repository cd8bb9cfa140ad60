/*
 * Finds the player's folder and the application's own, and reads, writes and sums files. Both
 * folders are remembered in function statics and worked out at first use unless set before.
 * Writing goes to a neighbour with ".new" at its end, which replaceFile() flushes and renames over
 * the old file. Application files go through SDL, since on Android they lie inside the package.
 */
#include "engine/assets/files.h"

#include <SDL2/SDL.h>
#include <nettle/md5.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <memory>

#include "engine/base/log.h"

namespace engine {
namespace {

std::string& persistent() {
    static std::string folder;
    return folder;
}
std::string& applicationName() {
    static std::string name = "client";
    return name;
}
std::string& application() {
    static std::string folder;
    return folder;
}
// "data//" becomes "data", but a lone "/" stays, being the root.
std::string withoutSlash(std::string folder) {
    while (folder.size() > 1 && folder.back() == '/') folder.pop_back();
    return folder;
}
// unique_ptr calls this only for a file that did open, so fclose() never gets a null.
struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using File = std::unique_ptr<std::FILE, Close>;

struct Md5 {
    md5_ctx state;
    Md5() { md5_init(&state); }
    void add(const void* bytes, std::size_t size) { md5_update(&state, size, static_cast<const std::uint8_t*>(bytes)); }
    // Ends the sum: nettle starts the state afresh after giving a digest, so call it once. Each
    // byte gives its high half first, so 0x3f becomes "3f".
    std::string text() {
        std::uint8_t digest[MD5_DIGEST_SIZE];
        md5_digest(&state, sizeof digest, digest);
        std::string text;
        for (const std::uint8_t byte : digest) {
            text += "0123456789abcdef"[byte >> 4];
            text += "0123456789abcdef"[byte & 15];
        }
        return text;
    }
};

}  // namespace

const std::string& persistentFolder() {
    if (persistent().empty()) {
        char* path = SDL_GetPrefPath(nullptr, applicationName().c_str());
        // Without a folder from the system, the working directory serves.
        setPersistentFolder(path ? path : ".");
        SDL_free(path);
    }
    return persistent();
}
void setPersistentFolder(std::string folder) {
    // Kept even if the folder can't be made; that is logged, and later writes fail by themselves.
    persistent() = withoutSlash(std::move(folder));
    std::error_code failure;
    std::filesystem::create_directories(persistent(), failure);
    if (failure) error("can't make the folder ", persistent(), ": ", failure.message());
}

// Counts only before the folder is first asked for or set; after that the name isn't looked at
// again.
void setApplicationName(std::string name) { applicationName() = std::move(name); }

// None is for a file that can't be opened or read; an empty file gives an empty string.
std::optional<std::string> readFile(const std::string& path) {
    const File file(std::fopen(path.c_str(), "rb"));
    if (!file) return std::nullopt;
    std::string bytes;
    char part[65536];
    while (const std::size_t got = std::fread(part, 1, sizeof part, file.get())) bytes.append(part, got);
    if (std::ferror(file.get())) return std::nullopt;  // a folder opens, but doesn't read
    return bytes;
}

bool writeFile(const std::string& path, std::string_view bytes) {
    std::error_code failure;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), failure);
    const std::string beside = path + ".new";
    std::FILE* file = std::fopen(beside.c_str(), "wb");
    // A short write counts as a failure, so a full disk doesn't replace the old file.
    bool good = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // Closing writes out what is still buffered, so it can fail after each fwrite() went well.
    if (file && std::fclose(file) != 0) good = false;
    if (good && replaceFile(path, beside)) return true;
    error("can't write ", path);
    // Clears away the half-made neighbour; the old file hasn't been touched.
    std::filesystem::remove(beside, failure);
    return false;
}

bool replaceFile(const std::string& path, const std::string& beside) {
    // On the disk before it takes the old one's name, so that a loss of power leaves one or the other too.
    const File written(std::fopen(beside.c_str(), "rb+"));
    // The order matters: a missing neighbour or a failed flush ends it before the rename, and the
    // old file keeps its name.
    return written && fdatasync(fileno(written.get())) == 0 && std::rename(beside.c_str(), path.c_str()) == 0;
}

std::string md5(std::string_view bytes) {
    Md5 digest;
    digest.add(bytes.data(), bytes.size());
    return digest.text();
}
std::string md5OfFile(const std::string& path) {
    const File file(std::fopen(path.c_str(), "rb"));
    if (!file) return {};
    Md5 digest;
    char part[65536];
    while (const std::size_t got = std::fread(part, 1, sizeof part, file.get())) digest.add(part, got);
    // An error midway gives an empty text, not the sum of the part that was read.
    return std::ferror(file.get()) ? std::string() : digest.text();
}

std::optional<std::string> readApplicationFile(const std::string& name) {
    std::size_t size = 0;
    void* bytes = SDL_LoadFile((applicationFolder() + name).c_str(), &size);
    if (!bytes) return std::nullopt;
    // The size is passed along so that zero bytes inside the file don't cut it short.
    std::string text(static_cast<const char*>(bytes), size);
    SDL_free(bytes);
    return text;
}
bool hasApplicationFile(const std::string& name) {
    SDL_RWops* file = SDL_RWFromFile((applicationFolder() + name).c_str(), "rb");
    if (file) SDL_RWclose(file);
    return file != nullptr;
}
const std::string& applicationFolder() {
#ifndef __ANDROID__  // there a relative path reads from the application's package
    if (application().empty()) {
        char* base = SDL_GetBasePath();
        // SDL's base path ends with a separator, so "content/" can follow directly.
        application() = std::string(base ? base : "./") + "content/";
        SDL_free(base);
    }
#endif
    return application();
}
// Ends with exactly one "/" for a named folder, since file names are appended as they are: "data"
// and "data//" both become "data/".
void setApplicationFolder(std::string folder) { application() = withoutSlash(std::move(folder)) + "/"; }

}  // namespace engine
