/*
 * A set of offers shown, stored as "localImpressions" under "Screen.WatchToEarn".
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class WatchToEarn : SubModel
    {
        public NestedObservableHashSet<WatchToEarnImpression> LocalImpressions { get; } = [];
    }
}
