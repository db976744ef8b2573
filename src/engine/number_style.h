#pragma once

// What `fill` writes before decimals: a point, until a language wants a comma.
void set_decimal_sign(char sign);
