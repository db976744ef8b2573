#pragma once

// The travelling merchant: it comes by now and then, sells one ware and leaves again.

#include <optional>
#include <vector>

#include "content/wares.h"
#include "run/marks.h"
#include "run/prompt.h"

struct MerchantVisit {
  enum Stage : uint8_t { away, arriving, trading, leaving } stage = away;
  float left = 0;  // seconds of this stage
  Creature body;
  Vec2 spot, road_end;  // where it trades, and where it comes from and leaves to
};

bool is_merchant_here(const Run& run);
void bring_merchant(Run& run, Merchant who, Vec2 spot);
bool start_merchant(Run& run);  // false if there is nothing to sell, or no place
void update_merchant(Run& run, float dt);

std::optional<Prompt> merchant_prompt(const Run& run);
void mark_merchant(const Run& run, std::vector<Mark>& marks);
void draw_merchant(Canvas& canvas, const Run& run);
bool is_merchant_near(const Run& run, Vec2 at, float far);
