#pragma once
#include <functional>
#include <string>

// Files of the content server: the design data, the word list. Each is kept on the device and requested again with its
// entity tag (ETag), so that an unchanged one costs only a few bytes.

// Both block: call them in the background. They return an empty text when the download fails.
std::string DownLoad(const std::string& url);  // keeps nothing
// A file that `isGood` refuses never replaces the kept one.
std::string DownLoadWithCache(const std::string& url, const std::function<bool(const std::string&)>& isGood = {});
