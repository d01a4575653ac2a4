/*
 * One time in seconds, under "Domain.AutoStartFriends", 0 until it is set.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class AutoStartFriends : SubModel
    {
        public Observable<long> LastAutostartFriendCreateTimestampInSeconds { get; } = new(0);
    }
}
