using Brisko.ObservableFramework;

namespace Lexaloo.Game;

public sealed partial class RemoteStorageModel
{
    public sealed class Puzzles : SubModel
    {
        /// <summary>What the player has done of the puzzles of the day, by the puzzle and what it is about.</summary>
        public ObservableDictionary<string, string> Notes { get; } = [];

        /// <summary>How much help came too late for the puzzle for which it was paid. It is there for the next one.</summary>
        public ObservableDictionary<string, int> HelpLeft { get; } = [];
    }
}
