#pragma once

class DesignData;
class IUserDataDefaultsProvider;
struct UserDataRuntime;

// A save can be older than the content: a table was shortened, a rock has gone, a room was built anew. Levels become
// the highest that there is, and a rock that nobody knows becomes the one that the room is designed with.
void FitToContent(UserDataRuntime& data, const DesignData& design, const IUserDataDefaultsProvider& defaults);
