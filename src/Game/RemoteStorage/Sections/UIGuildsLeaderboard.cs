/*
 * Flags for the leaderboard's introductions, stored under "Screen.GuildsLeaderboard".
 */
using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIGuildsLeaderboard : SubModel
    {
        /// <summary>
        /// The members here end in "Ftue" and the document's names in "FTUE". Camel case wouldn't
        /// bridge that, so each needs its attribute; without it the stored flag would be missed and
        /// read as false.
        /// </summary>
        [JsonProperty("hasSeenLeaderboardIntroFTUE")]
        public Observable<bool> HasSeenLeaderboardIntroFtue { get; } = new(false);

        [JsonProperty("hasSeenLeaderboardLeagueFTUE")]
        public Observable<bool> HasSeenLeaderboardLeagueFtue { get; } = new(false);

        [JsonProperty("hasSeenLeaderboardTrophyFTUE")]
        public Observable<bool> HasSeenLeaderboardTrophyFtue { get; } = new(false);

        [JsonProperty("hasSeenLeaderboardTrophyMomentFTUE")]
        public Observable<bool> HasSeenLeaderboardTrophyMomentFtue { get; } = new(false);

        [JsonProperty("hasSeenTrophyBoostFTUE")]
        public Observable<bool> HasSeenTrophyBoostFtue { get; } = new(false);
    }
}
