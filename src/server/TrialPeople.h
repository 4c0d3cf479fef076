#pragma once

#include "server/Api.h"

namespace server {

/// On which all accounts of trial people are made.
inline const std::string TrialDevice = "trial people";

/// The accounts of 300 people with names and faces, for somebody who tries alone what needs others. They are
/// made when somebody asks for them for the first time.
std::vector<std::int32_t> TrialPeople(Desk& desk);

}  // namespace server
