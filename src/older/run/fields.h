#pragma once

// Attacks that moves place on the ground: mines, falling rocks, turrets and burning patches.

#include "run/combat/fields.h"

namespace older {

struct Scene;

MoveField& add_field(Scene& scene, FieldKind kind, PlayerMove& move, Vec2 at);
void keep_fields(Scene& scene, FieldKind kind, int most);  // the oldest despawn
bool has_fresh_patch(const Scene& scene, Vec2 at, float reach);
void update_fields(Scene& scene, float dt);

}  // namespace older
