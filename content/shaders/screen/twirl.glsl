// A ring that turns what lies under it.
#define TWIRL
#include "screen/wave"
