#pragma once
#include <functional>
#include <string>

// Files of the content server: the design data, the word list. Each is kept on the device and asked for again by its
// entity tag, so that one that didn't change costs a few bytes.

// Blocks: call it in the background. Empty when the file can't be had. What `isGood` refuses takes no good copy's
// place.
std::string DownLoadWithCache(const std::string& url, const std::function<bool(const std::string&)>& isGood = {});
