/*
 * Games passed over after a turn, with a record for each key.
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class AfterTurn : SubModel
    {
        public NestedObservableDictionary<long, AfterTurnIgnoredGame> IgnoredGames { get; } = [];
    }
}
