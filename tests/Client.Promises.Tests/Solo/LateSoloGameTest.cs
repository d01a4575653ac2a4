using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class LateSoloGameTest : IDisposable
{
    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData(Cut.BeforeRequest)]
    [InlineData(Cut.Offline)]
    public void Whose_next_game_came_late_goes_on_to_it_from_the_result_of_the_last(Cut cut)
    {
        var deed = Deeds.All.Single(static deed => deed.Name == "a solo game for a ticket");
        _game = deed.MakeGame();
        deed.Begin(_game);
        using var expected = new RecordedLog();
        _game.NextCut = _ => cut;
        if (cut == Cut.Offline)
            _game.Until(static () => !ModelRoot.Instance!.IsOnline.Value);
        _game.Tap("Next");
        _game.Until(() => _game.Stage.HasText("On its way"));
        _game.NextCut = static _ => Cut.None;
        _game.Until(static () => Next is not null);
        _game.Stage.Run(2);
        if (_game.Stage.HasText("OK"))
            _game.TapText("OK");
        _game.Tap("Next");
        _game.Until(static () => ModelRoot.Instance!.GameboardManager.GameSimulation?.Game == Next);
    }

    private static GameModel? Next =>
        ModelRoot.Instance!.GamesManager.ActiveGames.FirstOrDefault(static game =>
            game is { IsSoloSeries: true, GameData.GoalIndex: 1 }
        );
}
