/*
 * Carries one person; two messages are equal when they hold the same FriendInfo object.
 */
namespace Ostrevia.Game;

public sealed record OpenFriendWindowOnFriendMessage(FriendInfo FriendInfo);
