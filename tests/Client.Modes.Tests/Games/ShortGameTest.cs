using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A partner asks for a game on the small board.</summary>
public sealed class ShortGameTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static IEnumerable<GameModel> ShortGames =>
        Root.GamesManager.ActiveGames.Where(static game => game.GameType == GameType.FastPlay);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_shows_the_time_for_the_move_and_leads_to_a_rematch()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.UserManager.CurrentUser is not null);
        // Tests leave out all hints at the board.
        ((ProtoDatabase)Root.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGameboard", PopupPriority = ["FastPlayToaster"] },
        ]);
        var player = Root.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                for (var games = 0; games < 5; games++)
                {
                    var partner = new HqxId(call.Options.Content.Rows<Partner>()[0].Id);
                    call.Feature<GameBook>().Open(call, partner, player, new CreateGameParams(), out var game);
                    // To have it played would need words, which this thread can't wait for.
                    call.Data.Run($"update games set is_over = 1 where id = {game!.Id}");
                    call.Tell(new GameEnded(game, player, [0, 0], IsGivenUp: false));
                }
                call.Feature<Schedule>().Hasten(call, "short_games.ask");
            })
            .Finish();
        _game.Until(() => ShortGames.Any(static game => game.IsLocalPlayersTurn));
        var first = ShortGames.Single();
        Root.GameUIManager.EnterGame(first, "games_list");
        _game.Until(() => _game.Stage.Has("StartOfGame/Accept"));
        _game.Stage.Run(1);
        Assert.Contains("You have 1 day for each move.", _game.Stage.Text("StartOfGame/Info"));
        _game.Tap("StartOfGame/Accept");
        _game.Until(() => Root.GameboardManager.GameboardState?.Simulation.Game == first);
        _game.Until(() => _game.Stage.Has("FastPlayInfo/Banner"));
        _game.Until(() => !_game.Stage.Has("FastPlayInfo/Banner"));
        _game.Tap("Time/Clock");
        _game.Until(() => _game.Stage.Has("FastPlayInfo/Banner"));
        _game.Stage.Run(1);
        Assert.True(_game.Stage.Has("FastPlayInfo/Banner") && _game.Stage.CanTap("Tools/Shuffle"));
        Assert.NotNull(_game.PlayWord(first));

        while (_game.PlayWord(first) is not null) { }
        _game.Skip("Result");
        _game.Tap("Panel/Again");
        _game.Until(() => ShortGames.Any(game => game != first));
        var second = ShortGames.Single();
        _game.Until(() => Root.GameboardManager.GameSimulation?.Game == second);
        _game.Until(static () => !Root.NavigationManager.IsNavigating.Value);
        Root.NavigationManager.NavigateTo(NavigationRoute.Games);
        _game.Until(() => FindSection(second) == GamesListSectionType.YourTurn);
        Assert.Equal(GamesListSectionType.CompletedGames, FindSection(first));
    }

    private static GamesListSectionType? FindSection(GameModel game) =>
        Root
            .GamesListManager.Sections.FirstOrDefault(section =>
                Enumerable.Range(0, section.Count()).Any(index => section.GetItemAtIndex(index) == game)
            )
            ?.Type;
}
