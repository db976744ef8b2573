#pragma once

// The merchant's shop, a full-screen panel while the run is paused. After a purchase it closes by
// itself.

#include "engine/ui/ui.h"

struct Run;
enum class Ware : uint8_t;

class ShopPanel {
 public:
  explicit ShopPanel(Run& run);

  void take(const Event& event);
  void step(float dt);
  void draw(Canvas& canvas) const;
  bool is_left() const { return leaves_in_ <= 0; }
  const Ui& ui() const { return ui_; }

 private:
  void fill();  // again after each purchase
  void fill_page();
  void focus_first();
  void align_pictures();
  void fill_head(Control& head);
  void fill_ware(Control& in, int i);
  void describe(Control& in, Ware ware, int i, bool dim);
  void fill_ways(Control& ways);
  void fill_owned(Control& in);
  void buy_ware(int i);
  void change();
  void leave() { leaves_in_ = 0; }

  Run& run_;
  Ui ui_;
  Control *stall_ = nullptr, *page_ = nullptr;
  Control* owned_ = nullptr;  // the list on the stall; null without any wares
  float text_size_ = 0;       // smaller where there is little room
  // The largest so far, so that shorter words don't move the layout.
  float speech_height_ = 0;
  float age_ = 0;           // seconds since it opened
  float changed_at_ = -1;   // when the offers were last changed
  float leaves_in_ = 1e9f;  // seconds
};

struct Shop {
  std::unique_ptr<ShopPanel> open;  // null while it is closed
};

void open_shop(Run& run);
bool take_shop(Run& run, const Event& event);  // true if it was handled
void update_shop(Run& run, float dt);
void draw_shop(Canvas& canvas, const Run& run);  // covers everything while it is open
