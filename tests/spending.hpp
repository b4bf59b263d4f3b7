#pragma once

// The player who is signed in claims all that waits for him and spends all that he has, as the windows let him.
void spendAll();
