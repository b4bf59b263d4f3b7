#pragma once
#include "net/command.hpp"

namespace TaskProc {

struct Ret_Task {
    RECORD(Ret_Task);
    FIELD(New<Info_Task>, task);
};
inline constexpr Command<Ret_Task()> LookGuangGao{CmdCode::cmd_task_lookGuangGao};  // an advert was watched

bool isOpenDay7_Happy(const Player& = me);  // the seven-day carnival

}  // namespace TaskProc
