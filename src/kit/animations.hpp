/*
 * Hands the kit's table of named animations to the engine.
 */
#pragma once
void useKitAnimations();
