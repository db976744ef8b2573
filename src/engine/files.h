#pragma once

// File access: what belongs to the game is only read, the player's folder is written.

#include <cstddef>
#include <optional>
#include <string>

// A file of the game by its path, as "data/lang_en.json" or "assets/world/ball.png": made by the
// build or written by hand. Nothing when it is missing.
std::optional<std::string> read_game_file(const std::string& path);
void set_game_folder(const std::string& folder);  // to look there first: for tests and trial runs

// The folder of the player's files; where none can be made, one in which nothing can be written.
// `set_user_folder` comes first, in tests and trial runs.
const std::string& user_folder();
void set_user_folder(const std::string& folder);

enum class ReadFault { none, missing, unreadable, too_large };
struct ReadResult {
  std::string bytes;
  ReadFault fault = ReadFault::none;
};
// `path` is taken as it stands, so also a file outside the game.
ReadResult read_file(const std::string& path, size_t largest = size_t(64) << 20);

// The old content stays until the new one is whole, flushed and closed. False when it is still
// there, or when the new one may not survive a power cut.
bool replace_file(const std::string& path, const std::string& bytes);
// True when all of it has reached the disk. What stood there before is gone even if not.
bool write_file(const std::string& path, const std::string& bytes);

bool file_exists(const std::string& path);
// False also when it stands there but may not survive a power cut.
bool move_file(const std::string& from, const std::string& to);
bool make_folder(const std::string& path);

// For this program alone, until it ends, releases it or takes another. False when another program
// still has it after so many seconds.
bool take_file(const std::string& path, double patience = 0);
void release_file();
