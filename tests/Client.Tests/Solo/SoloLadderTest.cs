using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Tests;

public sealed class SoloLadderTest : IDisposable
{
    private readonly TestGame _game = new();

    public SoloLadderTest()
    {
        _game.Open();
        _game.Tap("Guest");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_finds_the_first_opponent_among_the_games()
    {
        var cells = Enumerable.Range(1, 9).Select(static place => $"GamesSection_0{place}/Face/Line/Play").ToList();
        // It begins by itself, which moves the list.
        _game.Until(() => ModelRoot.Instance!.GamesManager.ActiveGames.Any(static game => game.IsSoloSeries));
        _game.Stage.Run(1);
        _game.Until(() => cells.Exists(_game.Stage.Has));
        _game.Tap(cells.Find(_game.Stage.Has)!);
        _game.Until(() =>
            ModelRoot.Instance!.GameboardManager.GameSimulation?.Game is GameModel { IsSoloSeries: true }
        );
    }

    [Fact]
    public void The_ladder_is_a_way_to_a_new_game()
    {
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.Until(() => _game.Stage.HasText("Got it"));
        _game.TapText("Got it");
        _game.Until(() => !_game.Stage.HasText("Got it"));
        _game.Tap("LadderCell_06/Card/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Stage.Run(2);
        Assert.True(_game.Stage.Has("Rack"));
    }

    [Fact]
    public void A_message_tells_of_the_new_ladder_and_leads_there()
    {
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => _game.Stage.HasText("New opponents, more stars, more prizes."));
        _game.Stage.Run(0.5f);
        _game.TapText("Play");
        _game.Until(() => _game.Stage.HasText("How the ladder works"));
    }
}
