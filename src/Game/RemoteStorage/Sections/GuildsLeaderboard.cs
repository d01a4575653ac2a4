using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class GuildsLeaderboard : SubModel
    {
        public Observable<long?> CurrentMemberLastSeenGuildLeaderboardScore { get; } = new(null);

        /// <summary>When the week ends to which that belongs, in seconds of Unix time.</summary>
        public Observable<long?> CurrentMemberLastSeenWeekEnd { get; } = new(null);
        public Observable<long?> LastSessionRecordedTimestamp { get; } = new(null);
    }
}
