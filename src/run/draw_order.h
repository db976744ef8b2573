#pragma once

// What lies over what in a run, from the back to the front. Everything that stands or lies on the
// land shares the first place: there the layers of the world decide, and then whose foot is lower.
enum DrawOrder : int {
  // in the world
  ORDER_WORLD = 0,
  ORDER_LIGHT,       // over portals and dens
  ORDER_SUPER_MOVE,  // above all who are struck
  ORDER_DANGER,      // what is about to hurt the player, and how bosses are doing
  ORDER_PARTNER,     // nobody who is steered is lost among others
  ORDER_PLAYER,
  ORDER_SHIELD,
  ORDER_SKY,  // what falls, flies by, or flames up around the player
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
