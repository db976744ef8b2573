#pragma once

// Weather: heat, rain, sandstorms, snow or fog for about a minute. It strengthens some attack types
// and weakens others, for both sides; sand and snow also damage unprotected creatures.

#include "content/weather.h"
#include "engine/canvas.h"

struct Run;
struct Species;

struct WeatherNow {
  Weather kind = Weather::none;
  float t = 0, duration = 0;  // seconds
  float next_t = 60;          // seconds until the next chance of one
  float damage_t = 0;         // seconds until its next damage
  float news_t = 0;           // seconds for which its note is highlighted
};

void start_weather(Run& run, Weather kind, float seconds);
void end_weather(Run& run);  // at once
void update_weather(Run& run, float dt);

float weather_strength(const Run& run);  // 0 to 1
bool is_strong(const Run& run, Weather kind);
bool hurts(const WeatherRow& weather, const Species& species);  // while it is strong
float weather_factor(const Run& run, Type type);                // factor on hits of this type
float weather_speed(const Run& run, const Species& enemy);      // factor on its speed

void draw_weather(Canvas& canvas, const Run& run, const Rect& seen);
