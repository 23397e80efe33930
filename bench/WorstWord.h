#pragma once

// Opens a 9 × 9 board of coloured tiles, with boxes, moss and rockets between them, and draws the word that sets all of it off on the next
// step.
void drawWorstWord();
