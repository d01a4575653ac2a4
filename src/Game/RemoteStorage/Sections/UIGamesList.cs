using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class UIGamesList : SubModel
    {
        /// <summary>What the player has taken off the list.</summary>
        public NestedObservableHashSet<long> HiddenGames { get; } = [];

        /// <summary>Games of whose end the player knows.</summary>
        public NestedObservableHashSet<long> SeenEnds { get; } = [];

        /// <summary>Games to which the player was invited, and has agreed, before his first move there.</summary>
        public NestedObservableHashSet<long> AcceptedInvites { get; } = [];
    }
}
