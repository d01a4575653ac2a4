using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    /// <summary>What the player has paid for, and sees again without paying once more.</summary>
    public sealed class Helpers : SubModel
    {
        /// <summary>Boards that come anew with each start, by their seeds.</summary>
        public ObservableDictionary<long, HelpedBoard> Boards { get; } = [];

        /// <summary>Words that were better than his last one, by game.</summary>
        public ObservableDictionary<long, SeenWords> BetterWords { get; } = [];
    }
}
