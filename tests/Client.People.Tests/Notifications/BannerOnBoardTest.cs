/*
 * Checks where and when banners show around a game board: below or beside its squares, moved when
 * something else needs the place, gone with the board or behind a hint, and back afterwards. Many
 * tests begin a first game, send a banner titled Ann over the event bus through Tell, and wait for
 * its text on the stage. PlaceOf turns a named item into a screen area for the checks of position,
 * and handlers on Stage.Passed watch what happens between two waits. xUnit makes a new instance,
 * and so a new game, for each test case.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Scenes;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class BannerOnBoardTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_banner_from_home_leaves_the_way_back_and_all_letters_free_on_a_board()
    {
        _game.BeginFirstGame();
        _game.Back();
        _game.Until(() => _game.Stage.CanTap("GameCell"));
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Tap("GameCell");
        _game.Until(() => _game.Stage.Has("Rack") && BoardPlay.IsIdle);
        // It comes again there.
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Settle();
        Assert.True(_game.Stage.CanTap("Header/Back"));
        // The banner's top may lie at most 8 above the bottom of the frame: with a frame at 100
        // and 400 high, from 492 on.
        AssertBelowSquares();
    }

    [Fact]
    public void A_banner_beside_a_board_goes_along_when_the_window_gets_narrow_and_wide_again()
    {
        _game.Device = Device.Window1280;
        _game.BeginFirstGame();
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Stage.Run(0.5f);
        var beside = PlaceOf("BannerScreen/Banner");
        Resize(700);
        AssertBelowSquares();
        // With both ends checked the whole banner lies inside the narrow window: at a width of 400
        // its left edge may be at 300 at most.
        Assert.InRange(PlaceOf("BannerScreen/Banner").X, 0, 700 - PlaceOf("BannerScreen/Banner").Width);
        Resize(1280);
        Assert.Equal(beside, PlaceOf("BannerScreen/Banner"));

        // Two frames are all it gets before the text is looked for, so a banner that closed and
        // came back later would fail here.
        void Resize(int width)
        {
            Display.SetSize(width, Device.Window1280.Height, fullScreen: false);
            _game.Stage.Frame(2);
            Assert.True(_game.Stage.HasText("Ann"));
        }
    }

    [Fact]
    public void Who_looks_at_a_page_over_the_board_hears_of_the_answer_and_gets_back_to_it()
    {
        _game.Device = Device.Window1280;
        _game.BeginFirstGame();
        Assert.True(BoardPlay.LayWord(points: 0));
        _game.Tap("Tools/Play");
        // The dimming has to be seen before its end is awaited; the second wait alone would be
        // over at once if it hadn't begun yet.
        _game.Until(() => _game.Stage.Has("FirstMove/Dim"));
        _game.Until(() => !_game.Stage.Has("FirstMove/Dim"));
        _game.Tap("WordsPlayed");
        _game.Until(() => _game.Stage.Has("WotdToday_01"));
        _game.Until(() => _game.Stage.CanTap("Banner/Action"));
        _game.Tap("Banner/Action");
        _game.Until(() => !_game.Stage.Has("WotdToday_01") && BoardPlay.IsIdle);
        // One move is the player's own, the other is the answer to it.
        Assert.Equal(2, BoardPlay.Board.Simulation.MoveHistories.Count);
    }

    [Fact]
    public void A_banner_goes_and_comes_again_where_it_covers_less()
    {
        _game.BeginFirstGame();
        _game.Tap("Tools/More");
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        var place = _game.Stage.Find("BannerScreen/Place").Box!;
        // The wait above has just seen the banner, so the flag starts as true and this position is
        // the one it has to keep until it goes.
        var (above, isThere) = (place.AnchoredPosition, true);
        _game.Stage.Passed += () =>
        {
            // Once false the flag stays false, so the position is checked only up to the first
            // disappearance; the banner may then come back elsewhere.
            isThere &= _game.Stage.HasText("Ann");
            Assert.True(!isThere || place.AnchoredPosition == above);
        };
        _game.Tap("KeepPlaying");
        _game.Until(() => !isThere && _game.Stage.HasText("Ann"));
        Assert.NotEqual(above, place.AnchoredPosition);
    }

    [Theory]
    [InlineData(1366, 749)]
    [InlineData(1920, 1061)]
    public void A_banner_lies_beside_the_board_and_not_over_its_letters_in_a_window_that_has_grown(
        int width,
        int height
    )
    {
        _game.Device = Device.Window1280;
        _game.BeginFirstGame();
        Display.SetSize(width, height, fullScreen: false);
        _game.Stage.Frame(2);
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Stage.Run(0.5f);
        Assert.True(PlaceOf("BannerScreen/Banner").X > PlaceOf("Frame").Right);
    }

    [Fact]
    public void A_banner_on_a_board_doesnt_outlast_it()
    {
        _game.BeginFirstGame();
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Settle();
        var place = _game.Stage.Find("BannerScreen/Place").Box!;
        var below = place.AnchoredPosition;
        _game.Tap("Header/Back");
        _game.Until(() => !_game.Stage.Has("Rack"));
        // Either the banner is gone or it has left its place on the board; only text that still
        // stands at the old place fails.
        Assert.False(_game.Stage.HasText("Ann") && place.AnchoredPosition == below);
        _game.Until(() => _game.Stage.HasText("Ann"));
    }

    [Fact]
    public void Banners_on_a_board_wait_until_its_hint_is_gone()
    {
        _game.BeginFirstGame();
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        Assert.True(NuxUIManager.Show(NuxUIManager.WhileWaiting));
        _game.Until(() => !_game.Stage.HasText("Ann"));
        // This one is sent while the hint is up, so it has to wait, and the wait goes on for at
        // least two seconds after the player leaves.
        TellOfAnn();
        _game.Stage.Run(1);
        Assert.False(_game.Stage.HasText("Ann"));
        _game.Back();
        // Whoever has read it may go on at once.
        _game.Stage.Run(2);
        Assert.False(_game.Stage.HasText("Ann"));
        _game.Until(() => _game.Stage.HasText("Ann"));
    }

    /// <summary>
    /// Half a second is too short to read the banner, so it comes back on the board; after three
    /// seconds it counts as read.
    /// </summary>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(3, false)]
    public void Who_goes_on_from_a_banner_sees_it_again_only_if_he_had_no_time_to_read_it(float seconds, bool again)
    {
        _game.BeginFirstGame();
        _game.Back();
        _game.Until(() => _game.Stage.CanTap("GameCell"));
        new PretranslatedInlineNotificationConfig { TitleText = "Ann" }.Show();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Stage.Run(seconds);
        var (isThere, comesAgain) = (true, false);
        // Only a change from absent to present counts: seen, seen, gone, seen sets the flag at the
        // fourth pass, while a banner that stays on through the change of screens doesn't.
        _game.Stage.Passed += () =>
        {
            var wasThere = isThere;
            isThere = _game.Stage.HasText("Ann");
            comesAgain |= isThere && !wasThere;
        };
        _game.Tap("GameCell");
        _game.Until(() => _game.Stage.Has("Rack") && BoardPlay.IsIdle);
        _game.Stage.Run(8);
        Assert.Equal(again, comesAgain);
    }

    [Fact]
    public void Nobody_pays_for_a_clue_as_long_as_a_banner_hides_the_price()
    {
        _game.BeginFirstGame();
        TellOfAnn();
        _game.Until(() => _game.Stage.HasText("Ann"));
        _game.Settle();
        Assert.True(_game.Stage.CanTap("WordClue"));

        var powerups = ModelRoot.Instance!.PowerupManager;
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        // The back end takes away exactly as many uses as the client knows of, so the count gets
        // to zero; the client hears of it later, hence the wait below.
        _game.Backend.Do(call =>
            call.Feature<Wallet>()
                .Take(
                    call,
                    player,
                    EconomyManager.StoreWordFinderProductId,
                    powerups.GetRemainingUses(PowerupType.WordClue),
                    "test"
                )
        );
        _game.Until(() => powerups.GetRemainingUses(PowerupType.WordClue) == 0);
        _game.Settle();
        Assert.False(_game.Stage.CanTap("WordClue"));
        _game.Tap("Banner");
        _game.Until(() => _game.Stage.CanTap("WordClue"));
    }

    /// <summary>That of the puzzle is for who is among his games: elsewhere it would interrupt.</summary>
    [Fact]
    public void A_reminder_that_waited_at_home_doesnt_follow_the_player_onto_a_board()
    {
        const string Reminder = "A new hidden word is waiting for you.";
        _game.BeginFirstGame();
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.Back();
        _game.Until(() => _game.Stage.CanTap("GameCell"));
        var reminders = new Heard<LocalNotificationReceivedInForegroundEvent>();
        // Due one second from now, so that it arrives while the player is still among his games;
        // the event is awaited before he goes on.
        ModelRoot.Instance!.LocalNotificationManager.ScheduleLocalNotification(
            new(new(LocalNotificationFeature.ClubDailyPuzzle, "puzzle_refreshed", "test"), TimeUtils.ServerUnix() + 1)
        );
        _game.Until(() => reminders.Count == 1);
        _game.Tap("GameCell");
        _game.Until(() => _game.Stage.Has("Rack") && BoardPlay.IsIdle);
        // Checked at each pass for the whole eight seconds, so that even a reminder that shows
        // briefly fails the test.
        _game.Stage.Passed += () => Assert.False(_game.Stage.HasText(Reminder));
        _game.Stage.Run(8);
    }

    [Fact]
    public void All_that_is_won_at_once_is_told_though_not_in_a_row()
    {
        _game.BeginFirstGame();
        string[] prizes = ["First", "Second", "Third", "Fourth"];
        foreach (var prize in prizes)
            Tell(prize, BannerRank.Won);
        Close("First");
        _game.Stage.Run(1);
        // The other three are still waiting, yet none may follow within a second of the first.
        Assert.False(_game.Stage.Has("Banner"));
        _game.LayWord();
        _game.Tap("Tools/Play");
        Close("Second");
        _game.Back();
        _game.Tap("FriendsHomeTab");
        Close("Third");
        _game.Tap("EventsHomeTab");
        Close("Fourth");

        void Close(string prize)
        {
            _game.Until(() => _game.Stage.HasText(prize));
            // It gives way to a hint, and comes again.
            _game.Stage.Run(0.5f);
            _game.Until(() => _game.Stage.HasText(prize));
            _game.Tap("Banner");
        }
    }

    /// <summary>It begins at the rim of the board.</summary>
    private void AssertBelowSquares() =>
        Assert.InRange(PlaceOf("BannerScreen/Banner").Y, PlaceOf("Frame").Y + PlaceOf("Frame").Height - 8, 1000);

    /// <summary>
    /// The camera is that of the root canvas, or null if no canvas lies above the item.
    /// </summary>
    private Area PlaceOf(string name)
    {
        var item = _game.Stage.Find(name);
        return RectTransformUtils.GetScreenPositionFromRect(item.Box!, item.Above<Canvas>()?.Root.Camera);
    }

    private static void TellOfAnn() => Tell("Ann", BannerRank.Now);

    private static void Tell(string title, BannerRank rank) =>
        GameEventBus.Instance.Dispatch(
            new ShowInlineNotificationEvent(
                new PretranslatedInlineNotificationConfig
                {
                    TitleText = title,
                    AutoDismissTimeSeconds = 0,
                    Rank = rank,
                }
            )
        );
}
