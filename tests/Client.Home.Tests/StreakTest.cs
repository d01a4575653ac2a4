using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation;

namespace Lexaloo.Tests;

public sealed class StreakTest : IDisposable
{
    private static readonly HqxId Hoot = new(1001);

    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <summary>The game's days begin at 07:00.</summary>
    [Fact]
    public async Task A_flame_that_is_about_to_go_out_burns_on_as_soon_as_the_player_has_moved()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var creating = Root.GamesManager.CreateStandardGame(Hoot, GameCreateType.DiscoverBeginner, GameType.Classic);
        _game.Until(() => creating.IsCompleted);
        var game = (await creating)!;
        var evening = _game.Clock.GetUtcNow();
        Play(game);
        _game.GoTo(evening.AddDays(1));
        Play(game);
        _game.Until(() => Root.StreaksUIManager.GetStreakForID(Hoot) == 2);
        Root.Find<IGameUIManager>()!.EnterGame(game, "test");
        _game.PlayWord(game);

        _game.GoTo(new DateTimeOffset(evening.Date, TimeSpan.Zero).AddDays(3).AddHours(4.5));
        WaitForTurn(game);
        _game.Until(() => Root.StreaksUIManager.IsStreakExpiringForUser(Hoot));
        Root.Find<IGameUIManager>()!.EnterGame(game, "test");
        _game.PlayWord(game);
        _game.Until(() => !Root.StreaksUIManager.IsStreakExpiringForUser(Hoot));
        Assert.Equal(3, Root.StreaksUIManager.GetStreakForID(Hoot));
    }

    /// <summary>Both move.</summary>
    private void Play(GameModel game)
    {
        Root.Find<IGameUIManager>()!.EnterGame(game, "test");
        _game.PlayWord(game);
        WaitForTurn(game);
        _game.Settle();
    }

    private void WaitForTurn(GameModel game) =>
        _game.Until(() =>
        {
            _game.Backend.Do(static call => call.Feature<Schedule>().Hasten(call, "partners.move"));
            return game.IsLocalPlayersTurn;
        });
}
