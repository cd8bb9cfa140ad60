/*
 * Reads zip archives held in memory and writes new ones, both through libzip. The constructor
 * opens the bytes and lists the names once; read() then unpacks an entry on demand, after checks
 * on its size. Bytes that are no archive leave zip_ null, and then no names are listed and read()
 * gives none.
 */
#include "engine/assets/archive.h"

#include <zip.h>

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

// 256 MiB unpacked, or 268435456 bytes.
constexpr std::uint64_t largestEntry = 256 << 20;

}  // namespace

Archive::Archive(std::string bytes) : bytes_(std::move(bytes)), zip_(nullptr) {
    if (bytes_.empty()) return;  // the library takes no bytes for an archive without entries
    // The 0 leaves the bytes with us: libzip reads from bytes_ as long as zip_ is open, so bytes_
    // must not change.
    zip_source_t* source = zip_source_buffer_create(bytes_.data(), bytes_.size(), 0, nullptr);
    zip_ = zip_open_from_source(source, ZIP_RDONLY, nullptr);
    if (!zip_) {
        // Only a successful open takes over the source; after a failed one it is still ours to
        // free.
        zip_source_free(source);
        return;
    }
    const zip_int64_t count = zip_get_num_entries(zip_, 0);
    for (zip_int64_t i = 0; i < count; ++i)
        if (const char* name = zip_get_name(zip_, zip_uint64_t(i), 0)) names_.push_back(name);
}
Archive::~Archive() {
    if (zip_) zip_discard(zip_);
}

bool Archive::has(std::string_view entry) const {
    return std::find(names_.begin(), names_.end(), entry) != names_.end();
}

std::optional<std::string> Archive::read(std::string_view entry) const {
    const std::string name(entry);
    zip_stat_t about;
    if (!zip_ || zip_stat(zip_, name.c_str(), 0, &about) != 0 || about.size > largestEntry) return std::nullopt;
    // What takes more was made to fill the memory. A minute of silence packs better than anything.
    constexpr std::uint64_t bestPacking = 100, always = 16 << 20;
    // The packed size is the archive's own claim, so it is capped by the bytes really there. An
    // entry packed into 1 MiB may unpack to 1 * 100 + 16 = 116 MiB.
    if (about.size > std::min<std::uint64_t>(about.comp_size, bytes_.size()) * bestPacking + always)
        return std::nullopt;
    zip_file_t* file = zip_fopen_index(zip_, about.index, 0);
    if (!file) return std::nullopt;
    std::string all(about.size, '\0');
    const zip_int64_t got = zip_fread(file, all.data(), all.size());
    char more;
    // Reading past the end checks the entry's sum.
    const bool good = got == zip_int64_t(all.size()) && zip_fread(file, &more, 1) == 0;
    zip_fclose(file);
    if (!good) return std::nullopt;
    return all;
}

std::string makeArchive(const std::vector<std::pair<std::string, std::string>>& entries) {
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_t* zip = zip_open_from_source(target, ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [name, bytes] : entries) {
        zip_source_t* source = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
        // Without the overwrite flag libzip refuses a name that is already there.
        const zip_int64_t index = zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (index < 0) throw std::runtime_error("two entries are called " + name);
        // A fixed day keeps the clock out of the bytes. 33 is month 1 << 5 plus day 1, with year 0
        // for 1980.
        zip_file_set_dostime(zip, zip_uint64_t(index), 0, 33, 0);  // 1980-01-01, the first day it knows
    }
    // zip_close() gives up one reference to the target; this one keeps it readable until
    // zip_source_free() below.
    zip_source_keep(target);
    if (zip_close(zip) != 0) throw std::runtime_error("can't write a zip archive");
    std::string bytes;
    zip_stat_t about;
    if (zip_source_open(target) == 0 && zip_source_stat(target, &about) == 0) {
        bytes.resize(about.size);
        zip_source_read(target, bytes.data(), bytes.size());
        zip_source_close(target);
    }
    zip_source_free(target);
    return bytes;
}

}  // namespace engine
