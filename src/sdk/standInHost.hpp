#pragma once
void offerStandInHost();  // accounts, adverts and payments on a machine without a host app
