using System.Numerics;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Somebody with a game, a club and coins opens the game on a line that takes its time.</summary>
public sealed class NotKnownYetTest : IDisposable
{
    private const string Address = "ann@example.com";

    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    /// <param name="none">What nobody may read who has something.</param>
    /// <param name="some">What he sees in the end.</param>
    [Theory]
    [InlineData("GamesHomeTab", "Nobody to play with yet", "Hoot")]
    [InlineData("FriendsHomeTab", "You have no club yet", "Bees")]
    [InlineData("EventsHomeTab", "Nothing on right now", "Word wheel")]
    [InlineData("ClubsHomeTab", "Find a club", "Bees")]
    [InlineData("StoreHomeTab", "Find them in your games", "3 pieces of a tile style")]
    public void On_another_device_he_never_reads_that_he_has_none(string tab, string none, string some)
    {
        LogInElsewhere();
        _game.Until(() => _game.Stage.CanTap(tab));
        _game.Stage.Tap(tab);
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText(none));
            Assert.False(_game.Stage.Has("Coins/Count") && _game.Stage.Text("Coins/Count") == "0");
            return _game.Stage.HasText(some);
        });
    }

    [Theory]
    [InlineData("Phone375")]
    [InlineData("Window1280")]
    public void The_match_of_the_day_comes_where_its_place_was_kept(string device)
    {
        _game.Device = Device.Find(device)!;
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(static () => BoardPlay.IsIdle);
        // The cards above his games are known from then on.
        _game.AwaitAnswers();
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromHours(20));
        SlowLine.Steady = 0.4;
        _game.Open();
        _game.Until(() => _game.Stage.Has("PickMyMatchCell"));
        var place = Place("PickMyMatchCell");
        _game.Until(() => _game.Stage.Has("MatchCell"));
        _game.Settle();
        Assert.Equal(place, Place("MatchCell"));

        (int, int, int) Place(string name)
        {
            var box = _game.Stage.Find(name).Box!;
            var (x, y, half) = (box.AnchoredPosition.X, box.AnchoredPosition.Y, box.Area.Height / 2);
            return ((int)x, (int)(y + half), (int)(y - half));
        }
    }

    [Fact]
    public void On_another_device_his_season_s_prize_is_told_of_though_what_it_holds_is_known_last()
    {
        _game.Open();
        _game.LogIn(Address);
        _game.Until(static () => Root.RewardsPassManager.CurrentRewardsPassDooberChallenge is not null);
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift")).Finish();
        _game.LogOut();
        _game.ChangeDevice();
        var isLate = true;
        _game.FirstCut = address =>
            isLate && address.Contains("hqx/packages/", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.Open();
        _game.LogIn(Address);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _game.Until(() => _game.Stage.HasText("Prizes are waiting for you"));
        _game.Settle();
        isLate = false;
        _game.Until(static () => Root.EconomyManager.HasFetchedPackages.Value);
        _game.Stage.Run(0.5f);
        Assert.True(_game.Stage.HasText("Prizes are waiting for you"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.3)]
    public void At_the_first_start_the_season_s_card_has_its_words_from_the_first_moment_on(double line)
    {
        _game.Device = Device.Window1280;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("Guest"));
        SlowLine.Steady = line;
        _game.Tap("Guest");
        var words = new HashSet<string>();
        _game.Stage.Passed += Read;
        _game.Until(() => words.Count > 0 && Root.EconomyManager.HasFetchedPackages.Value);
        _game.Stage.Run(3);
        _game.Stage.Passed -= Read;
        Assert.Equal(["A prize is waiting for you"], words);

        void Read()
        {
            if (_game.Stage.Has("SeasonCard/Title"))
                words.Add(_game.Stage.Text("SeasonCard/Title"));
        }
    }

    [Fact]
    public void On_another_device_one_wheel_turns_until_his_games_are_there()
    {
        LogInElsewhere();
        // The page for the code has a wheel of its own until it is gone.
        _game.Until(() => _game.Stage.Has("GamesHomeTab") && !_game.Stage.HasText("Check your e-mail"));
        List<bool> turns = [false];
        _game.Until(() =>
        {
            var isSeen = _game.Stage.Describe().Contains("pictures/spinner", StringComparison.Ordinal);
            if (isSeen != turns[^1])
                turns.Add(isSeen);
            return _game.Stage.HasText("Hoot");
        });
        Assert.Equal([false, true, false], turns);
    }

    [Fact]
    public void Whoever_was_happy_to_play_stands_there_with_his_face_before_anybody_is_asked_again()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // What a login changes is stored by then, and the answers came later.
        _game.Stage.Run(6);
        Assert.True(_game.Stage.Has("DiscoverCard_02"));
        SlowLine.Steady = 1.5;
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Nobody to play with yet"));
        Assert.True(_game.Stage.Has("DiscoverCard_02"));
        Assert.False(Root.DiscoverManager.HasAsked.Value);
    }

    [Fact]
    public void On_the_next_day_each_card_comes_to_its_place_and_keeps_it()
    {
        string[] cards = ["Daily puzzle", "Daily challenge", "Crossword", "Word search"];
        Prepare();
        _game.Clock.Jump(TimeSpan.FromDays(1));
        SlowLine.Steady = 0.5;
        _game.Open();
        _game.Until(() => _game.Stage.CanTap("EventsHomeTab"));
        _game.Stage.Tap("EventsHomeTab");
        // The panel slides in.
        _game.Stage.Run(0.5f);
        var places = new Dictionary<string, string>();
        _game.Until(() =>
        {
            foreach (var line in _game.Stage.Describe().Split('\n'))
                if (Array.Find(cards, card => line.Contains($"\"{card}\"", StringComparison.Ordinal)) is { } card)
                {
                    var place = line.Trim().Split("  ")[1];
                    Assert.Equal((card, places.GetValueOrDefault(card, place)), (card, place));
                    places[card] = place;
                }
            return places.ContainsKey("Daily puzzle") && places.ContainsKey("Daily challenge");
        });
    }

    [Fact]
    public void The_coins_stay_where_they_are_when_another_button_comes_beside_them()
    {
        const string Added = "Bar/Line/Buttons/BarButton_02";
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        Assert.False(_game.Stage.Has(Added));
        var place = FindCoins();
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        _game.Until(() => _game.Stage.Has(Added));
        _game.Settle();
        Assert.Equal(place, FindCoins());

        Vector2 FindCoins() => _game.Stage.Find("Bar/Line/Coins").Box!.AnchoredPosition;
    }

    private void LogInElsewhere()
    {
        Prepare();
        _game.LogOut();
        _game.ChangeDevice();
        _game.Open();
        _game.Until(() => _game.Stage.Has("Sheet/Email"));
        SlowLine.Steady = 0.5;
        _game.LogIn(Address);
    }

    private void Prepare()
    {
        _game.Open();
        _game.LogIn(Address);
        var guilds = Root.GuildsManager;
        _game.Until(() => Root.FtueFlagManager.FlagDataReady.Value && guilds.IsMembershipKnown.Value);
        _game.Until(() => _game.Backend.Switchboard.IsOnline(Root.LoginManager.HqxId));
        var founded = guilds.CreateGuildAsync("Bees", "We sting", GuildInviteStatus.Open, "bee", "ZZ");
        _game.Until(() => founded.IsCompleted && guilds.IsFeatureUnlocked());
        _game.Settle();
        var begun = Root.GameUIManager.StartCreateGameFlow(new(1001), GameCreateType.Rematch);
        _game.Until(() => begun.IsCompleted);
        _game.Settle();
    }
}
