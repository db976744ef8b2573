#include "progress/save.h"

#include <algorithm>
#include <cstdio>
#include <ctime>

#include "content/roles.h"
#include "progress/handover.h"
#include "progress/save_code.h"
#include "progress/save_file.h"
#include "progress/save_text.h"

namespace {

constexpr const char* restored =
    "Tu última partida guardada faltaba o estaba dañada. Se ha recuperado la copia anterior.";
constexpr const char* lost =
    "No se ha podido leer tu partida guardada. El archivo se conserva con otro nombre y empiezas "
    "de nuevo.";
constexpr const char* not_written =
    "No se puede guardar la partida. Comprueba que queda espacio libre en el dispositivo.";

Save save;
bool loaded = false;
enum { clean, counted, changed } state = clean;
bool told_not_written = false;
std::string_view message;

void tell(const char* text) {
  message = text;
  std::fprintf(stderr, "%s\n", text);
}

Save fresh_save() {
  Save fresh;
  fresh.created = std::time(nullptr);
  fresh.selected = roles().default_species;
  return fresh;
}

// Once all creatures shared their upgrades. The partner of that time keeps them, if it has none of
// its own.
void share_out_old_upgrades(Save& old) {
  if (old.upgrades.any()) old.pup.try_emplace(old.selected, old.upgrades);
  old.upgrades = {};
}

// What older versions meant by the zoom and by the interface scale.
void correct_scales(SettingsRecord& settings) {
  if (!settings.fov_v2 && settings.fov == 140) settings.fov = 165;
  settings.fov_v2 = true;
  if (settings.view_v < 2) settings.view = 100;
  settings.view_v = 2;
}

void tidy(Save& read) {
  share_out_old_upgrades(read);
  if (read.mode_type == Type::none) read.mode_type = Type::fire;
  read.foreign.erase("item_block");  // now only the run knows blocked items
  std::erase_if(read.gp_moves, [](const std::string& id) { return id.starts_with("gp_"); });
  correct_scales(read.settings);
}

}  // namespace

void load_save() {
  loaded = true;
  state = clean;
  told_not_written = false;
  save = fresh_save();
  SaveFound found = read_save_file([](const std::string& text) {
    std::optional<Save> read = read_save(text, fresh_save());
    if (read) save = std::move(*read);
    return read.has_value();
  });
  if (found == SaveFound::backup) tell(restored);
  if (found == SaveFound::damaged) tell(lost);
  tidy(save);
  if (!save.gift_6h) {
    change_save().gift_6h = true;
    save.gcoins++;
    write_save();
  }
}

const Save& saved() {
  if (!loaded) load_save();
  return save;
}

Save& change_save() {
  saved();
  state = changed;
  return save;
}

Save& count_in_save() {
  saved();
  state = std::max(state, counted);
  return save;
}

void write_save() {
  if (save_file_failed() && !told_not_written) {
    tell(not_written);
    told_not_written = true;
  }
  if (state != changed) return;
  state = clean;
  write_save_file(text_of(save));
}

void finish_save() {
  if (state == counted || save_file_failed()) state = changed;
  write_save();
  finish_save_file();
}

void reset_save() {
  change_save() = fresh_save();
  correct_scales(save.settings);
  handover().last_run.reset();
}

std::string save_code() {
  saved();
  return to_code(text_of(save));
}

bool import_save(std::string_view code) {
  std::optional<std::string> text = from_code(code);
  std::optional<Save> read = text ? read_save(*text, fresh_save()) : std::nullopt;
  if (!read || text_of(*read).size() > largest_code) return false;
  tidy(*read);
  change_save() = std::move(*read);
  return true;
}

std::string_view take_save_message() {
  return std::exchange(message, {});
}
