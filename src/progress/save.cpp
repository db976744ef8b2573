#include "progress/save.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <deque>
#include <utility>

#include "content/languages.h"
#include "content/roles.h"
#include "content/tiers.h"
#include "engine/device.h"
#include "progress/handover.h"
#include "progress/missions_internal.h"
#include "progress/save_code.h"
#include "progress/save_file.h"
#include "progress/save_text.h"
#include "progress/settlement.h"

namespace {

constexpr std::string_view RESTORED =
    "Tu última partida guardada faltaba o estaba dañada. Se ha recuperado la copia anterior.";
constexpr std::string_view LOST =
    "No se ha podido leer tu partida guardada. El archivo se conserva con otro nombre y empiezas "
    "de nuevo.";
constexpr std::string_view OPEN_TWICE =
    "El juego ya está abierto en otra ventana. Ciérrala: hasta entonces, aquí no se guarda nada.";
constexpr std::string_view NOT_WRITTEN =
    "No se puede guardar la partida. Comprueba que queda espacio libre en el dispositivo.";
constexpr std::string_view NOTHING_KEPT =
    "Este navegador no guarda nada aquí: quizá sea una ventana privada. Lo que hagas se perderá al "
    "cerrarla.";
constexpr std::string_view NOT_WRITTEN_AT_THE_END =
    "La partida no se ha podido guardar. Libera espacio en el dispositivo y pulsa OK: lo "
    "intentaremos otra vez.";
constexpr std::string_view OPEN_TWICE_TILL_THE_END =
    "El juego estaba abierto en otra ventana. Lo que has hecho en esta no se ha guardado.";
constexpr std::string_view NO_CODE = "Código no válido";

constexpr std::chrono::seconds RETRY_INTERVAL{5}, TAKE_OVER_INTERVAL{1}, NOTICE_TIME{3};

Save save;
bool loaded = false;
enum { clean, counted, changed } state = clean;
using Clock = std::chrono::steady_clock;
Clock::time_point tried;  // time of the last attempt to write
// When to try again to take over from another instance. In a browser the clock starts with the
// page.
constexpr Clock::time_point AT_ONCE = Clock::time_point::min();
Clock::time_point take_over_at = AT_ONCE;
// When changes were last dropped for what another instance had saved.
constexpr Clock::time_point NEVER = Clock::time_point::min();
Clock::time_point dropped_at = NEVER;
bool reloaded = false;
bool told_not_written = false;
std::deque<std::string_view> messages;
std::vector<RunResult> unsaved_runs;  // finished while another instance owns the file
// The run that the other instance had stored when the file was read. It may still be going on.
std::optional<RunResult> run_elsewhere;

void tell(std::string_view text) {
  messages.push_back(text);
}

// Reports a failed write once, and repeats it every few seconds.
void retry_after_failure() {
  bool failed = save_file_failed();
  if (failed && !told_not_written) tell(can_keep_files() ? NOT_WRITTEN : NOTHING_KEPT);
  told_not_written = failed;
  if (failed && Clock::now() > tried + RETRY_INTERVAL) state = changed;
}

Save fresh_save() {
  Save fresh;
  fresh.created = std::time(nullptr);
  fresh.selected = roles().default_species;
  fresh.settings.language = first_language();
  return fresh;
}

// In old saves all creatures shared their upgrades. They are given to the selected creature, unless
// it has its own.
void share_out_old_upgrades(Save& old) {
  if (old.shared_upgrades.any()) old.upgrades.try_emplace(old.selected, old.shared_upgrades);
  old.shared_upgrades = {};
}

// Converts the zoom and the interface scale of old saves.
void correct_scales(SettingsRecord& settings) {
  if (!settings.camera_zoom_converted && settings.camera_zoom == 140) settings.camera_zoom = 165;
  settings.camera_zoom_converted = true;
  if (settings.interface_scale_version < 2) settings.interface_scale = 100;
  settings.interface_scale_version = 2;
}

// The first capsule coin is a gift. False if this save had it already.
bool give_first_coin(Save& to) {
  if (std::exchange(to.got_capsule_gift, true)) return false;
  ++to.capsule_coins;
  return true;
}

void tidy(Save& read) {
  share_out_old_upgrades(read);
  correct_scales(read.settings);
  recognise(read.missions);
  if (read.tower_start < 1 || read.tower_start > TOWER_FLOORS) read.tower_start = 1;
  read.foreign.erase("item_block");  // obsolete
  std::erase_if(read.capsule_moves, [](const std::string& id) { return id.starts_with("gp_"); });
}

// Loads the other instance's save, and adds the runs that were finished here. Their reports have
// been shown, unlike that of a run in which the other was closed.
void join_newer_save() {
  std::vector<RunResult> own = std::exchange(unsaved_runs, {});
  std::optional<RunResult> current = std::move(save.run);
  if (state == changed) dropped_at = Clock::now();
  load_save();
  settle_stored_run();
  Handover shown = handover();
  for (RunResult& run : own) settle_run(std::move(run));
  if (current) store_run(std::move(*current));
  handover() = std::move(shown);
  reloaded = true;
}

// The other instance was closed, and has not saved anything since this one read the file.
void settle_run_elsewhere() {
  std::optional<RunResult> current = std::exchange(save.run, std::exchange(run_elsewhere, {}));
  settle_stored_run();
  if (current) store_run(std::move(*current));
  reloaded = true;
}

// Returns an error message, or an empty text.
std::string_view replace_save(Save other) {
  if (!acquire_save()) return OPEN_TWICE;
  if (!keep_old_save(text_of(save))) return NOT_WRITTEN;
  tidy(other);
  give_first_coin(other);
  other.run.reset();  // unfinished runs belong to the other device
  change_save() = std::move(other);
  handover().announcements.clear();
  handover().last_run.reset();
  handover().earned_coins = 0;
  return {};
}

}  // namespace

void load_save() {
  loaded = true;
  reloaded = false;
  unsaved_runs.clear();
  run_elsewhere.reset();
  state = clean;
  told_not_written = false;
  messages.clear();
  save = fresh_save();
  SaveFound found = read_save_file([](const std::string& text) {
    std::optional<Save> read = read_save(text, fresh_save());
    if (read) save = std::move(*read);
    return read.has_value();
  });
  if (owner_of_save_file() != SaveOwner::this_game) {
    tell(OPEN_TWICE);
    run_elsewhere = std::exchange(save.run, {});
  } else if (found == SaveFound::backup) {
    tell(RESTORED);
  } else if (found == SaveFound::damaged) {
    tell(LOST);
  }
  tidy(save);
  if (give_first_coin(save)) {
    state = changed;
    write_save();
  }
}

bool acquire_save() {
  SaveOwner owner = owner_of_save_file();
  if (owner == SaveOwner::nobody) {
    join_newer_save();
    owner = owner_of_save_file();
  }
  if (owner != SaveOwner::this_game) return false;
  unsaved_runs.clear();
  if (run_elsewhere) settle_run_elsewhere();
  return true;
}

void keep_for_newer_save(const RunResult& run) {
  unsaved_runs.push_back(run);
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

Save& change_save_later() {
  saved();
  state = std::max(state, counted);
  return save;
}

void write_save() {
  retry_after_failure();
  const Clock::time_point now = Clock::now();
  if (now < take_over_at) return;
  if (!acquire_save()) {
    take_over_at = now + TAKE_OVER_INTERVAL;
    return;
  }
  if (state != changed) return;
  state = clean;
  tried = now;
  write_save_file(text_of(save));
}

bool finish_save() {
  if (state == counted || save_file_failed()) state = changed;
  take_over_at = AT_ONCE;  // there may be no later
  write_save();
  return finish_save_file() && state == clean;
}

std::string_view close_save() {
  // With nothing of its own to save, this instance leaves the other's save as it is. The next start
  // shows the report of a run in it.
  if (!owns_save_file() && state != changed) return {};
  if (!finish_save()) return acquire_save() ? NOT_WRITTEN_AT_THE_END : OPEN_TWICE_TILL_THE_END;
  release_save_file();
  // A player who closes both windows at once has not seen the other's save appear in this one.
  const bool unnoticed = Clock::now() < std::exchange(dropped_at, NEVER) + NOTICE_TIME;
  return unnoticed ? OPEN_TWICE_TILL_THE_END : std::string_view();
}

bool take_save_reload() {
  return std::exchange(reloaded, false);
}

std::string save_code() {
  saved();
  return to_code(text_of(save));
}

std::string_view import_save(std::string_view code) {
  saved();
  std::optional<std::string> text = from_code(code);
  std::optional<Save> read = text ? read_save(*text, fresh_save()) : std::nullopt;
  if (!read || text_of(*read).size() > MAX_CODE_BYTES) return NO_CODE;
  return replace_save(std::move(*read));
}

std::string_view reset_save() {
  saved();
  Save fresh = fresh_save();
  fresh.settings = save.settings;
  return replace_save(std::move(fresh));
}

std::string_view take_save_message() {
  if (messages.empty()) return {};
  std::string_view first = messages.front();
  messages.pop_front();
  return first;
}
