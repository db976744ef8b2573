#pragma once

// Reads and writes the save file, atomically and with a backup: "save.tmp" is written and flushed,
// "save.json" becomes "save.bak", "save.tmp" becomes "save.json". Whenever the game is killed, one
// of the three is intact.

#include <functional>
#include <string>

enum class SaveFound { nothing, newest, backup, damaged };

// Passes the texts to `accept`, newest first, until it accepts one. Rejected files are renamed and
// never overwritten.
SaveFound read_save_file(const std::function<bool(const std::string& text)>& accept);
// Only one running instance writes the file. When that one ends, this one takes over, unless the
// file has changed since it was read: then it must be read again first.
enum class SaveOwner { this_game, another_game, nobody };
SaveOwner owner_of_save_file();
bool owns_save_file();     // without taking over
void release_save_file();  // after the last save, so that a new instance needn't wait

// Written on another thread. If several texts are waiting, only the newest is written.
void write_save_file(std::string text);
// Writes what is still waiting. False if the newest text has not reached the disk.
bool finish_save_file();
bool save_file_failed();  // at the last try

// Keeps a copy of a save that is about to be replaced: "save.old-1.json" is the newest of five.
bool keep_old_save(const std::string& text);
