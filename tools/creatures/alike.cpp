#include "creatures/alike.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "common/oklch.h"
#include "creatures/sheet.h"

namespace {

// A creature shrunk to 12 x 12: how full each field is, and of what colour.
constexpr int FIELDS = 12;
struct Field {
  float cover = 0, l = 0, a = 0, b = 0;
};
using Small = std::array<Field, FIELDS * FIELDS>;

Small shrink(const Species& species, Relief& relief) {
  Plate plate = paint(species.look, relief, IDLE, 0, 1);
  Colouring colouring = colour_of(species.look, false);
  Small small;
  float per = float(std::max(plate.w, plate.h)) / FIELDS;
  for (int y = 0; y < plate.h; y++)
    for (int x = 0; x < plate.w; x++) {
      Ink i = plate.at(x, y);
      if (!i) continue;
      int fx = int((float(x) + (per * FIELDS - float(plate.w)) / 2) / per),
          fy = int((float(y) + per * FIELDS - float(plate.h)) / per);
      Field& field = small[size_t(std::min(fy, FIELDS - 1) * FIELDS + std::min(fx, FIELDS - 1))];
      Oklch c = to_oklch(colouring[i]);
      field.cover += 1;
      field.l += float(c.l);
      field.a += float(c.c * std::cos(c.h * M_PI / 180));
      field.b += float(c.c * std::sin(c.h * M_PI / 180));
    }
  for (Field& field : small) {
    if (field.cover > 0) field.l /= field.cover, field.a /= field.cover, field.b /= field.cover;
    field.cover = std::min(1.0f, field.cover / (per * per));
  }
  return small;
}

struct Distance {
  float look = 0, outline = 0;
};

Distance distance(const Small& one, const Small& other) {
  constexpr float COLOUR_WEIGHT = 5.5f;  // a hue apart counts as much as an empty field
  float all = 0, differ = 0, colour = 0;
  for (size_t i = 0; i < one.size(); i++) {
    const Field &p = one[i], &q = other[i];
    float both = std::min(p.cover, q.cover);
    all += std::max(p.cover, q.cover);
    differ += std::abs(p.cover - q.cover);
    colour +=
        both * std::min(1.0f, COLOUR_WEIGHT * std::hypot(.6f * (p.l - q.l), p.a - q.a, p.b - q.b));
  }
  all = std::max(all, 1e-3f);
  return {(differ + colour) / all, differ / all};
}

}  // namespace

std::vector<std::string> find_look_alikes(const std::vector<Species>& all) {
  constexpr float TWINS = .42f, ALIKE = .50f;
  Relief relief;
  std::vector<Small> small;
  for (const Species& species : all) small.push_back(shrink(species, relief));

  struct Pair {
    float distance;
    std::string words;
  };
  std::vector<Pair> pairs;
  for (size_t i = 0; i < all.size(); i++)
    for (size_t j = i + 1; j < all.size(); j++) {
      if (all[i].family == all[j].family) continue;  // they shall resemble each other
      Distance d = distance(small[i], small[j]);
      if (d.look >= ALIKE) continue;
      char text[200];
      std::snprintf(text, sizeof text, "%s %d and %s %d: %s (%.2f, outline %.2f)",
                    all[i].name.c_str(), all[i].dex, all[j].name.c_str(), all[j].dex,
                    d.look < TWINS ? "change one" : "look at both", double(d.look),
                    double(d.outline));
      pairs.push_back({d.look, text});
    }
  std::stable_sort(pairs.begin(), pairs.end(),
                   [](const Pair& a, const Pair& b) { return a.distance < b.distance; });
  std::vector<std::string> lines;
  for (const Pair& pair : pairs) lines.push_back(pair.words);
  return lines;
}
