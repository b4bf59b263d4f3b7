#include "net/payProxy.hpp"

Items PayProxy::DeliverRet::items() const {
    Items all;
    for (const std::string& text : ret)
        for (const ItemVo& item : ParsItemContentStr(text)) all.push_back(item);
    return all;
}
