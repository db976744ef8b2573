#pragma once

// The player's settings: `saved().settings.fps` reads one anywhere.

#include <map>
#include <optional>
#include <string>

#include "progress/save_containers.h"

struct SettingsRecord {
  int master = 80, music = 70, sfx = 80;  // percent
  bool mute = false;
  bool dmg_numbers = true;
  bool vibration = true;
  bool shake = true;            // of older versions; see `shake_lv`
  std::optional<int> shake_lv;  // 0 normal, 1 reduced, 2 off; ask `shake_level`
  int stick = 1;                // size 0 to 2
  bool stick_fixed = false;
  bool manual_aim = false;
  std::string lang = "en";
  int view = 100;                     // interface scale, percent
  int view_v = 0;                     // 2 once the scale has been converted to its current meaning
  int fov = 165;                      // camera zoom, percent
  bool fov_v2 = false;                // the zoom of older versions has been converted
  int pad = 0;                        // gamepad layout 0 to 2
  std::map<std::string, int> padmap;  // action to button; empty: as the layout has it
  int quality = 0;                    // effects: 0 automatic, 1 high, 2 medium, 3 low
  int perf = 0;                       // 0 normal, 1 saving, 2 minimal
  bool fps = false;
  bool stats_box = false;
  bool adaptive = true;  // difficulty follows the upgrades
  bool mono_bonus = false;
  int fx_op = 1;         // opacity of the player's effects: 100, 75, 50, 30 %
  int act_side = 0;      // action button: 0 right, 1 left
  int text_sz = 0;       // 0 to 2
  bool hw_mode = false;  // Halloween
  int win_mode = 0;      // 1: full screen
  int win_res = 0;       // window size 0 to 3
  Foreign foreign = {};

  int shake_level() const { return shake_lv.value_or(shake ? 0 : 2); }
  float shaking() const {  // what is left of the camera's shaking: 0 to 1
    const int level = shake_level();
    return level == 0 ? 1 : level == 1 ? 0.35f : 0;
  }
};

// Their names in the save, and the bounds of numbers: see save_fields.h.
template <class Visitor>
void list_fields(Visitor& visit, SettingsRecord& s) {
  visit("act_side", s.act_side, 0, 1);
  visit("adaptive", s.adaptive);
  visit("dmg_numbers", s.dmg_numbers);
  visit("fov", s.fov, 100, 200);
  visit("fov_v2", s.fov_v2);
  visit("fps", s.fps);
  visit("fx_op", s.fx_op, 0, 3);
  visit("hw_mode", s.hw_mode);
  visit("lang", s.lang);
  visit("manual_aim", s.manual_aim);
  visit("master", s.master, 0, 100);
  visit("mono_bonus", s.mono_bonus);
  visit("music", s.music, 0, 100);
  visit("mute", s.mute);
  visit("pad", s.pad, 0, 2);
  visit("padmap", s.padmap);
  visit("perf", s.perf, 0, 2);
  visit("quality", s.quality, 0, 3);
  visit("sfx", s.sfx, 0, 100);
  visit("shake", s.shake);
  visit("shake_lv", s.shake_lv, 0, 2);
  visit("stats_box", s.stats_box);
  visit("stick", s.stick, 0, 2);
  visit("stick_fixed", s.stick_fixed);
  visit("text_sz", s.text_sz, 0, 2);
  visit("vibration", s.vibration);
  visit("view", s.view, 60, 140);
  visit("view_v", s.view_v);
  visit("win_mode", s.win_mode, 0, 1);
  visit("win_res", s.win_res, 0, 3);
}
