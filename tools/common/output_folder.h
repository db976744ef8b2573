#pragma once

// The folder that a painter fills. The game finds whatever lies there, so that what earlier recipes
// have left must go.

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <string>
#include <vector>

class OutputFolder {
 public:
  explicit OutputFolder(std::filesystem::path home) : home_(std::move(home)) {}

  // False if that failed. Can be called on several threads.
  bool write(const std::string& path, const std::string& bytes) {
    const std::filesystem::path file = home_ / path;
    std::error_code ignored;  // an error shows when the file is written
    std::filesystem::create_directories(file.parent_path(), ignored);
    {
      std::lock_guard lock(mutex_);
      written_.insert(file);
    }
    std::ofstream out(file, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    return bool(out.flush());
  }

  // Removes all that was not written from a folder inside it.
  void remove_others(const std::string& folder) const {
    std::error_code ignored;  // also for folders that aren't empty
    std::vector<std::filesystem::path> others;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(home_ / folder, ignored))
      if (!written_.contains(entry.path())) others.push_back(entry.path());
    std::ranges::reverse(others);  // folders come after what is in them
    for (const std::filesystem::path& other : others) std::filesystem::remove(other, ignored);
  }

 private:
  std::filesystem::path home_;
  std::mutex mutex_;
  std::set<std::filesystem::path> written_;
};
