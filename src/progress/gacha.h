#pragma once

// The creature gacha: banners, prices, odds, pity and refunds.
//
//   BannerRow row = banner_row(banner);          what its picture shows
//   BannerCount count = banner_count(banner);    "Tienes 12 de 60", and how many of each rarity
//   price_of(10, Payment::ten_ticket).amount            what stands on its button …
//   if (can_pull(10, Payment::ten_ticket)) ...          … and whether it can be pressed
//   Pull got = pull(banner, 10, Payment::ten_ticket, random);
//
// How each rarity is shown stands in content/rarities.h.

#include <array>
#include <cstdint>
#include <vector>

#include "content/rarities.h"
#include "content/types.h"

class Random;
struct Save;
struct Species;

constexpr std::array<float, RARITY_COUNT> PULL_RATES = {45, 30, 17, 6.5f,
                                                        1.5f};  // % of rarities 1 to 5
constexpr std::array<int, RARITY_COUNT> PULL_REFUNDS = {15, 30, 60, 120, 300};  // coins
constexpr int PITY_PULLS = 90;  // on a banner until rarity 5 is guaranteed
// For rarity 5 instead of 4 at the end of a ten-ticket pull.
constexpr float PURPLE_LEGEND_CHANCE = 0.12f;
constexpr float SHINY_CHANCE = 0.01f, COMPLETE_SHINY_CHANCE = 0.05f;  // for a complete banner
constexpr float CRYSTAL_CHANCE = 0.03f, PURPLE_CRYSTAL_CHANCE = 0.06f;
constexpr int HAT_PRICE = 50;  // candies

enum class Payment : uint8_t { ticket, ten_ticket, candy };

struct PullResult {
  int species = 0;  // species
  bool is_new = false;
  bool shiny = false;
  int refund = 0;  // coins, for one that was owned already
  int rarity = 1;
};

// Banners 1 to 9 are the regions.
constexpr int GHOST_BANNER = 0;  // at Halloween
std::vector<const Species*> region_pool(int banner);
// The neighbouring region, wrapping around. From the Halloween banner, forward leads to the first
// region, and back skips the last one.
int next_banner(int banner, int step);

struct BannerRow {
  Colour left, right;            // of its background
  std::array<int, 3> creatures;  // species, from left to right
};
BannerRow banner_row(int banner);

struct BannerCount {
  int owned = 0, total = 0;
  std::array<int, RARITY_COUNT> of_rarity{};  // 1 to 5
};
BannerCount banner_count(int banner);

// Pulls since the last legendary one; can exceed `PITY_PULLS` on banners without any.
int pity_of(int banner);
bool banner_done(int banner);
float shiny_rate(int banner);
float missing_chance(int banner);  // chance that a pull is replaced with a missing creature

struct PullPrice {
  int Save::*purse;  // the tickets or candies that pay for it
  int amount;
};
// A ten-ticket only pays for exactly ten pulls; any other number costs single tickets.
PullPrice price_of(int n, Payment use);
bool can_pull(int n, Payment use);

// The results of a pull, which are already saved.
struct Pull {
  std::vector<PullResult> results;  // in the order drawn; empty if it couldn't be paid
  int coins = 0;                    // refunds in all
  Type crystal = Type::none;        // unlocks the super move of this type
};
Pull pull(int banner, int n, Payment use, Random& random);

// Buys the witch's hat of Halloween and puts it on. False if it is owned already, or there are too
// few candies.
bool buy_hat();
