// The words that a row may say beside those of parts, heads and faces.

#include "creatures/look.h"
#include "creatures/relief.h"

// Colours are written as 0xRRGGBB: crimson, 0xcf3447, is red 207, green 52 and blue 71. A few of
// the names occur in other tables too, "bone" as a face mark and "leaf" as a kind of arms, so a
// name has a meaning only together with its table.
const std::vector<Named<uint32_t>> COLOURS = {
    {"snow", 0xf3f4fb},    {"cream", 0xfbe7bd},  {"bone", 0xeedfbe},  {"ice", 0xbfe4f8},
    {"mint", 0xa3e9c9},    {"lilac", 0xbca4ee},  {"lemon", 0xffe24f}, {"straw", 0xf2cd5e},
    {"wheat", 0xe8c478},   {"gold", 0xf6b92c},   {"amber", 0xf2952a}, {"ember", 0xee6b2b},
    {"sand", 0xdab67c},    {"peach", 0xf8bd90},  {"clay", 0xc67c4b},  {"copper", 0xc2683a},
    {"rust", 0xa64a2f},    {"cocoa", 0x805339},  {"umber", 0x5e4038}, {"coral", 0xf3725f},
    {"crimson", 0xcf3447}, {"wine", 0x84294b},   {"rose", 0xf48dac},  {"mag", 0xd9479d},
    {"plum", 0x8d3b80},    {"violet", 0x8b57d1}, {"night", 0x4a4088}, {"navy", 0x36498f},
    {"denim", 0x4568ac},   {"ocean", 0x2f72d4},  {"sky", 0x7cc1f3},   {"aqua", 0x4dc7e1},
    {"teal", 0x2b9e9c},    {"jade", 0x40b686},   {"pine", 0x2d7056},  {"leaf", 0x5cab3b},
    {"lime", 0xaad93a},    {"moss", 0x6f8138},   {"stone", 0xa49d93}, {"steel", 0x90a0b7},
    {"slate", 0x646d83},   {"coal", 0x42424f},
};

// Like the other tables here this is a const at namespace scope, which other files can link to
// only if a header included above declares it extern. The vectors are filled while the program
// starts, so static initialisers elsewhere must not rely on them.
const std::vector<Named<Wear>> WEAR_KEYS = {{"ears", EARS}, {"horn", HORNS}, {"crest", CREST},
                                            {"back", BACK}, {"tail", TAIL},  {"collar", COLLAR},
                                            {"wing", WING}};

// In each row the last four numbers never fall from left to right and the second is 1. A key whose
// four are all 1 has no variation there.
const std::vector<NumberKey> NUMBER_KEYS = {
    {"bw", BW, 2, 20, {.78f, 1, 1.30f, 1.80f}},
    {"bl", BL, 2, 20, {.74f, 1, 1.28f, 1.74f}},
    {"bh", BH, 2, 20, {.78f, 1, 1.30f, 1.80f}},
    {"hd", HD, 2, 16, {.90f, 1, 1.04f, 1.08f}},
    {"leg", LEG, 0, 20, {.58f, 1, 1.36f, 1.90f}},
    {"legw", LEGW, .5f, 6, {.90f, 1, 1.12f, 1.55f}},
    {"neck", NECK, 0, 20, {.40f, 1, 1.32f, 2.10f}},
    {"arm", ARM, 0, 18, {.76f, 1, 1.26f, 1.74f}},
    {"low", LOW, 0, 1, {1, 1, 1, 1}},
    {"eyedown", EYE_DOWN, -.5f, .5f, {1, 1, 1, 1}},
    {"hover", HOVER, 0, 10, {1, 1, 1, 1}},
    {"lean", LEAN, -60, 60, {1, 1, 1, 1}},
    {"sprawl", SPRAWL, 0, 8, {.86f, 1, 1.20f, 1.7f}},
    {"jut", JUT, 0, 1, {1, 1, 1, 1}},
    {"hunch", HUNCH, 0, 1.5f, {1, 1, 1, 1}},
    {"taper", TAPER, -1, 1, {1, 1, 1, 1}},
    {"hand", HAND, 0, 3, {1, 1, 1, 1}},
};

// The last value differs by key: METAL for the two kinds of gloss, 1 for "trunk" and "threeheads",
// and 3 for the rest.
const std::vector<ChoiceKey> CHOICE_KEYS = {
    {"gloss", GLOSS, METAL},
    {"horngloss", HORN_GLOSS, METAL},
    {"trunk", TRUNK, 1},
    {"hoof", HOOF, 3},
    {"inner", INNER, 3},
    {"tip", TIP, 3},
    {"core", CORE, 3},
    {"claw", CLAW, 3},
    {"abdomen", ABDOMEN, 3},
    {"mane", MANE, 3},
    {"threeheads", THREE_HEADS, 1},
};

// "stripes" is a word here and among the face marks below, with another value in each, so the two
// tables cannot be merged into one lookup by name.
const std::vector<Named<Mark>> MARKS = {
    {"belly", BELLY},   {"dip", DIP},       {"half", HALF},       {"rump", RUMP},
    {"dorsal", DORSAL}, {"saddle", SADDLE}, {"chevron", CHEVRON}, {"stripes", STRIPES},
    {"bands", BANDS},   {"scutes", SCUTES}, {"socks", SOCKS},     {"spots", SPOTS},
    {"specks", SPECKS}, {"rings", RINGS},   {"runes", RUNES}};
const std::vector<Named<FaceMark>> FACE_MARKS = {
    {"mask", MASK},     {"cheeks", CHEEKS},        {"blaze", BLAZE}, {"cap", CAP},
    {"bandit", BANDIT}, {"stripes", FACE_STRIPES}, {"bone", BONE},   {"blush", BLUSH}};

const std::vector<Named<Arms>> ARMS = {{"leaf", LEAF_ARMS}, {"stub", STUB_ARMS}, {"no", NO_ARMS}};
const std::vector<Named<TailFin>> TAIL_FINS = {
    {"fork", FORK_FIN}, {"fan", FAN_FIN}, {"veil", VEIL_FIN}};
