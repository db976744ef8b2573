#pragma once

// Now and then a burning sun, rain, sand, snow or fog lies over the land for a minute. It makes
// some types of attacks stronger and others weaker, whoever strikes; sand and snow wear down all
// who are not made for them.

#include "content/weather.h"
#include "engine/canvas.h"

struct Run;
struct Species;

struct WeatherNow {
  Weather kind = Weather::none;
  float t = 0, lasts = 0;  // seconds
  float next_t = 60;       // seconds until another may begin
  float wears_t = 0;       // seconds until it hurts again
  float news_t = 0;        // seconds in which it is still news
};

void start_weather(Run& run, Weather kind, float seconds);
void end_weather(Run& run);  // at once
void update_weather(Run& run, float dt);

float weather_strength(const Run& run);  // 0 to 1
bool is_strong(const Run& run, Weather kind);
float weather_mult(const Run& run, Type type);              // what a hit of this type is worth
float weather_speed(const Run& run, const Species& enemy);  // what is left of its own

void draw_weather(Canvas& canvas, const Run& run, const Rect& seen);
