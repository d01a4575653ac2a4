using Brisko.Content.QLocalization;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class StartTest : IDisposable
{
    private readonly TestGame _game = new();

    [Fact]
    public void A_guest_comes_home_and_is_known_at_the_next_start()
    {
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Play as a guest"));
        _game.Stage.Tap(text: "Play as a guest");
        _game.UntilHome();

        _game.Open();
        _game.UntilHome();
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void The_picture_moves_on_while_everything_hears_who_has_come(bool isKnown, bool isClosedMeanwhile)
    {
        if (isKnown)
        {
            _game.Open();
            _game.Tap("Guest");
            _game.UntilHome();
        }
        _game.Open();
        var frames = new List<int>();
        EventSubscriptions[] slow = [new(), new(), new(), new(), new()];
        foreach (var listener in slow)
            listener.Add<UserLoggedInEvent>(() =>
            {
                frames.Add(Clock.Frame);
                _game.Stage.Delay(0.02);
            });
        if (!isKnown)
            _game.Tap("Guest");
        if (isClosedMeanwhile)
        {
            _game.Until(() => frames.Count > 1);
            Assert.True(frames.Count < slow.Length);
            _game.Open();
        }
        _game.UntilHome();
        Assert.Equal(slow.Length, frames.Count);
        Assert.True(isClosedMeanwhile || frames.Distinct().Count() == slow.Length);
        foreach (var listener in slow)
            listener.End();
    }

    [Fact]
    public void The_title_stays_until_home_is_there()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() =>
        {
            var isHome = _game.Stage.HasText("New game");
            Assert.True(isHome || _game.Stage.HasText("Hello!"));
            return isHome;
        });
    }

    [Fact]
    public void Beside_home_stands_the_choice_of_an_opponent_from_the_start()
    {
        _game.Device = Device.Window1280;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Open();
        _game.Until(() =>
        {
            Assert.False(_game.Stage.Has("DictionaryScreen"));
            return _game.Stage.Has("CreateGameScreen/Panel");
        });
    }

    [Fact]
    public void The_game_speaks_the_language_of_the_system()
    {
        _game.Open("de_AT");
        _game.Until(() => _game.Stage.HasText("Gute Wörter brauchen ihre Zeit"));
        _game.Until(() => _game.Stage.HasText("Als Gast spielen"));
        var dates = ModelRoot.Instance!.Plenk.Get<LocaleFormatter>();
        Assert.Equal("5. März 2026", dates.FormatDate(new DateTime(2026, 3, 5), "longDate"));
    }

    [Fact]
    public void Who_looked_into_other_windows_for_long_has_come_back()
    {
        var clock = new ManualTime();
        TimeUtil.Clock = clock;
        _game.Open();
        _game.Until(() => ModelRoot.Instance is not null);
        var returns = new Heard<WarmLaunchedEvent>();
        foreach (var minutes in (int[])[4, 6])
        {
            Stage.Current.Notices.Focus(false);
            clock.Advance(TimeSpan.FromMinutes(minutes));
            Stage.Current.Notices.Focus(true);
        }
        Assert.Single(returns.Events);
    }

    [Fact]
    public void A_newer_version_is_offered_once_and_links_wait_for_the_answer()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var updates = ModelRoot.Instance!.ForceUpdateManager;

        GameEventBus.Instance.Dispatch(ForceUpdateRequiredEvent.Instance);
        var link = updates.PrepareForDeepLinkExecution(new DeepLinkParameters());
        _game.Until(() => _game.Stage.HasText("There’s something new"));
        Assert.False(link.IsCompleted);
        _game.TapText("Not now");
        _game.Until(() => link.IsCompleted);

        updates.TryShowForceUpdateDialog();
        Assert.True(updates.WhenBlockIsReleased.IsCompleted);
    }

    [Fact]
    public void A_new_player_begins_a_game_and_finds_it_among_his_own()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Stage.Run(2);
        _game.Back();

        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        _game.Tap("GameCell/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
    }

    [Fact]
    public void A_link_opens_its_game_at_the_start_and_one_of_somebody_else_opens_nothing()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        var link = $"?lx_action=game&lx_game_id={ModelRoot.Instance!.GameboardManager.ActiveGameId.Value}";

        _game.Open(link: link);
        _game.Until(() => _game.Stage.Has("Rack"));

        using var expected = new RecordedLog();
        _game.Open(link: "https://elsewhere.example/" + link);
        _game.Until(() => _game.Stage.HasText("YOUR TURN"));
        _game.Until(() => ModelRoot.Instance!.DeepLinkManager.WhenLaunchDeeplinkHandled.IsCompleted);
        _game.Stage.Run(1);
        Assert.False(_game.Stage.Has("Rack"));
    }

    [Theory]
    [InlineData("Phone375")]
    [InlineData("Window1280")]
    public void The_end_of_a_game_leads_to_the_next(string device)
    {
        _game.Device = Device.Find(device)!;
        _game.Open();
        _game.Tap("Guest");
        // A wide window has the choice beside the games.
        if (!_game.Device.IsWindow)
            _game.Tap("NewGame");
        _game.Tap("CreateGameScreen/DiscoverCard_02/Play");
        _game.Tap("CreateGameDialog/Play");
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        _game.TapText("More");
        _game.Tap("Menu/Resign");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("You resigned"));
        _game.Skip("Result");
        _game.Tap("Panel/Again");
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
    }

    public void Dispose() => _game.Dispose();
}
