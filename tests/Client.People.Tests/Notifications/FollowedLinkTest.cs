/*
 * Follows links into the game, both while it runs and as the way it is started, and checks where
 * the player ends up and what is left on the screen. Follow hands a link to the running game's
 * DeepLinkManager, so the game has to be open; a link for a start goes to TestGame.Open instead.
 * The tests for new players set GuidesNewPlayers before they open the game, and expect the list of
 * opponents once the link's errand is over.
 */
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class FollowedLinkTest : IDisposable
{
    private const string Puzzle = "?lx_action=navigate&lx_screen=guilds_daily_puzzle";

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Who_clicks_twice_goes_there_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Follow(Puzzle);
        _game.Stage.Run(0.3f);
        // Comes 0.3 seconds after the first, so one dialog has to serve both: it is closed once,
        // and no second may follow.
        Follow(Puzzle);
        _game.Tap("FTUEDialog/Continue");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        _game.AwaitAnswers();
        Assert.False(_game.Stage.Has("FTUEDialog"));
    }

    [Fact]
    public void Who_has_been_there_and_clicks_again_goes_there_again()
    {
        const string inbox = "?lx_action=navigate&lx_screen=inbox";
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Follow(inbox);
        // The way back in between is what makes the second click count, though the link is the
        // same as before.
        _game.Stage.Run(0.9f);
        _game.Back();
        _game.UntilHome();
        Follow(inbox);
        _game.Until(() => _game.Stage.Has("Inbox"));
    }

    [Fact]
    public void Who_clicks_another_one_finds_nothing_of_the_first_over_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // The link opens a dialog for buying, so the pass has to be for sale before it is
        // followed.
        _game.Until(static () => ModelRoot.Instance!.RewardsPassManager.IsVipForSale);
        Follow("?lx_action=navigate&lx_screen=season_pass&lx_section=rewards_pass_purchase_dialog");
        _game.Until(() => _game.Stage.Has("PassPurchase"));
        Follow("?lx_action=navigate&lx_screen=events_tab");
        _game.Until(static () =>
            ModelRoot.Instance!.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Events
        );
        _game.Settle();
        Assert.False(_game.Stage.Has("PassPurchase"));
    }

    [Theory]
    [InlineData("?lx_action=navigate&lx_screen=dedid_adozav", "The tower is closed")]
    [InlineData("?lx_action=navigate&lx_screen=one_word", "This isn’t open now")]
    [InlineData("?lx_action=navigate&lx_screen=your_month_in_words", "No report yet")]
    public void Who_was_told_that_one_leads_nowhere_reads_no_more_of_it_where_another_leads(string link, string told)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Follow(link);
        _game.Until(() => _game.Stage.HasText(told));
        // This link leads to a board, so a message of the first would now lie over a game.
        Follow("?lx_action=create&lx_user_id=1001");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Settle();
        Assert.False(_game.Stage.HasText(told));
    }

    [Fact]
    public void Who_looks_at_the_opponent_to_whom_a_link_has_led_comes_back_from_him()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var game = _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 1);
        // Leaves home first, so that the link has to lead there from another page.
        _game.Tap("Bar/Profile");
        Follow($"?lx_action=game&lx_game_id={game}");
        _game.Tap("StartOfGame/Players/Other");
        _game.Tap("PlayerCard_01/Panel/Profile");
        _game.Tap("OpponentProfile/Bar/Back");
        // Only if the way back from the profile ends at the start of the game can this be tapped.
        _game.Tap("StartOfGame/Accept");
        _game.Until(static () => BoardPlay.IsIdle);
    }

    [Fact]
    public void Who_is_to_type_a_code_is_asked_before_a_notice_leads_him_away()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.AskForCode();
        _game.Until(() => _game.Stage.Has("Code"));
        Follow("?lx_action=navigate&lx_screen=inbox");
        // Turning the question down must leave the code's page as it was, as the code is typed
        // there next.
        _game.TapText("Stay here");
        _game.TypeCode();
        _game.Until(static () => !ModelRoot.Instance!.LoginManager.IsGuestUser);
    }

    [Fact]
    public void Who_is_new_and_comes_by_a_link_finds_opponents_among_his_games()
    {
        _game.GuidesNewPlayers = true;
        _game.Open(link: Puzzle);
        _game.Tap("Guest");
        _game.Tap("FTUEDialog/Continue");
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        _game.Tap("PuzzleScreen/Screen/Sheet/Panel/Bar/Back");
        _game.Until(() => _game.Stage.Has("StartGameOpponent_03"));
    }

    [Theory]
    [InlineData("?lx_action=game&lx_game_id=404")]
    [InlineData("?lx_action=create&lx_user_id=404")]
    public void Who_is_new_and_comes_by_a_link_to_a_game_or_somebody_that_is_gone_finds_opponents_too(string link)
    {
        using var expected = new RecordedLog();
        _game.GuidesNewPlayers = true;
        _game.Open(link: link);
        _game.Tap("Guest");
        // The message that the game or the player is gone has to be closed first.
        _game.TapText("OK");
        _game.Until(() => _game.Stage.Has("StartGameOpponent_03"));
    }

    [Fact]
    public void Who_is_new_after_somebody_who_was_invited_finds_opponents_too()
    {
        _game.GuidesNewPlayers = true;
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Back();
        _game.UntilHome();
        // The next player starts in the same running game, so nothing of the first one's link may
        // keep the opponents from him.
        _game.LogOut();
        _game.Tap("Sheet/Email");
        _game.Tap("Address");
        _game.Stage.Type("ann@example.com");
        _game.Tap("Submit/Button");
        _game.TapText("Start afresh");
        _game.TypeCode();
        _game.Until(() => _game.Stage.Has("StartGameOpponent_03"));
    }

    /// <summary>
    /// The result is dropped, as the tests wait for what shows on the stage.
    /// </summary>
    private static void Follow(string link) => _ = ModelRoot.Instance!.DeepLinkManager.HandleLink(link);
}
