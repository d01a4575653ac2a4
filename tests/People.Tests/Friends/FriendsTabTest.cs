/*
 * Checks the friends tab: who is listed, in what order, and what hearts, blocks, searches and the
 * window's width change about it. Open logs in and shows the tab; Play does just the first half,
 * for tests that have to prepare something or look at the managers alone. Meet merges opponents
 * straight into the app's users, without the server, and Ways stands in for the screens that a tap
 * on a player would open.
 */
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Friends;

public sealed class FriendsTabTest : IDisposable
{
    private static readonly HqxId Ben = new(9001);
    private static readonly HqxId Cleo = new(9002);

    /// <summary>
    /// Begins with a narrow window; tests of the wide layout resize it afterwards. Ways is
    /// registered with the app, so that a test can ask for the same instance later.
    /// </summary>
    private TestApp _app = new(
        static table => table.AddAllBelowFeatures().AddFriends().AddSafety().AddReports().Add(static _ => new Ways()),
        device: Device.Window1280 with
        {
            Width = 375,
            Height = 812,
        }
    );

    private UserManager Users => _app.Get<UserManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_new_player_finds_somebody_to_play_with()
    {
        Open();
        _app.Until(() => _app.Stage.Has("FriendCell_02"));
        _app.Run(0.2);
        var second = _app.Stage.Text("FriendCell_02/Face/Name");
        // Finds the reason by the name on the cell; the game that is created has to carry the type
        // that belongs to this reason.
        var reason = _app.Get<DiscoverManager>()
            .DiscoverCandidates.Single(one => one.UserModel?.DisplayName == second)
            .SourceSet;
        _app.Stage.Tap("FriendCell_02/Face/Play");
        Assert.Equal((second, DiscoverManager.GetDiscoverBaseCreateType(reason)), _app.Get<Ways>().Taken.Single());
    }

    [Theory]
    [InlineData(375)]
    [InlineData(1280)]
    public void Who_is_suggested_to_nobody_keeps_his_practice_partners_here_also_after_a_restart(int width)
    {
        Open();
        Display.SetSize(width, 812, fullScreen: false);
        Meet((Ben, "Ben", 60));
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.Discover, false);
        _ = _app.Get<DiscoverManager>().SetOptOutStatus(true);
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Hoot"));
        // The choice has to be sent before the restart, which would otherwise cut it off.
        _app.Until(() => !_app.Get<SettingsManager>().HasSomethingToSend);

        _app = _app.Restart();
        Open();
        Display.SetSize(width, 812, fullScreen: false);
        // People from Meet are known to the app alone, so they have to be met again after a
        // restart.
        Meet((Ben, "Ben", 60));
        // Waits until the suggestions have been asked for, so that the check sees the tab after
        // the answer and not before it.
        _app.Until(() => _app.Get<DiscoverManager>().HasAsked.Value);
        _app.Run(1);
        Assert.True(_app.Stage.HasText("Hoot"));
    }

    [Fact]
    public void Practice_partners_play_the_language_of_the_player()
    {
        var settings = _app.Get<SettingsManager>();
        Play();
        // The language is enabled before it becomes the default, and the tab opens once the user
        // carries it.
        settings.SetLocaleEnabled(LocaleCode.DE, true);
        settings.SetDefaultLocale(LocaleCode.DE);
        _app.Until(() => Users.CurrentUser?.DefaultLocale() == LocaleCode.DE);
        ShowTab();
        _app.Until(() => _app.Stage.Has("FriendCell_02/Face/More/Languages/LanguageTag_01"));
        Assert.Equal("DE", _app.Stage.Text("FriendCell_02/Face/More/Languages/LanguageTag_01/Text"));
    }

    [Fact]
    public void In_a_wide_window_the_search_and_the_strangers_stand_only_in_the_choice_of_an_opponent()
    {
        Open();
        Meet((Ben, "Ben", 60));
        // At a width of 375 the tab has both; at 1280 both leave it while Ben stays.
        Assert.Equal((true, true), (_app.Stage.Has("UserSearch"), _app.Stage.HasText("Hoot")));
        Display.SetSize(1280, 800, fullScreen: false);
        _app.Run(0.2);
        Assert.Equal((false, false), (_app.Stage.Has("UserSearch"), _app.Stage.HasText("Hoot")));
        Assert.True(_app.Stage.HasText("Ben"));
    }

    [Fact]
    public void A_heart_stays_though_an_older_answer_comes_after_it()
    {
        Play();
        var hoot = Users.GetOrAddUser(new(1001), UserGroup.CurrentOpponents);
        hoot.BriskoAccountId = new(2_000_001);
        var (isAnswered, late) = (false, new TaskCompletionSource());
        // Holds back the first get_user_data until late is set and lets later ones pass. The older
        // answer thus arrives after the heart was sent, though it was asked for before.
        _app.Answers.Held = request =>
        {
            if (request.RequestId != "get_user_data" || isAnswered)
                return Task.CompletedTask;
            isAnswered = true;
            return late.Task;
        };
        var older = Users.FetchAllUserData();
        // Makes sure the old request is on its way before the heart is given.
        _app.Until(() => isAnswered);
        var hearts = _app.Get<FavoriteFriendsManager>();
        hearts.AddOrRemovePendingFriend(hoot, source: null);
        var sending = hearts.SendNow();
        _app.Until(() => sending.IsCompleted && !hearts.HasSomethingToSend);
        late.SetResult();
        _app.Wait(older);
        Assert.True(hearts.IsPlayerFavorite(hoot));
    }

    [Fact]
    public void Friends_who_come_one_after_the_other_show_at_once()
    {
        Open();
        _app.Run(0.2);
        // Counts from here on, so that changes from opening the tab are left out; two friends in
        // one merge have to make a single change.
        var changes = 0;
        _app.Get<FriendsScreenManager>().SectionsChanged += () => changes++;
        Meet((Ben, "Ben", 60), (Cleo, "Cleo", 0));
        Assert.Equal(1, changes);
    }

    [Fact]
    public void Friends_come_first_while_they_play_and_go_when_they_are_blocked()
    {
        Open();
        SecondLayout.Switch(_app, isOn: false);
        Meet((Ben, "Ben", 60), (Cleo, "Cleo", 0));
        // Ben is passed first, but Cleo played 0 minutes ago and he 60, so the order comes from
        // the time.
        Assert.Equal(
            ("Cleo", "Ben"),
            (_app.Stage.Text("FriendCell_01/Face/Name"), _app.Stage.Text("FriendCell_02/Face/Name"))
        );
        Assert.Equal("Online now", _app.Stage.Text("FriendCell_01/Face/Why"));

        // The group marks Cleo as blocked, and the event makes the list look again.
        Users.GetUser(Cleo)!.AddToGroup(UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(new BlockedUsersUpdatedEvent(new HashSet<HqxId> { Cleo }));
        _app.Run(0.1);
        Assert.Equal("Ben", _app.Stage.Text("FriendCell_01/Face/Name"));
        Assert.False(_app.Stage.HasText("Cleo"));
    }

    [Fact]
    public void Of_friends_who_are_there_who_has_written_comes_first()
    {
        Play();
        // Both played just now and Ben is passed first, so Cleo's message is what moves her up.
        Meet((Ben, "Ben", 0), (Cleo, "Cleo", 0));
        GameEventBus.Instance.Dispatch(
            new ConversationMessageReceivedHubletEvent(
                new()
                {
                    ConversationId = ConversationUtils.GetConversationId(_app.Get<LoginManager>().Pid, new(Cleo.Value)),
                    MessageId = 1,
                    Pid = new(Cleo.Value),
                    Text = "Hello",
                }
            )
        );
        _app.Run(0.1);
        var friends = _app.Get<FriendsScreenManager>()
            .Sections.Single(static one => one.CellType == FriendsSections.OnlineAndActiveFriends);
        Assert.Equal(["Cleo", "Ben"], friends.Items.Cast<UserModel>().Select(static one => one.DisplayName));
    }

    [Fact]
    public void Whoever_gets_a_heart_stands_first_and_thirty_taps_are_one_request()
    {
        Open();
        SecondLayout.Switch(_app, isOn: false);
        Meet((Ben, "Ben", 60), (Cleo, "Cleo", 0));
        // The hearts belong to the second layout: with it off there are none, and with it on the
        // hint appears.
        Assert.False(_app.Stage.Has("Favorite/Disc"));
        SecondLayout.Switch(_app);
        _app.Run(0.2);
        Assert.True(_app.Stage.HasText("Tap the heart of somebody you like to play with."));

        // Ben's place depends on who else is listed, so his cell is looked up by name among the
        // first nine.
        var ben = Enumerable
            .Range(1, 9)
            .Select(static n => $"FriendCell_{n:00}/Face")
            .First(cell => _app.Stage.Has(cell) && _app.Stage.Text($"{cell}/Name") == "Ben");
        _app.Answers.Answer("patch_favorite_friends", static _ => (200, """{"favorite_friends_vrids":[9001]}"""));
        // An odd number of taps, 31, leaves the heart on. They come 0.05 seconds apart, about 1.5
        // seconds in all, and are gathered into one request.
        for (var taps = 0; taps < 31; taps++)
        {
            _app.Stage.Tap($"{ben}/Favorite");
            _app.Run(0.05);
        }
        _app.Run(1);
        Assert.Equal("Your first heart!", _app.Stage.Text("FavoritesFtue/Title"));
        _app.Run(1);
        var first = _app.Get<FriendsScreenManager>().Sections[0];
        Assert.Equal(
            (FriendsSections.FavoriteFriends, "Ben"),
            (first.CellType, ((UserModel)first.Items[0]).DisplayName)
        );
        // Six more seconds pass, so that a late second request would show up among the bodies.
        _app.Run(6);
        Assert.Equal(["""{"favorite_friends_vrids":[9001]}"""], _app.Answers.Bodies("patch_favorite_friends"));
    }

    [Fact]
    public void A_search_covers_the_list_until_another_screen_searches()
    {
        Open();
        Meet((Ben, "Ben", 60), (Cleo, "Cleo", 0));
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("ben");
        _app.Run(0.1);
        Assert.Equal("Ben", _app.Stage.Text("Found/Contents/FriendCell_01/Face/Name"));
        // Both screens share one search manager: the new text takes the search away from this tab,
        // which closes its results and leaves the text alone.
        _app.Get<UserSearchUIManager>().Search("somebody else");
        _app.Run(0.1);
        Assert.False(_app.Stage.Has("Results"));
        Assert.Equal("somebody else", _app.Get<UserSearchUIManager>().SearchText);
    }

    [Fact]
    public void A_friend_is_found_by_the_whole_last_name_and_a_stranger_only_by_what_shows()
    {
        Open();
        Meet((Ben, "Ben", 60));
        var stranger = _app.Get<DiscoverManager>().DiscoverUsers.First();
        // The friend shows as "Maximiliane O.", yet "Oberhaus" finds her by the hidden rest of the
        // name. The stranger's last name begins the same way and must not be found, since it isn't
        // shown.
        Users.GetUser(Ben)!.Profile = new() { FirstName = "Maximiliane", LastName = "Oberhausenstein" };
        stranger.Profile = new() { FirstName = "Mia", LastName = "Oberhauser" };
        _app.Stage.Tap("SearchField");
        _app.Stage.Type("Oberhaus");
        _app.Run(0.1);
        Assert.Equal("Maximiliane O.", _app.Stage.Text("Found/Contents/FriendCell_01/Face/Name"));
        Assert.False(_app.Stage.Has("Found/Contents/FriendCell_02"));
        _app.Get<UserSearchUIManager>().Search("");
    }

    [Fact]
    public void All_friends_stand_under_their_initials()
    {
        // Ann stands under A, zoe and Zed under Z whatever their case. Émile, the empty name and
        // 1st make the three under #, which comes last.
        string[] names = ["zoe", "Émile", "", "Ann", "1st", "Zed"];
        var sections = AllFriendsScreenViewModel.GetSortedFriends(
            names.Select(static name => new UserModel { Name = name })
        );
        Assert.Equal(["A", "Z", "#"], sections.Select(static section => section.Title));
        Assert.Equal([1, 2, 3], sections.Select(static section => section.Count()));
    }

    private void Open()
    {
        Play();
        ShowTab();
    }

    /// <summary>
    /// Asks for the managers before the login, then waits for the user and the recent opponents, so
    /// that people from Meet don't mix with a load still under way.
    /// </summary>
    private void Play()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<FriendsScreenManager>();
        _app.Play();
        _app.Until(() => Users.HasCurrentUser.Value && Users.WhenCurrentUserRecentOpponents.IsCompleted);
    }

    private void ShowTab()
    {
        // The panel needs its tab's row from the database to be initialized.
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("FriendsHomeTab");
        _app.Stage.Show("people/FriendsPanel", panel => panel.Get<FriendsScreenViewModel>()!.Initialize(tab));
    }

    /// <summary>
    /// The same number serves as player id and account id. MinutesAgo counts back from the server's
    /// time: 60 is 3600 seconds earlier, 0 is now. The short run at the end lets the list take the
    /// change in.
    /// </summary>
    private void Meet(params (HqxId Id, string Name, int MinutesAgo)[] people)
    {
        Users.MergeUserResponses(
            people.Select(static person => new UserResponse
            {
                Id = person.Id,
                BriskoAccountId = new Pid(person.Id.Value),
                Name = person.Name,
                LastPlayedTime = TimeUtils.ServerUnix() - person.MinutesAgo * TimeUtils.MinuteInSeconds,
            }),
            UserGroup.CurrentOpponents
        );
        _app.Run(0.1);
    }

    /// <summary>
    /// Keeps a list of the games that were asked for instead of opening a dialog, so a test can
    /// read the opponent and the type. An invitation completes at once, without calling accept.
    /// </summary>
    private sealed class Ways : IPlayerScreens
    {
        public List<(string Name, GameCreateType Type)> Taken { get; } = [];

        public void ShowCreateGameDialog(UserModel opponent, GameCreateType createType) =>
            Taken.Add((opponent.DisplayName, createType));

        public Task ShowInvitingPlayer(UserModel opponent, Action accept) => Task.CompletedTask;
    }
}
