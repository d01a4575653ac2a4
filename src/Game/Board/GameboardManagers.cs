/*
 * Registers the board's manager and the word finder's with the manager table, and lets callers
 * read both straight from the model root.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Game;

public static class GameboardManagers
{
    extension(ModelRoot root)
    {
        public GameboardManager GameboardManager => root.Get<GameboardManager>();
        public WordFinderManager WordFinderManager => root.Get<WordFinderManager>();
    }

    /// <summary>
    /// Haptics are passed as a function, which GameboardManager calls anew for each activated game;
    /// null there means a board without them.
    /// </summary>
    public static ManagerTable AddGameboard(this ManagerTable table) =>
        table
            .Add(static root => new GameboardManager(
                root.Plenk.Get<IProtoDatabase>(),
                root.GamesManager,
                root.Find<IMovesManager>()!,
                root.Find<IDictionaryContent>()!,
                () => root.Find<IHapticsManager>(),
                root.NewChance()
            ))
            .Add(static root => new WordFinderManager(root.GameboardManager, () =>
                root.Managers.OfType<IWordSearchStep>()
            ));
}
