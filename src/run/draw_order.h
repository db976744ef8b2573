#pragma once

// Draw order of a run, from back to front. Everything in the world shares ORDER_WORLD, where the
// layers of the world decide, and then which foot is lower.
enum DrawOrder : int {
  // in the world
  ORDER_WORLD = 0,
  ORDER_LIGHT,       // over portals and dens
  ORDER_SUPER_MOVE,  // above the enemies that it hits
  ORDER_DANGER,      // warnings, and health bars of bosses
  ORDER_PARTNER,     // so that controlled creatures stay visible in a crowd
  ORDER_PLAYER,
  ORDER_SHIELD,
  ORDER_SKY,  // what falls, flies by, or flares up around the player
  ORDER_AIM,

  // on the screen
  ORDER_TINT,      // night, weather, the darkness of a super move
  ORDER_FLOATERS,  // numbers and texts that rise from the world
  ORDER_HUD,
  ORDER_MINIMAP,
  ORDER_STICK,
  ORDER_SLOTS,
  ORDER_BUTTONS,
  ORDER_NOTICES,  // banners, titles, toasts
  ORDER_CINEMATIC,
  ORDER_CARDS,
  ORDER_SHOP
};
