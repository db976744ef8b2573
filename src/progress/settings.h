#pragma once

// The player's settings: `saved().settings.fps_shown` reads one anywhere.

#include <map>
#include <optional>
#include <string>

#include "progress/save_containers.h"

constexpr int MIN_INTERFACE_SCALE = 60, MAX_INTERFACE_SCALE = 140;  // percent
constexpr int MIN_CAMERA_ZOOM = 100, MAX_CAMERA_ZOOM = 200;         // percent
constexpr int TEXT_SIZE_COUNT = 3, WINDOW_SIZE_COUNT = 4, EFFECT_OPACITY_COUNT = 4;
constexpr int PAD_LAYOUT_COUNT = 3, COLOUR_THEME_COUNT = 4;

struct SettingsRecord {
  int master = 80, music = 70, sfx = 80;  // percent
  bool mute = false;
  bool damage_numbers = true;
  bool vibration = true;
  bool shake = true;                // all that older versions know of `chosen_shake`
  std::optional<int> chosen_shake;  // 0 normal, 1 reduced, 2 off; read it with `shake_level`
  int stick = 1;                    // size of the joystick: 0 to 2
  bool stick_fixed = false;
  bool manual_aim = false;
  std::string language = "en";
  int interface_scale = 100;           // percent
  int interface_scale_version = 0;     // 2 once the scale has been converted to its current meaning
  int camera_zoom = 165;               // percent
  bool camera_zoom_converted = false;  // from the zoom of older versions
  int pad_layout = 0;                  // of a gamepad's buttons: 0 to 2
  std::map<std::string, int> pad_buttons;  // action to button; empty: as the layout has it
  int quality = 0;                         // of effects: 0 automatic, 1 high, 2 medium, 3 low
  int performance = 0;                     // 0 normal, 1 saving, 2 minimal
  bool fps_shown = false;
  bool stats_shown = false;
  bool adaptive = true;  // difficulty follows the upgrades
  bool single_type_bonus = false;
  int effect_opacity = 1;  // one of `ATTACK_OPACITIES`
  int action_side = 0;     // of the action button: 0 right, 1 left
  int text_size = 0;       // one of `TEXT_SIZES`
  bool halloween = false;  // the whole game in that dress
  int window_mode = 0;     // 0 window, 1 full screen
  int window_size = 0;     // one of `WINDOW_SIZES`
  Foreign foreign = {};

  int shake_level() const { return chosen_shake.value_or(shake ? 0 : 2); }
  float shaking() const {  // what is left of the camera's shaking: 0 to 1
    const int level = shake_level();
    return level == 0 ? 1 : level == 1 ? 0.35f : 0;
  }
};

// Their names in the save, and the bounds of numbers: see save_fields.h.
template <class Visitor>
void list_fields(Visitor& visit, SettingsRecord& s) {
  visit("act_side", s.action_side, 0, 1);
  visit("adaptive", s.adaptive);
  visit("dmg_numbers", s.damage_numbers);
  visit("fov", s.camera_zoom, MIN_CAMERA_ZOOM, MAX_CAMERA_ZOOM);
  visit("fov_v2", s.camera_zoom_converted);
  visit("fps", s.fps_shown);
  visit("fx_op", s.effect_opacity, 0, EFFECT_OPACITY_COUNT - 1);
  visit("hw_mode", s.halloween);
  visit("lang", s.language);
  visit("manual_aim", s.manual_aim);
  visit("master", s.master, 0, 100);
  visit("mono_bonus", s.single_type_bonus);
  visit("music", s.music, 0, 100);
  visit("mute", s.mute);
  visit("pad", s.pad_layout, 0, PAD_LAYOUT_COUNT - 1);
  visit("padmap", s.pad_buttons);
  visit("perf", s.performance, 0, 2);
  visit("quality", s.quality, 0, 3);
  visit("sfx", s.sfx, 0, 100);
  visit("shake", s.shake);
  visit("shake_lv", s.chosen_shake, 0, 2);
  visit("stats_box", s.stats_shown);
  visit("stick", s.stick, 0, 2);
  visit("stick_fixed", s.stick_fixed);
  visit("text_sz", s.text_size, 0, TEXT_SIZE_COUNT - 1);
  visit("vibration", s.vibration);
  visit("view", s.interface_scale, MIN_INTERFACE_SCALE, MAX_INTERFACE_SCALE);
  visit("view_v", s.interface_scale_version);
  visit("win_mode", s.window_mode, 0, 1);
  visit("win_res", s.window_size, 0, WINDOW_SIZE_COUNT - 1);
}
