#pragma once
class Batch;

void paint(Batch&);  // all that can be seen of the scene's controls, after their layout
