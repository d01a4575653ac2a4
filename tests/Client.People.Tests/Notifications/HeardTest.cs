/*
 * Lets a friend, Ben, do something to the player and checks that the player is told of it once,
 * whether he looks at the game, looks at another window or has closed the game. The table Deeds
 * holds for each case how to prepare it, what Ben does, the banner that tells of it and what shows
 * it at home. Tests call Prepare first, then take a banner counter, then run the deed, and that
 * order matters, since banners left from the preparation must have gone before counting begins.
 * The constructor brings the game home with clubs and chat open, and the helpers at the end act
 * for the player through the managers.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What somebody else does to the player is heard once: now, or when he looks next.</summary>
public sealed class HeardTest : IDisposable
{
    private const string ClubsNumber = "ClubsHomeTab/Badge/Number/Count";
    private const string InboxNumber = "BarButton_01/Badge/Number/Count";

    /// <summary>
    /// The table is static because the test cases are listed before an instance exists, so its
    /// delegates take the test as an argument and don't capture it. The number that Prepare returns
    /// goes to Do as its second argument: a game in "moves", a club in "asks into his club", and 0
    /// in "invites", which ignores it. Some tests name their entries by key, so a renamed key has
    /// to be changed there too.
    /// </summary>
    private static readonly Dictionary<string, Deed> Deeds = new()
    {
        ["invites"] = new(
            static _ => 0,
            static (ben, _) => ben.Invite(),
            "invites you to a game",
            static game => game.Stage.HasText("wants to play with you")
        ),
        ["moves"] = new(
            static test => test._game.BeginGameOf(test._ben.Id, turns: 2),
            static (ben, game) => ben.Move(game, 2),
            "has moved: your turn",
            static game => game.Stage.HasText("passed")
        ),
        ["writes"] = new(
            static test => test._game.BeginGameOf(test._ben.Id, turns: 2),
            static (ben, game) => ben.Write(game, "Shall we play on tomorrow?"),
            "wrote to you",
            static game => game.Stage.Has("FriendsHomeTab/Badge/Number")
        ),
        ["reminds"] = new(
            static test => test._game.BeginGameOf(test._ben.Id, turns: 3),
            static (ben, game) => ben.Remind(game),
            "is waiting for your move",
            static game => game.Stage.HasText("is waiting for your move")
        ),
        ["resigns"] = new(
            static test => test._game.BeginGameOf(test._ben.Id, turns: 2),
            static (ben, game) => ben.Resign(game, 2),
            "Ben resigned",
            static game => game.Stage.HasText("You won: Ben resigned")
        ),
        ["declines"] = new(
            static test => test.InviteBen(),
            static (ben, game) => ben.Decline(game),
            "Ben said no",
            static game => game.Stage.HasText("Ben said no")
        ),
        ["asks into his club"] = new(
            static test => test._ben.Found("Bees", "OPEN"),
            static (ben, club) => ben.AskInto(club),
            "Ben invites you to join Bees",
            // Beside the present for whoever is new.
            static game =>
                game.Stage.Has(InboxNumber) && game.Stage.Text(InboxNumber) == "2"
        ),
        ["answers a wish for a game"] = new(
            static test => test.AskForGame(),
            static (ben, _) => ben.Invite("ClubRequested"),
            "plays with you, as you asked",
            static game => game.Stage.HasText("plays with you, as you asked")
        ),
        ["asks to come into his club"] = new(
            static test => test.Found(),
            static (ben, club) => ben.AskToJoin(club),
            "Ben asks to join your club",
            // Beside the puzzle, the league and the first coins.
            static game =>
                game.Stage.Has(ClubsNumber) && game.Stage.Text(ClubsNumber) == "4"
        ),
        ["lets him into his club"] = new(
            static test => test.AskToJoin(),
            static (ben, club) => ben.LetInto(club),
            "You’re in Bees!",
            static game => game.Stage.HasText("You’re in Bees!")
        ),
    };

    private readonly TestGame _game = new();
    private readonly Friend _ben;

    public HeardTest()
    {
        _game.OpenClubs();
        // Chat is unlocked by hand because several deeds show themselves through it, and the wait
        // keeps the tests from starting before the unlocking counts.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Chat);
        _game.Until(static () => Root.FeatureProgressionManager.IsFeatureUnlocked(MilestoneFeatureNames.Chat));
        _game.Tap("GamesHomeTab");
        // Clubs are introduced.
        _game.TapText("Later");
        _game.UntilHome();
        _ben = new Friend(_game, "Ben");
    }

    /// <summary>
    /// A theory needs its data without an instance. Each key becomes a case of its own, so a new
    /// entry in Deeds runs in every theory that takes its data from here and must fill in all four
    /// parts.
    /// </summary>
    public static TheoryData<string> Names => [.. Deeds.Keys];

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        // Ben was made with the game, so he goes before it.
        _ben.Dispose();
        _game.Dispose();
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Who_looks_at_the_game_hears_it_at_once(string name)
    {
        var deed = Deeds[name];
        var it = Prepare(deed);
        // This gives a function, not a number: it is made before the deed and asked again later,
        // so that it tells how many such banners have come by then.
        var count = _game.Stage.CountBanners(deed.Banner);
        deed.Do(_ben, it);
        AssertHeardOnce(count);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Who_looks_at_another_window_hears_it_when_he_comes_back(string name)
    {
        var deed = Deeds[name];
        var it = Prepare(deed);
        var count = _game.Stage.CountBanners(deed.Banner);
        // He must have left before Ben acts, or the banner would rightly show at once.
        _game.Stage.Desktop.Leave();
        deed.Do(_ben, it);
        _game.Settle();
        // The extra time lets a banner that comes too early show itself. Without it the zero would
        // hold only for the first moment.
        _game.Stage.Run(15);
        Assert.Equal(0, count());
        _game.Stage.Desktop.Return();
        AssertHeardOnce(count);
    }

    [Fact]
    public void Who_hears_it_from_the_desktop_is_not_told_again()
    {
        // With notices allowed the desktop itself tells him while he is away, and that is what
        // makes a later banner a repetition.
        Root.BriskoPushNotification.AreAllowed = true;
        var deed = Deeds["writes"];
        var game = Prepare(deed);
        var count = _game.Stage.CountBanners(deed.Banner);
        _game.Stage.Desktop.Leave();
        deed.Do(_ben, game);
        // He may return only once the notice is there. If he came back sooner, he would not have
        // been told yet and a banner would be right.
        _game.Until(() => _game.Stage.Desktop.Notices.Count == 1);
        _game.Stage.Desktop.Return();
        _game.Stage.Run(15);
        Assert.Equal(0, count());
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void Who_has_closed_the_game_sees_it_first_when_he_opens_it_again(string name)
    {
        var deed = Deeds[name];
        var it = Prepare(deed);
        // The game is closed before the deed, so nothing can reach him while it happens. What
        // counts here is what he finds at home after ten minutes, not a banner.
        _game.Close();
        deed.Do(_ben, it);
        _game.Clock.Jump(TimeSpan.FromMinutes(10));
        _game.Open();
        _game.UntilHome();
        _game.Until(() => deed.IsSeenAtHome(_game));
    }

    /// <summary>By then it lies below all other games.</summary>
    [Theory]
    [InlineData("resigns", false)]
    [InlineData("resigns", true)]
    [InlineData("declines", false)]
    [InlineData("declines", true)]
    [InlineData("writes", false)]
    public void Who_was_away_for_days_hears_once_what_somebody_has_done(string name, bool thenInvites)
    {
        var deed = Deeds[name];
        var game = Prepare(deed);
        _game.Close();
        deed.Do(_ben, game);
        // The invitation gives the same friend something newer to tell, which must not push out or
        // repeat the older news.
        if (thenInvites)
            _ben.Invite();
        _game.Clock.Jump(TimeSpan.FromDays(3));
        // The two calls run from left to right: the first opening has to tell it once, giving 1,
        // and the second must stay silent, giving 0.
        Assert.Equal((1, 0), (Hear(), Hear()));

        // Opens the game and counts the banners of this one visit. The counter is made before the
        // greetings are closed, so that a banner coming right after them isn't missed.
        int Hear()
        {
            _game.Open();
            var count = _game.Stage.CountBanners(deed.Banner);
            _game.CloseGreetings();
            _game.Stage.Run(20);
            return count();
        }
    }

    [Fact]
    public void Who_comes_back_hears_of_all_who_have_written_at_once_and_is_led_to_the_last()
    {
        using var ann = new Friend(_game, "Ann");
        using var eve = new Friend(_game, "Eve");
        // Each friend gets a game of his own, because a message is written within a game.
        var games = new[] { _ben, ann, eve }.ToDictionary(
            static friend => friend,
            friend => _game.BeginGameOf(friend.Id, turns: 2)
        );
        _game.Settle();
        _game.Stage.Run(15);
        // Eve will write last. As she is muted, the banner must neither name her nor lead to her.
        Mute(eve);
        _game.Close();
        foreach (var (friend, game) in games)
        {
            friend.Write(game, "Pizza on Friday?");
            // The minute gives each message a time of its own: Ben writes first, Ann a minute
            // later and Eve after another. Ann is thus the last one who isn't muted.
            _game.Clock.Jump(TimeSpan.FromMinutes(1));
        }
        _game.Open();
        _game.CloseGreetings();
        // The names stand with the latest first, so Ann comes before Ben although he wrote before
        // her.
        _game.Until(() => _game.Stage.HasText("Ann, Ben"));
        _game.Tap("Banner/Action");
        _game.Until(() => _game.Stage.HasText("Pizza on Friday?"));
        Assert.Equal("Ann", _game.Stage.Text("ChatScreen/Screen/Sheet/Panel/Bar/Name"));
    }

    [Theory]
    [InlineData("GamesHomeTab", "Opponent/Read")]
    [InlineData("FriendsHomeTab", "Player/Read")]
    public void Who_taps_the_number_at_somebodys_face_reads_what_he_has_written(string tab, string face)
    {
        var game = _game.BeginGameOf(_ben.Id, turns: 2);
        _ben.Write(game, "Pizza on Friday?");
        _game.Settle();
        // The banner about the message has time to go, so that the text found at the end comes
        // from the chat and the tap meets the number.
        _game.Stage.Run(15);
        _game.Tap(tab);
        _game.Tap(face);
        _game.Until(() => _game.Stage.HasText("Pizza on Friday?"));
    }

    [Fact]
    public void Who_reads_what_somebody_wrote_who_resigned_sees_the_result_afterwards()
    {
        Root.ConversationManager.SetGuidelinesDialogFlag(true);
        var game = _game.BeginGameOf(_ben.Id, turns: 2);
        _ben.Write(game, "Sorry, I must go");
        _ben.Resign(game, 2);
        _game.Settle();
        _game.Stage.Run(15);
        _game.Tap("Opponent/Read");
        _game.Until(() => _game.Stage.HasText("Sorry, I must go"));
        // The result must not cover the message while he reads. It is looked for again only after
        // he has gone back.
        Assert.False(_game.Stage.Has("Result"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.CanTap("Result/ToGames"));
    }

    [Fact]
    public void Who_has_joined_is_not_asked_into_the_club_again()
    {
        var club = _ben.Found("Bees", "OPEN");
        _game.Settle();
        _game.Stage.Run(15);
        var count = _game.Stage.CountBanners("Ben invites you to join Bees");
        _game.Stage.Desktop.Leave();
        _ben.AskInto(club);
        _game.Settle();
        _game.Stage.Run(15);
        // He joins while he is away, through the managers and not by a tap. The invitation that
        // waited for his return is then out of date, so the count must stay 0.
        Join(club);
        _game.Stage.Desktop.Return();
        _game.Stage.Run(15);
        Assert.Equal(0, count());
    }

    [Fact]
    public void Who_asked_his_club_for_a_game_sees_there_that_he_has_one()
    {
        AskForGame();
        _game.Tap("ClubsHomeTab");
        _game.Until(() => _game.Stage.HasText("You want a game"));
        // This makes sure that the words aren't there beforehand, so that seeing them later can
        // only come from Ben's answer.
        Assert.False(_game.Stage.HasText("Game on!"));
        _ben.Invite("ClubRequested");
        _game.Until(() => _game.Stage.HasText("Game on!"));
    }

    private void Mute(Friend friend)
    {
        // A conversation is muted under the friend's Pid, not under the plain user id that the
        // games use.
        var muting = Root.ConversationManager.MuteConversation(Accounts.PidOf(friend.Id));
        _game.Until(() => muting.IsCompleted);
    }

    /// <summary>
    /// Runs the entry's own preparation and lets its effects die down, then hands on the game or
    /// club number for the deed. Call it before CountBanners.
    /// </summary>
    private long Prepare(Deed deed)
    {
        var it = deed.Prepare(this);
        _game.Settle();
        // What has been told until now is no news.
        _game.Stage.Run(15);
        return it;
    }

    /// <summary>
    /// Waiting for the first banner alone would not notice a second one. The further time gives a
    /// repetition the chance to come, and the count must still be 1.
    /// </summary>
    private void AssertHeardOnce(Func<int> count)
    {
        _game.Until(() => count() > 0);
        _game.Stage.Run(15);
        Assert.Equal(1, count());
    }

    /// <summary>
    /// Makes an invitation that Ben can decline. The player's own first move is made straight at
    /// the back end, under his user id, so no tiles need to be laid on the stage.
    /// </summary>
    private long InviteBen()
    {
        var creating = Root.GamesManager.CreateStandardGame(_ben.Id, GameCreateType.Rematch, GameType.Classic);
        _game.Until(() => creating.IsCompleted);
        var id = creating.Result!.Id!.Value;
        _game.MoveAtBackend(id, new() { UserId = Root.UserManager.CurrentUserId });
        return id;
    }

    /// <summary>
    /// The player must be in the club before he can ask it for a game. The request isn't awaited
    /// here, so callers settle or wait for its text afterwards.
    /// </summary>
    private long AskForGame()
    {
        var club = _ben.Found("Bees", "OPEN");
        Join(club);
        Root.GuildsManager.RequestGame();
        return club;
    }

    /// <summary>
    /// Founds the player's own club, for Ben to ask to come in. Both conditions are awaited because
    /// the id is read from the current guild, not from the result of the founding. With Ben's
    /// request the badge then counts 4: the three things that are there anyway and this one.
    /// </summary>
    private long Found()
    {
        var founding = Root.GuildsManager.CreateGuildAsync("Ants", "", GuildInviteStatus.Closed, "bee", "ZZ");
        _game.Until(() => founding.IsCompleted && Root.GuildsManager.HasValidCurrentGuild);
        var club = Root.GuildsManager.CurrentGuild!.GuildId;
        _game.NewMember(club, "Eva");
        return club.Value;
    }

    /// <summary>
    /// Join makes the same call as for an open club, but this one is closed, so he has only asked
    /// and stays outside until Ben lets him in.
    /// </summary>
    private long AskToJoin()
    {
        var club = _ben.Found("Bees", "CLOSED");
        Join(club);
        return club;
    }

    /// <summary>
    /// The request takes the whole guild and not its number, so it is fetched first. Whether he is
    /// in afterwards depends on the club: "OPEN" takes him at once, "CLOSED" only notes his wish.
    /// </summary>
    private void Join(long club)
    {
        var found = Root.GuildsManager.FetchGuildFullAsync(new GuildId(club));
        _game.Until(() => found.IsCompleted);
        var joining = Root.GuildsManager.RequestToJoinGuildAsync(found.Result!, JoinSource.Recommended);
        _game.Until(() => joining.IsCompleted);
    }

    /// <param name="Prepare">Gives the game or the club that it is about.</param>
    /// <param name="IsSeenAtHome">Where the player begins.</param>
    private sealed record Deed(
        Func<HeardTest, long> Prepare,
        Action<Friend, long> Do,
        string Banner,
        Predicate<TestGame> IsSeenAtHome
    );
}
