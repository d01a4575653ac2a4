using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Purchases : SubModel
    {
        /// <summary>The store's names of what the player was told comes later. A log-out doesn't forget them.</summary>
        public NestedObservableHashSet<string> OnTheirWay { get; } = [];
    }
}
