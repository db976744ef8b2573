#pragma once

// The tower: floor by floor upwards, each with a boss of its own, and pacts to choose between them.

struct Run;

struct Tower {};
