/*
 * Plays a test game through its screen and checks what the player sees, and where he is, while one
 * page gives way to another. Flashes watches the stage from its creation on, and its Deed labels
 * the step under way, so it has to be set before that step begins. Place puts the open dialogs and
 * the route into one text that can be compared before and after. TapAround disturbs a page while
 * it moves, and AwaitBoardBehindOpponent holds the check that the ways into a new game share.
 */
using System.Numerics;
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>From one page to the next and back, the player sees nothing else, and taps on nothing that he hasn't seen.</summary>
public sealed class WaysTest : IDisposable
{
    /// <summary>The ladder shows its top at first, and goes from there to where the player stands.</summary>
    private static readonly string[] MayFlash = ["Ladder"];

    // Whatever is still asked when the game ends is logged.
    private readonly RecordedLog _expected = new();
    private readonly TestGame _game = new();
    /// <summary>
    /// Goes on counting from one call of TapAround to the next, so that each page is tapped at
    /// other spots and other moments.
    /// </summary>
    private int _taps;

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// The dialogs come first and the route last, as in "MyProfile over MyProfile", where a dialog
    /// lies on the route of the same name. Embedded dialogs are left out.
    /// </summary>
    private static string Place =>
        string.Join(
            " over ",
            Root.DialogManager.DialogStack.OpenDialogs()
                .Where(static dialog => !dialog.IsEmbedded)
                .Select(static dialog => dialog.TemplateData!.Id)
                .Append($"{Root.NavigationManager.CurrentRoute.Value!.RouteName}")
        );

    public void Dispose()
    {
        // The game goes first, because the log has to be there for what is logged as it ends.
        _game.Dispose();
        _expected.Dispose();
    }

    [Theory]
    [InlineData("Phone375")]
    [InlineData("Window1280")]
    public void Pages_follow_each_other_without_a_gap_and_no_tap_between_them_counts(string device)
    {
        _game.Device = Device.Find(device)!;
        Deeds.Begin(_game);
        _game.AwaitAnswers();
        var places = new Stack<string>();
        using var flashes = new Flashes(_game);
        foreach (var page in Pages.OverTabs)
        {
            // Kept before the step, so that the last one pushed is where the first step back has
            // to lead.
            places.Push(Place);
            flashes.Deed = $"to {page}";
            Root.NavigationManager.NavigateTo(page);
            TapAround();
            // Nothing may be left to read when the next step changes the label.
            _game.Until(() => flashes.IsAllRead);
            // Had one of the taps counted, another dialog or route would show up in this text.
            Assert.Equal($"{Root.NavigationManager.GetProtoNavigationRoute(page)!.DialogId} over {page}", Place);
        }
        while (places.TryPop(out var place))
        {
            flashes.Deed = $"back to {place}";
            Root.NavigationManager.Back();
            TapAround();
            _game.Until(() => flashes.IsAllRead);
            Assert.Equal(place, Place);
        }
        // Without MayFlash the ladder would be reported as well. The text is empty if nothing was
        // found, and otherwise becomes the message of the failure.
        var found = flashes.Describe(MayFlash);
        Assert.True(found == "", found);
    }

    [Fact]
    public void A_link_leads_from_one_page_to_another_without_a_gap()
    {
        Deeds.Begin(_game);
        // The first link leads to the ladder, which therefore has to be known before.
        _game.Until(static () => Root.SoloChallengeManager.WhenLaddersKnown.IsCompleted);
        _game.Settle();
        using var flashes = new Flashes(_game);
        foreach (var screen in (string[])["solo_series_ladder", "season_pass", "collections"])
        {
            // Each link starts from the inbox. The label is set only once the inbox has settled,
            // so that the way there doesn't count as part of the link's.
            Root.NavigationManager.NavigateTo(NavigationRoute.Inbox);
            _game.Stage.Run(1);
            _game.Settle();
            flashes.Deed = screen;
            Root.DeepLinkManager.HandleLink($"?lx_action=navigate&lx_screen={screen}");
            _game.Stage.Run(1);
            _game.Settle();
        }
        var found = flashes.Describe(MayFlash);
        Assert.True(found == "", found);
    }

    /// <summary>What lies below the button by then is another page's.</summary>
    [Fact]
    public void Whoever_taps_twice_to_save_is_at_his_profile()
    {
        Deeds.Begin(_game);
        _game.Tap("Bar/Profile");
        // Tries nine pauses between the two taps, from 100 to 500, since it depends on the pause
        // what lies below the second one.
        for (var pause = 100; pause <= 500; pause += 50)
        {
            _game.Tap("MyProfile/Edit");
            _game.Tap("FirstName/Input");
            _game.Stage.Type("A");
            _game.DoubleTap("EditProfile/Save", pause);
            _game.AwaitAnswers();
            // The pause is part of both sides only so that a failure tells which one it was.
            Assert.Equal((pause, "MyProfile over MyProfile"), (pause, Place));
        }
    }

    [Fact]
    public void A_small_dialog_lies_over_the_page_and_two_steps_back_leave_both()
    {
        Deeds.Begin(_game);
        _game.Settle();
        var home = Place;
        _game.Tap("Bar/Profile");
        _game.TapText("Log in, or keep my games");
        _game.TapText("Use my e-mail");
        _game.Until(() => _game.Stage.CanTap("LoginEmail/Address"));
        _game.Settle();
        // The text tapped on two steps ago must still be there below the dialog.
        Assert.True(_game.Stage.HasText("Log in, or keep my games"));
        _game.Back();
        // Only four frames lie between the two steps back, and no Settle, so the second must count
        // even if the first is still moving.
        _game.Stage.Frame(4);
        _game.Stage.Press(Key.Back);
        _game.Settle();
        Assert.Equal(home, Place);
    }

    [Fact]
    public void Friends_keep_their_places_until_the_game_with_one_of_them_covers_them()
    {
        Deeds.Begin(_game);
        _game.Tap("FriendsHomeTab");
        _game.Tap("FriendCell_03/Face/Play");
        _game.Until(() => _game.Stage.CanTap("CreateGameDialog/Play"));
        // Created only now, so that the pages on the way to this dialog aren't watched. Describe
        // gets no exceptions below: here nothing may flash.
        using var flashes = new Flashes(_game);
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("StartOfGame"));
        _game.Stage.Run(1);
        Assert.Equal("", flashes.Describe());
    }

    /// <summary>The way there begins while the two meet.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.8f)]
    [InlineData(1.6f)]
    public void Whoever_has_seen_enough_of_his_opponent_sees_the_board_next(float seconds)
    {
        Deeds.Begin(_game);
        _game.Tap("FriendsHomeTab");
        _game.Tap("FriendCell_03/Face/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.CanTap("StartOfGame/Skip"));
        // Counted from the moment at which the button can be tapped, so the three values meet
        // different stages of the same scene.
        _game.Stage.Run(seconds);
        _game.Stage.Tap("StartOfGame/Skip");
        AwaitBoardBehindOpponent();
    }

    [Fact]
    public void Whoever_accepts_a_game_sees_the_board_next()
    {
        Deeds.Begin(_game);
        _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 1);
        _game.TapText("Ben");
        _game.Tap("StartOfGame/Accept");
        AwaitBoardBehindOpponent();
    }

    /// <summary>That one is asked for only then.</summary>
    [Fact]
    public void Whoever_agrees_to_a_game_that_the_game_itself_suggests_sees_the_board_next()
    {
        Deeds.Begin(_game);
        var friend = _game.NewPlayer("Ben");
        _ = Root.UserManager.FetchUsersAndProfilesByHqxIds(UserGroup.RecentOpponents, [friend]);
        // CreateLocalGame is given this user, so he and his profile have to be known first.
        _game.Until(() => Root.UserManager.GetUser(friend) is { Profile: not null });
        Root.GamesManager.CreateLocalGame(
            Root.UserManager.GetUser(friend)!,
            GameCreateType.AutostartFriends,
            GameType.Classic
        );
        _game.TapText("Ben");
        _game.Tap("StartOfGameAutoStart/Accept");
        AwaitBoardBehindOpponent("StartOfGameAutoStart");
    }

    [Fact]
    public void A_talk_slides_off_the_board_that_it_lay_on()
    {
        PeopleDeeds.BeginWithBen(_game);
        _game.Tap("Chat/Button");
        _game.Tap("CommunityGuidelines/Main");
        _game.Tap("Field");
        _game.Tap("ChatScreen/Bar/Back");
        // After five frames the bar must still be there, or the talk would have vanished at once
        // instead of sliding away.
        _game.Stage.Frame(5);
        Assert.True(_game.Stage.Has("ChatScreen/Bar/Back"));
        _game.Settle();
        Assert.False(_game.Stage.Has("ChatScreen/Bar/Back"));
    }

    [Fact]
    public void Who_follows_a_notice_to_the_talk_in_which_he_writes_writes_on()
    {
        PeopleDeeds.BeginWithBen(_game);
        _game.Tap("Chat/Button");
        _game.Tap("CommunityGuidelines/Main");
        _game.Tap("Field");
        _game.Stage.Type("Shall we");
        Root.DeepLinkManager.HandleLink($"?lx_action=chat&lx_game_id={Root.GameboardManager.ActiveGameId.Value}");
        _game.Stage.Run(2);
        // Typed without another tap on the field: its text and the focus must both outlast the
        // link to the talk that is already open.
        _game.Stage.Type(" play");
        Assert.True(_game.Stage.HasText("Shall we play"));
    }

    /// <summary>The card of the opponent fades once the board lies in its place, so nothing else shows through.</summary>
    private void AwaitBoardBehindOpponent(string card = "StartOfGame")
    {
        // Ends as soon as the card is gone or its body begins to turn transparent. At this very
        // moment the left edge of the board has to be at 0, which it wouldn't be if it were still
        // sliding in.
        _game.Until(() => !_game.Stage.Has($"{card}/Screen") || Group.AlphaIn(_game.Stage.Find($"{card}/Body")) < 1);
        Assert.Equal(0, StageTouch.AreaOf(_game.Stage.Find("GameboardClassic")).Corner.X);
    }

    /// <summary>All over the screen, and at other moments each time, for as long as a page moves.</summary>
    private void TapAround()
    {
        // With five taps a call, the calls wait 0, 2, 1 and again 0 frames before the first tap.
        for (var frames = _taps % 3; frames > 0; frames--)
            _game.Stage.Frame();
        // Divides the screen into 7 columns and 11 rows and taps the middle of a cell. The columns
        // follow as 0, 3, 6, 2, 5, 1, 4 and the rows one by one, so it takes 77 taps until a cell
        // comes again. The sixth tap, with _taps at 5, hits column 1 and row 5, which is half the
        // height.
        for (var taps = 0; taps < 5; taps++, _taps++)
            _game.Stage.Tap(
                new Vector2(Display.Width * (_taps * 3 % 7 + 0.5f) / 7, Display.Height * (_taps % 11 + 0.5f) / 11)
            );
        _game.Stage.Run(1);
        _game.Settle();
        // Some pages explain themselves at the first visit.
        while (Root.DialogManager.DialogStack.FirstDialog() is { IsPage: false, IsEmbedded: false })
        {
            // A dialog that is no page would otherwise become part of Place and spoil the
            // comparison.
            _game.Back();
            _game.Stage.Run(1);
        }
    }
}
