#pragma once

class DesignData;
class IUserDataDefaultsProvider;
struct UserDataRuntime;

// A save can be older than the content: a table was shortened, a rock has gone or is softer, a room was built anew.
// Levels become the highest that there is, a rock that nobody knows becomes the one that the room is designed with, and
// none is harder than a new one: else it looks whole until most of the work is done.
void FitToContent(UserDataRuntime& data, const DesignData& design, const IUserDataDefaultsProvider& defaults);
