#pragma once

// Where the coins and pulls of a career come from.

#include <map>
#include <set>
#include <string>

struct Money {
  int coins = 0, pulls = 0;  // a ten-ticket counts as ten pulls
};

class Ledger {
 public:
  Ledger() { look(); }

  // Books what has been earned since the last look. Goals that were reached meanwhile are booked
  // under their own names, the rest under `source`. `spent` is what went away in that time.
  void book(const std::string& source, Money spent = {});
  void look();  // after buying: leaves out what changed since the last time
  void print() const;

 private:
  void add(const std::string& source, Money money);
  Money book_goals();

  Money purse_;
  std::set<std::string, std::less<>> goals_;  // those booked already, by their ids
  std::map<std::string, Money> sources_;
};
