/*
 * Stored under "Screen.SeasonPass", apart from the SeasonPass section, which has
 * "Domain.SeasonPass" and a type of its own.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class SeasonPassUI : SubModel
    {
        public Observable<bool> HasSeenSeasonPassIntroFtue { get; } = new(false);
        public Observable<int> RewardsPassPlusLastSkippedToDisplayTier { get; } = new(0);
    }
}
