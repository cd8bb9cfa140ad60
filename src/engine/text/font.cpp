/*
 * Measures and draws letters with FreeType and reads UTF-8 text letter by letter. The one face is
 * looked up in the system's font folders at the first call of advance() or draw() and kept until
 * the program ends. Without a font, widths fall back to half the size and shapes stay empty, so
 * layout still works. The width cache and FreeType's glyph slot are shared and have no lock, so
 * calls must not overlap.
 */
#include "engine/text/font.h"

#include <ft2build.h>

#include <array>
#include <cstdlib>
#include <memory>

#include "engine/base/log.h"
#include FT_FREETYPE_H
#include FT_OUTLINE_H

namespace engine::text {

namespace {

struct Library {
    FT_Library handle = nullptr;
    Library() {
        if (FT_Init_FreeType(&handle)) error("fonts are not available");
    }
    ~Library() { FT_Done_FreeType(handle); }
};

class Face {
public:
    Face() {
        // Where systems keep their fonts; the first one that is there serves.
        const char* const dirs = std::getenv("XDG_DATA_DIRS");
        std::string folders = join(dirs && *dirs ? dirs : "/usr/local/share:/usr/share", ":/system");
        for (std::size_t from = 0; from < folders.size() && !face_;) {
            // In "/usr/local/share:/usr/share" the first colon is at 16, so the first folder is
            // "/usr/local/share/fonts/" and the next search starts at 17. After the last entry
            // find() gives npos, which min() turns into the end.
            const std::size_t to = std::min(folders.find(':', from), folders.size());
            const std::string folder = folders.substr(from, to - from) + "/fonts/";
            for (const char* file : {"truetype/wqy/wqy-microhei.ttc", "NotoSansCJK-Regular.ttc"})
                if (!face_) open(folder + file);
            from = to + 1;
        }
        if (!face_) error("no font found: texts stay empty");
    }
    ~Face() { FT_Done_Face(face_); }

    bool open(const std::string& path) {
        FT_Face opened = nullptr;
        if (FT_New_Face(library_.handle, path.c_str(), 0, &opened)) return false;
        // advance() divides by units_per_EM and draw() needs outlines, which only scalable faces
        // have. A refused file leaves the present face in use.
        if (!FT_IS_SCALABLE(opened)) {
            FT_Done_Face(opened);
            return false;
        }
        FT_Done_Face(face_);
        face_ = opened;
        widths_.assign(0x10000, -1);
        return true;
    }

    // Gives the width for size 1: 600 font units of 1000 per EM are 0.6, or 12 at size 20.
    // Unscaled loading keeps this independent of the pixel size draw() set last.
    float advance(char32_t letter) {
        if (!face_) return 0.5f;
        if (letter < widths_.size() && widths_[letter] >= 0) return widths_[letter];
        float width = 0.5f;
        if (!FT_Load_Char(face_, letter, FT_LOAD_NO_SCALE))
            width = float(face_->glyph->metrics.horiAdvance) / float(face_->units_per_EM);
        if (letter < widths_.size()) widths_[letter] = width;
        return width;
    }

    Shape draw(char32_t letter, int pixels, bool bold) {
        Shape shape;
        if (!face_ || FT_Set_Pixel_Sizes(face_, 0, FT_UInt(pixels)) ||
            FT_Load_Char(face_, letter, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP))
            return shape;
        FT_GlyphSlot slot = face_->glyph;
        if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return shape;
        // The strength is in 64ths of a pixel, a twentieth of the size: 64, or one pixel, at 20
        // pixels.
        if (bold) FT_Outline_Embolden(&slot->outline, pixels * 64 / 20);
        if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return shape;
        const FT_Bitmap& picture = slot->bitmap;
        shape = {slot->bitmap_left, slot->bitmap_top, int(picture.width), int(picture.rows), {}};
        for (unsigned row = 0; row < picture.rows; ++row) {
            const unsigned char* from = picture.buffer + std::ptrdiff_t(row) * picture.pitch;
            shape.alpha.insert(shape.alpha.end(), from, from + picture.width);
        }
        return shape;
    }

private:
    // Declared before face_ and ended after the destructor's body, since the face must be released
    // before its library.
    Library library_;
    FT_Face face_ = nullptr;
    std::vector<float> widths_;  // for size 1; -1: not asked yet
};

Face& face() {
    static Face one;
    return one;
}

}  // namespace

float advance(char32_t letter, float size) { return face().advance(letter) * size; }
Shape draw(char32_t letter, int pixels, bool bold) { return face().draw(letter, pixels, bold); }

char32_t next(std::string_view text, std::size_t& at) {
    const auto byte = [&](std::size_t i) { return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u; };
    const unsigned first = byte(at);
    const int more = first < 0x80                    ? 0
                     : first >= 0xc2 && first < 0xe0 ? 1
                     : first >= 0xe0 && first < 0xf0 ? 2
                     : first >= 0xf0 && first < 0xf5 ? 3
                                                     : -1;
    // The first byte keeps its low bits, each further one adds six: E4 B8 AD gives 4, then 0x138,
    // then 0x4e2d.
    char32_t letter = more <= 0 ? first : first & (0x3fu >> more);
    for (int i = 1; i <= more; ++i) {
        // Bytes past the end read as 0 and fail here too. Only the first byte is skipped, so E4
        // followed by "A" gives U+FFFD and then "A".
        if ((byte(at + std::size_t(i)) & 0xc0) != 0x80) {
            ++at;
            return 0xfffd;
        }
        letter = letter << 6 | (byte(at + std::size_t(i)) & 0x3f);
    }
    at += std::size_t(std::max(more, 0)) + 1;
    // Refuses letters written longer than needed: E0 80 80 decodes to 0, below 0x800. more < 0 is
    // tested first, as it can't index the table.
    constexpr std::array<char32_t, 4> smallest{0, 0x80, 0x800, 0x10000};
    if (more < 0 || letter > 0x10ffff || (letter >= 0xd800 && letter < 0xe000) || letter < smallest[std::size_t(more)])
        return 0xfffd;
    return letter;
}

}  // namespace engine::text
