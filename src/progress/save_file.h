#pragma once

// Reads and writes the save file, atomically and with a backup: "save.tmp" is written and flushed,
// "save.json" becomes "save.bak", "save.tmp" becomes "save.json". Whatever moment the game is
// killed in, one of the three is whole.

#include <functional>
#include <string>

enum class SaveFound { nothing, newest, backup, damaged };

// Offers the texts to `accept`, newest first, until it takes one. A file that it refuses is moved
// aside under another name and never written over.
SaveFound read_save_file(const std::function<bool(const std::string& text)>& accept);
// Only one running game writes it. When the other one has ended, it falls to this one, unless that
// one has saved since this one has read: then it is nobody's until it is read again.
enum class SaveOwner { this_game, another_game, nobody };
SaveOwner owner_of_save_file();
void release_save_file();  // after the last save: a game that starts now need not wait

// Another core writes it. Of several texts that wait only the newest is written.
void write_save_file(std::string text);
// Writes what still waits. False when the newest text has not reached the disk.
bool finish_save_file();
bool save_file_failed();  // at the last try

// A file of its own for a save that is about to be replaced: nothing ever writes over it.
bool keep_old_save(const std::string& text);
