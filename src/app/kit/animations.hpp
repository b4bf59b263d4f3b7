/*
 * Declares the setup call that startKit makes before anything else.
 */
#pragma once
void useKitAnimations();
