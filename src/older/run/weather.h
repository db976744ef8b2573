#pragma once

// Sun, rain, sand, snow or fog: some strengthen a type, some wear others down.

namespace older {

struct Scene;

void update_weather(Scene& scene, float dt);

}  // namespace older
