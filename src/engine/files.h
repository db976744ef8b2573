#pragma once

// File access: the game's own files are only read; only the player's folder is written.

#include <cstddef>
#include <optional>
#include <string>

// Reads a file of the game such as "data/lang_en.json" or "assets/world/ball.png". Nothing if it is
// missing.
std::optional<std::string> read_game_file(const std::string& path);
void set_game_folder(const std::string& folder);  // searched first, for tests and automated runs

// The folder of the player's files; if none can be created, one in which writing fails. Tests and
// automated runs call `set_user_folder` first.
const std::string& user_folder();
void set_user_folder(const std::string& folder);

enum class ReadFault { none, missing, unreadable, too_large };
struct ReadResult {
  std::string bytes;
  ReadFault fault = ReadFault::none;
};
// `path` is used as it is, so it can be outside the game's folders.
ReadResult read_file(const std::string& path, size_t largest = size_t(64) << 20);

// Replaces a file atomically: the old content stays until the new one is complete and flushed.
// False if that failed, or if the new content may not survive a power cut.
bool replace_file(const std::string& path, const std::string& bytes);
// True if all of it has reached the disk. The old content is lost in any case.
bool write_file(const std::string& path, const std::string& bytes);

bool file_exists(const std::string& path);
// Also false if it was moved but may not survive a power cut.
bool move_file(const std::string& from, const std::string& to);
bool make_folder(const std::string& path);

// Locks a file or folder for this process, until it ends, releases it or locks another one. False
// if another process still holds it after `patience` seconds.
bool lock_file(const std::string& path, double patience = 0);
void unlock_file();
