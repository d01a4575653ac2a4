using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ResultBannerTest : IDisposable
{
    private const string Clubs = "Start a club";

    private readonly TestGame _game = new() { Device = Device.Find("Window1280")! };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("There’s a seat for you", Clubs)]
    [InlineData("Words build bridges", "Find a friend by player name")]
    [InlineData("Don’t lose a word", "Your e-mail address")]
    [InlineData("Somebody’s always awake", "Answers in seconds")]
    public void Each_banner_opens_what_it_is_about_in_place_of_the_result(string banner, string page)
    {
        _game.Device = Device.Phone375;
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var root = ModelRoot.Instance!;
        // Who has played a little can join clubs. He has played with people, and may not know the partners.
        _game.AddEarlierMoves(10, points: 14, "OX", opponent: 5000);
        _ = root.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        EndGame();
        // Elsewhere they would introduce themselves first.
        if (page == Clubs)
            root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _game.Until(() => _game.Stage.HasText(banner));

        _game.TapText(banner);

        _game.Until(() => _game.Stage.HasText(page) && !_game.Stage.Has("Result"));
    }

    [Fact]
    public void Below_a_result_a_banner_fits_each_window_and_leads_to_its_feature()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        EndGame();
        _game.Until(() => _game.Stage.Has("Banners/Room/AdLeaderboard"));
        Display.SetSize(375, 812, fullScreen: false);
        _game.Until(() => _game.Stage.Has("Banners/Room/AdStrip"));
        // One that turns where nobody looks would count as seen.
        _game.Stage.Stage.Notices.Pause(true);
        _game.Stage.Run(60);
        Assert.False(_game.Stage.Has("Banners/Room/AdStrip"));
        _game.Stage.Stage.Notices.Pause(false);
        _game.Until(() => _game.Stage.Has("Banners/Room/AdStrip"));
        _game.Stage.Run(1);
        var before = ModelRoot.Instance!.NavigationManager.CurrentRoute.Value;

        _game.Tap("Banners/Room/AdStrip");

        _game.Until(() => ModelRoot.Instance!.NavigationManager.CurrentRoute.Value != before);
        _game.Until(() => !_game.Stage.Has("Result"));
    }

    [Fact]
    public void What_ends_banners_is_sold_to_whoever_has_seen_one_and_stays_with_who_has_bought_it()
    {
        const string quiet = "No promo banners, for good";
        _game.Device = Device.Phone375;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        OpenStore();
        Assert.False(_game.Stage.HasText(quiet));

        _ = ModelRoot.Instance!.DeepLinkManager.HandleLink("?lx_action=create&lx_user_id=1001");
        EndGame();
        _game.Until(() => _game.Stage.Has("Banners/Room/AdStrip"));
        // The back end hears of it together with what comes after.
        _game.Stage.Run(300);
        _game.Back();
        _game.Settle();
        _game.Back();
        _game.UntilHome();
        OpenStore();
        _game.Until(() => _game.Stage.HasText(quiet));

        _game.TapText("$3.99");
        _game.Tap("Panel/Buy");
        _game.Until(() => _game.Stage.HasText("It’s yours."));
        Assert.True(_game.Stage.HasText(quiet));
        Assert.False(_game.Stage.HasText("$3.99"));

        void OpenStore()
        {
            _game.Tap("StoreHomeTab");
            _game.Until(() => _game.Stage.HasText("$4.99"));
            _game.Settle();
        }
    }

    [Fact]
    public void Whoever_taps_quickly_where_a_banner_comes_stays_at_his_result()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        EndGame();
        _game.Until(() => _game.Stage.Has("Banners/Room/AdLeaderboard"));
        var there = StageTouch.CenterOf(_game.Stage.Find("Banners/Room/AdLeaderboard"));
        for (var tap = 0; tap < 10; tap++)
        {
            _game.Stage.Tap(there);
            _game.Stage.Run(0.2f);
        }
        Assert.True(_game.Stage.Has("Result"));
    }

    private void EndGame()
    {
        _game.Until(() => _game.Stage.HasText("You begin. Cover the star."));
        _game.Stage.Run(2);
        _game.TapText("More");
        _game.Tap("Menu/Resign");
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.HasText("You resigned"));
        _game.Skip("Result");
    }
}
