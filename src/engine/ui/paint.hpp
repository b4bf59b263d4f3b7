#pragma once
class Batch;
struct Node;

void paint(Node& root, Batch&);  // after its layout
