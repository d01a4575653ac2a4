/*
 * Keeps a number for each cell seen by its string key, and a set of the hidden ones.
 */
using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIInbox : SubModel
    {
        public ObservableDictionary<string, long> CellsSeen { get; } = [];
        public NestedObservableHashSet<string> CellsHidden { get; } = [];
    }
}
