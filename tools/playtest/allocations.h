#pragma once

// The number of memory allocations since the start of the program.
long allocations();
