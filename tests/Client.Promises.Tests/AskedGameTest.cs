using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>A new game is asked for in a dialog, and takes a while to come.</summary>
public sealed class AskedGameTest : IDisposable
{
    private static readonly Deed InTalk = new("a rematch in a talk", OpenTalk, Deeds.Tap("Over/Rematch"));

    private TestGame? _game;

    public void Dispose() => _game?.Dispose();

    [Theory]
    [InlineData("a new game")]
    [InlineData("a super-score game")]
    [InlineData("the match of the day")]
    [InlineData("a rematch in a talk")]
    public void The_dialog_stays_until_the_opponents_card_covers_it(string name)
    {
        var deed = Deeds.All.Append(InTalk).Single(deed => deed.Name == name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        _game.Settle();
        var dialogs = ModelRoot.Instance!.DialogManager.DialogStack;
        var asked = dialogs.TopDialog.Value!;
        SlowLine.Steady = 0.4;
        deed.Tap(_game);
        _game.Until(() =>
        {
            var isThere = dialogs.AllDialogs.Any(static dialog => dialog.ViewModel is IStartOfGameViewModel);
            Assert.True(isThere || asked.DialogState.Value == DialogLifecycle.Active);
            return isThere;
        });
        SlowLine.Steady = null;
        _game.Until(static () =>
            BoardPlay.IsIdle && ModelRoot.Instance!.DialogManager.DialogStack.AllDialogs.Count == 0
        );
    }

    [Fact]
    public void Who_wants_a_rematch_that_the_other_one_has_asked_for_is_led_to_that()
    {
        _game = InTalk.MakeGame();
        InTalk.Begin(_game);
        var games = ModelRoot.Instance!.GamesManager;
        var ben = games.AllGames.Single(static game => game.Opponent?.DisplayName == "Ben").Opponent!;
        var asked = _game.BeginGameOf(ben.HqxId, 1);
        _game.Until(() => games.ActiveGames.Any(game => game.Opponent == ben));
        InTalk.Tap(_game);
        _game.Until(() => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value == asked && BoardPlay.IsIdle);
        _game.AwaitAnswers();
        Assert.Single(games.ActiveGames, game => game.Opponent == ben);
    }

    /// <param name="taps">Whether the game is only begun by the deed.</param>
    [Theory]
    [InlineData("a new game", true)]
    [InlineData("a declined game", false)]
    [InlineData("a power on the ladder", false)]
    public void A_link_to_a_tab_leads_past_what_he_is_asked_on_the_way_to_a_game(string name, bool taps)
    {
        var deed = Deeds.Find(name);
        _game = deed.MakeGame();
        deed.Begin(_game);
        if (taps)
            deed.Tap(_game);
        _game.Until(() => _game.Stage.Has("StartOfGame") || _game.Stage.HasText("Take it"));
        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=navigate&lx_screen=store");
        _game.Until(() => _game.Stage.CanTap("CoinPack_01/Buy"));
        _game.Stage.Run(4);
        Assert.True(_game.Stage.CanTap("CoinPack_01/Buy"));
    }

    /// <summary>Of a game that is over, whose result he has seen.</summary>
    private static void OpenTalk(TestGame game)
    {
        var begun = PeopleDeeds.BeginWithBen(game);
        game.PlayWord(begun);
        game.Tap("Tools/More");
        game.Tap("Menu/Resign");
        game.Tap("StandardDialog/Primary");
        game.Skip("Result");
        game.Tap("Result/ToGames");
        game.UntilHome();
        ModelRoot.Instance!.GameUIManager.EnterGame(begun, "test");
        game.Tap("Chat/Button");
        game.Tap("CommunityGuidelines/Main");
        game.Until(() => game.Stage.CanTap("Over/Rematch"));
    }
}
