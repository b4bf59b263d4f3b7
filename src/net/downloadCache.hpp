#pragma once
#include <string>

// Files of the content server: the design data, the word list. Each is kept on the device and asked for again by its
// entity tag, so that one that didn't change costs a few bytes.

// Blocks: call it in the background. Empty when the file can't be had.
std::string DownLoadWithCache(const std::string& url);
void forgetDownload(const std::string& url);  // the kept copy turned out to be broken
