using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Who has played a word that is celebrated goes on, whatever is still shown of it.</summary>
public sealed class QuickPlayerTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static bool IsCelebrated => Root.CelebratoryMomentsManager.IsAnimatingCelebratoryMoment.Value;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Header/Back", false)]
    [InlineData("Header/Back", true)]
    [InlineData("Tools/Main", false)]
    [InlineData("Tools/Main", true)]
    public void A_tap_leads_where_it_was_meant_and_ends_the_celebration(string way, bool isEarly)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var id = _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 3);
        _game.Until(() => Root.GamesManager.GetGame(id) is { Moves.Count: 3 });
        var game = Root.GamesManager.GetGame(id)!;
        _ = Root.GameUIManager.EnterGame(game, "test", showChat: false);
        _game.AwaitTurn(game);
        Root.CelebratoryMomentsManager.FindSpecificCelebration(CelebrationType.Point100)!.Target = 1;
        Assert.True(BoardPlay.LayWord(points: 10));
        _game.Tap("Tools/Play");
        if (isEarly)
            _game.Stage.Run(0.7f);
        else
            _game.Until(static () => IsCelebrated);
        _game.Stage.Run(0.1f);
        Assert.Equal(isEarly, !IsCelebrated);

        _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find(way)));
        _game.Stage.Passed += () => Assert.False(IsCelebrated);
        if (way == "Header/Back")
            _game.Until(static () => Root.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Games);
        else
            _game.Until(() => _game.Stage.HasText("While you wait"));
    }
}
