#pragma once

// Weather: sun, rain, sand, snow or fog. It strengthens some types and damages others.

namespace older {

struct Scene;

void update_weather(Scene& scene, float dt);

}  // namespace older
