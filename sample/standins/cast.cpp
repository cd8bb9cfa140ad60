/*
 * Turns a model's name into the look it is drawn with. lookOf searches a table of fixed looks,
 * then tries the name as a numbered dress of someone in it, and falls back on unknown, which draws
 * each feature from hashOf with its own salt. No state is kept between calls, so a name gives the
 * same look each time; changing the hash, a salt or the length of a colour list changes how
 * unlisted names look.
 */
#include "sample/standins/cast.h"

#include <algorithm>
#include <array>

#include "sample/standins/palette.h"

namespace sample {

using namespace palette;
using enum Look::Build;
using W = Look::Weapon;
using Hr = Look::Hair;
using Ht = Look::Hat;

namespace {

// Rows fill Look by position: in the row of bram, tan is the skin, coral the main colour, wood the
// accent and bark the hair. Reordering the fields of Look would change what the rows mean. Flags
// and size left out at the end take their defaults.
struct Known {
    std::string_view name;
    Look look;
};

// clang-format off
constexpr Known knownCast[] = {
    // ---- heroes
    {"bram",     {Person, W::Hammer,  Hr::Beard,  Ht::None,     tan,   coral,  wood,   bark}},
    {"liss",     {Person, W::Bow,     Hr::Long,   Ht::Hood,     skin,  leaf,   sand,   orange, false, true}},
    {"pim",      {Person, W::Staff,   Hr::Spiky,  Ht::Wizard,   skin,  violet, gold,   coral,  true}},
    {"orla",     {Person, W::Book,    Hr::Long,   Ht::Halo,     brown, cream,  gold,   white,  true, false, true}},
    {"garrick",  {Person, W::Shield,  Hr::Short,  Ht::Crown,    skin,  steel,  blue,   clay,   false, true}},
    {"wren",     {Person, W::Daggers, Hr::Short,  Ht::CatEars,  tan,   slate,  pink,   ink}},
    {"ewan",     {Person, W::Sword,   Hr::Spiky,  Ht::None,     skin,  blue,   white,  ink,    false, true}},
    {"mossa",    {Person, W::Crook,   Hr::Braids, Ht::Leaves,   brown, teal,   lime,   bark,   true}},
    {"kettle",   {Person, W::Bow,     Hr::None,   Ht::LongEars, lime,  orange, wood,   ink}},
    {"sael",     {Person, W::Daggers, Hr::Spiky,  Ht::Horns,    pink,  plum,   ink,    ink,    false, true}},
    {"thessa",   {Person, W::Staff,   Hr::Long,   Ht::Horns,    skin,  coral,  gold,   coral,  true, false, true}},
    {"zikka",    {Person, W::Crook,   Hr::Bun,    Ht::Feelers,  tan,   gold,   ink,    bark,   false, false, true}},
    {"odran",    {Person, W::Shield,  Hr::None,   Ht::Helmet,   sky,   slate,  teal,   slate,  false, true}},
    {"jory",     {Person, W::Sword,   Hr::Short,  Ht::Cap,      sand,  wood,   coral,  clay}},
    {"halden",   {Person, W::Axe,     Hr::Beard,  Ht::Horns,    tan,   bark,   orange, white,  false, true, false, 1.08f}},
    {"tansy",    {Person, W::Fan,     Hr::Braids, Ht::Flower,   skin,  pink,   cream,  orange, true}},
    {"thessa_dragon", {Dragon, W::None, Hr::None, Ht::Horns,    coral, coral,  gold,   ink,    false, false, true, 1.3f}},
    {"red_dragon",    {Dragon, W::None, Hr::None, Ht::Horns,    coral, coral,  sand,   ink,    false, false, true, 1.6f}},
    // ---- those they meet
    {"mudling",        {Blob,  W::None,   Hr::None, Ht::Leaves,   clay,  clay,   leaf,   bark}},
    {"grub",           {Blob,  W::None,   Hr::None, Ht::Feelers,  cream, lime,   clay,   bark, false, false, false, 0.75f}},
    {"sprig",          {Blob,  W::None,   Hr::None, Ht::Flower,   lime,  grass,  pink,   leaf, false, false, false, 0.8f}},
    {"sapling",        {Blob,  W::None,   Hr::None, Ht::Leaves,   clay,  wood,   leaf,   leaf, false, false, false, 0.8f}},
    {"little_flame",   {Ghost, W::None,   Hr::None, Ht::None,     gold,  orange, coral,  coral, false, false, false, 0.8f}},
    {"wind",           {Ghost, W::None,   Hr::None, Ht::None,     white, sky,    white,  sky}},
    {"lantern_ghost",  {Ghost, W::None,   Hr::None, Ht::Halo,     white, sky,    gold,   sky}},
    {"shadow",         {Ghost, W::None,   Hr::None, Ht::Hood,     slate, ink,    plum,   ink}},
    {"boulder",        {Rock,  W::None,   Hr::None, Ht::None,     stone, slate,  grass,  ink}},
    {"chest",          {Chest, W::None,   Hr::None, Ht::None,     wood,  wood,   gold,   ink}},
    {"bristleback",    {Beast, W::None,   Hr::None, Ht::Horns,    bark,  wood,   sand,   ink}},
    {"marsh_wolf",     {Beast, W::None,   Hr::None, Ht::CatEars,  sand,  pine,   sand,   ink}},
    {"grey_wolf",      {Beast, W::None,   Hr::None, Ht::CatEars,  white, slate,  white,  ink}},
    {"ember_hound",    {Beast, W::None,   Hr::None, Ht::CatEars,  gold,  coral,  gold,   ink}},
    {"fox",            {Beast, W::None,   Hr::None, Ht::CatEars,  white, orange, white,  ink, false, false, false, 0.75f}},
    {"stone_ram",      {Beast, W::None,   Hr::None, Ht::Horns,    stone, slate,  sand,   ink}},
    {"cave_spider",    {Bug,   W::None,   Hr::None, Ht::None,     slate, ink,    coral,  ink}},
    {"cinder_beetle",  {Bug,   W::None,   Hr::None, Ht::Horns,    ink,   coral,  gold,   ink}},
    {"ash_moth",       {Bug,   W::None,   Hr::None, Ht::Feelers,  cream, slate,  stone,  ink, false, false, true}},
    {"hive_mother",    {Bug,   W::None,   Hr::None, Ht::Feelers,  ink,   gold,   cream,  ink, false, false, true, 1.4f}},
    {"drakkel",        {Dragon, W::None,  Hr::None, Ht::Horns,    teal,  teal,   gold,   ink, false, false, true, 0.9f}},
    {"goblin_sneak",   {Person, W::Daggers, Hr::None, Ht::LongEars, lime, wood,  coral,  ink, false, false, false, 0.9f}},
    {"goblin_slinger", {Person, W::Bow,   Hr::None,  Ht::LongEars, lime, clay,   gold,   ink, false, false, false, 0.9f}},
    {"goblin_drummer", {Person, W::Drum,  Hr::None,  Ht::LongEars, lime, teal,   coral,  ink, false, false, false, 0.9f}},
    {"snag",           {Person, W::Axe,   Hr::Spiky, Ht::LongEars, lime, bark,   orange, coral}},
    {"king_nubbin",    {Person, W::Hammer, Hr::None, Ht::Crown,    lime, plum,   gold,   ink, false, true, false, 1.25f}},
    {"moss_witch",     {Person, W::Crook, Hr::Long,  Ht::Wizard,   lime, pine,   grass,  leaf, true}},
    {"rust_guard",     {Person, W::Shield, Hr::None, Ht::Helmet,   clay, clay,   steel,  ink}},
    {"coil_archer",    {Person, W::Bow,   Hr::None,  Ht::Helmet,   steel, clay,  gold,   ink}},
    {"madam_cog",      {Person, W::Staff, Hr::Bun,   Ht::None,     steel, clay,  gold,   coral, true}},
    {"lava_shaman",    {Person, W::Crook, Hr::Spiky, Ht::Horns,    clay, ink,    orange, coral, true}},
    {"fire_priest",    {Person, W::Book,  Hr::None,  Ht::Hood,     tan,  coral,  gold,   ink, true}},
    {"empty_armour",   {Person, W::Sword, Hr::None,  Ht::Helmet,   ink,  steel,  plum,   ink}},
    {"thread_puppet",  {Person, W::Sword, Hr::Short, Ht::Cap,      sand, coral,  cream,  bark}},
    {"night_archer",   {Person, W::Bow,   Hr::Long,  Ht::Hood,     slate, ink,   violet, white, false, true}},
    {"madame_thimble", {Person, W::Spear, Hr::Bun,   Ht::Crown,    sand, plum,   pink,   white, true}},
    {"imp",            {Person, W::Spear, Hr::None,  Ht::Horns,    coral, ink,   gold,   ink, false, false, true, 0.8f}},
    {"frost_weaver",   {Person, W::Staff, Hr::Long,  Ht::Crown,    sky,  white,  blue,   white, true}},
    {"bell_monk",      {Person, W::Book,  Hr::None,  Ht::None,     tan,  orange, gold,   ink, true}},
    {"soul_blade",     {Person, W::Sword, Hr::Long,  Ht::Horns,    sky,  ink,    teal,   white, false, true}},
    {"lord_umber",     {Person, W::Axe,   Hr::Beard, Ht::Crown,    slate, ink,   coral,  ink, false, true, false, 1.25f}},
    {"flame_lord",     {Person, W::Axe,   Hr::Spiky, Ht::Horns,    orange, coral, gold,  gold, false, true, false, 1.25f}},
    // ---- people of the city
    {"old_tam",    {Person, W::Crook, Hr::Beard,  Ht::Cap,    tan,  leaf, sand,   white}},
    {"gatekeeper", {Person, W::Spear, Hr::None,   Ht::Helmet, skin, blue, steel,  ink}},
    {"merchant",   {Person, W::None,  Hr::Beard,  Ht::Cap,    brown, plum, gold,  ink, true}},
    {"hostess",    {Person, W::None,  Hr::Bun,    Ht::Flower, skin, teal, cream,  orange, true}},
    {"child",      {Person, W::None,  Hr::Braids, Ht::None,   skin, gold, coral,  clay, false, false, false, 0.72f}},
    {"farmhand",   {Person, W::None,  Hr::Short,  Ht::Cap,    tan,  sand, leaf,   wood}},
    {"herald",     {Person, W::None,  Hr::Short,  Ht::Cap,    skin, coral, gold,  bark, false, true}},
};
// clang-format on

template <class T, std::size_t n> T pick(const std::array<T, n>& from, std::string_view name, std::uint32_t salt) {
    // The remainder keeps the index below n, so the list must not be empty. A colour listed twice,
    // like skin in skins, is drawn about twice as often.
    return from[hashOf(name, salt) % n];
}

// Weapon, hair and hat have no default in Look, so they must be set here before the look is
// returned. The build stays Person, without wings and of size 1. Each draw has a salt of its own,
// so that the hair does not follow from the weapon.
Look unknown(std::string_view name) {
    static constexpr std::array cloth = {coral, blue, leaf, plum, teal, orange, violet, slate};
    static constexpr std::array trim = {gold, cream, sand, steel, pink};
    static constexpr std::array skins = {skin, skin, tan, brown};
    static constexpr std::array hairs = {bark, ink, orange, gold, white, coral};
    Look look;
    // 1 + (0 to 10) gives Sword to Fan. It skips None, and Drum, which is number 12, is not drawn
    // here.
    look.weapon = Look::Weapon(1 + hashOf(name, 1) % 11);
    look.hair = Look::Hair(1 + hashOf(name, 2) % 6);
    // An odd hash gives no hat; an even one draws from all 13 values, None among them. So about 7
    // names in 13 go bareheaded: 1/2 + 1/26. A divisor above 13 would make values the enum does
    // not name.
    look.hat = hashOf(name, 3) % 2 ? Ht::None : Look::Hat(hashOf(name, 4) % 13);
    look.main = pick(cloth, name, 5);
    look.accent = pick(trim, name, 6);
    look.skin = pick(skins, name, 7);
    look.hairColor = pick(hairs, name, 8);
    look.robe = hashOf(name, 9) % 3 == 0;
    look.cape = hashOf(name, 10) % 3 == 0;
    return look;
}

}  // namespace

// Mixes the bytes in order, in the manner of FNV-1a, and relies on unsigned numbers wrapping when
// they overflow. For an empty name the result depends on the salt alone.
std::uint32_t hashOf(std::string_view name, std::uint32_t salt) {
    std::uint32_t hash = 2166136261u ^ (salt * 0x9e3779b9u);
    // Whether char is signed differs between platforms. The cast makes a byte like 0xC3 count as
    // 195 everywhere; as a negative char it would also flip the upper 24 bits and give another
    // hash.
    for (const char one : name) hash = (hash ^ std::uint8_t(one)) * 16777619u;
    // After the loop the lowest bit is only the parity of the lowest bits of the start value and
    // the bytes, since multiplying by an odd number keeps it. Bringing high bits down lets the
    // whole hash decide even a draw like % 2.
    hash ^= hash >> 15;
    hash *= 0x85ebca6bu;
    return hash ^ (hash >> 13);
}

// The whole name is looked up first, so a listed name is never split at its underscore. The result
// is a copy, and changing it leaves the table alone.
Look lookOf(std::string_view model) {
    const auto find = [](std::string_view name) {
        return std::find_if(std::begin(knownCast), std::end(knownCast),
                            [name](const Known& one) { return one.name == name; });
    };
    const Known* one = find(model);
    // "bram_1" is another dress of "bram".
    const std::size_t number = model.find_last_not_of("0123456789");
    // In bram_1 the last character that is no digit is the underscore at 4, and the 4 characters
    // before it are the stem. An empty name, or one of digits alone, gives npos, which must be
    // ruled out before model[number] is read. A name like _1 has no stem and is refused; a bare
    // bram_ passes.
    const bool dressed = one == std::end(knownCast) && number != model.npos && number > 0 && model[number] == '_';
    if (dressed) one = find(model.substr(0, number));
    // A name like goblin_7 also ends here, because its stem is not in the table. The full name is
    // hashed, so goblin_8 draws a look of its own.
    if (one == std::end(knownCast)) return unknown(model);
    Look look = one->look;
    if (dressed) {
        // Hashing the name with its number lets bram_1 and bram_2 draw separately from the eight
        // cloth colours, though they may agree by chance. The other colours stay those of the
        // table.
        look.main = unknown(model).main;
        // With the cape flipped, the dress differs from the usual one even if the colour comes out
        // the same: bram gains a cape, ewan loses his.
        look.cape = !look.cape;
    }
    return look;
}

}  // namespace sample
