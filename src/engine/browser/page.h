#pragma once

// The engine in a browser: each source in this folder replaces the one with the same name in
// src/engine. They call the JavaScript in tools/web/page, and are called by it.

void take_over_files();  // called between two frames: runs the callbacks of downloaded files
