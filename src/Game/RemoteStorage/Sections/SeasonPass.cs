using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class SeasonPass : SubModel
    {
        public Observable<bool> FtueSeen { get; } = new(false);
        public Observable<long?> LastSeasonStartedId { get; } = new(null);

        /// <summary>The season in which the player was told how the one before had ended.</summary>
        public Observable<long?> LastFarewellSeasonId { get; } = new(null);
        public Observable<long?> LastSeasonTimestamp { get; } = new(null);
    }
}
