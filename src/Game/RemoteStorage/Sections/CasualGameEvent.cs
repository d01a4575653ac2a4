/*
 * Counts of completed bonus puzzles by string key, stored under "Domain.CasualGameEvent".
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class CasualGameEvent : SubModel
    {
        public ObservableDictionary<string, int> NumBonusPuzzleCompletedMapping { get; } = [];
    }
}
