using Lexaloo.Common.Observables;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class ReturningUser : SubModel
    {
        /// <summary>
        /// When the player was last here, in seconds of Unix time. There are several where one device hadn't said so yet when
        /// another did.
        /// </summary>
        public NestedObservableHashSet<long> Visits { get; } = [];
    }
}
