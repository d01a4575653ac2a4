using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

public sealed class GamesListManagerTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddFeaturesBeside<UserViewModel>().AddGamesList()
    );
    private readonly SomeGames _some;

    private GamesListManager List => _app.Get<GamesListManager>();

    private GamesManager Games => _app.Get<GamesManager>();

    public GamesListManagerTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _app.Get<GamesListManager>();
        _ = _app.Get<PlayerSafetyManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _some = new SomeGames(_app);
    }

    [Fact]
    public void Each_game_stands_in_its_section()
    {
        _some.Add(moves: 3, hoursAgo: 5);
        _some.Add(moves: 2, hoursAgo: 1);
        _some.Add(moves: 0, hoursAgo: 30);
        _some.Add(moves: 1, hoursAgo: 2);
        _some.Add(moves: 4, hoursAgo: 1, end: BoardConstants.MetaMoveResign);
        _some.Add(moves: 4, hoursAgo: 2, end: BoardConstants.MetaMoveGameOver);
        _some.Add(moves: 4, hoursAgo: 25, end: BoardConstants.MetaMoveGameOver);
        _some.Add(moves: 4, hoursAgo: 1, end: BoardConstants.MetaMoveGameOver).HasPlayerSeenGameOver = true;
        Games.HideGame(_some.Add(moves: 1, hoursAgo: 1));
        _some.Add(moves: 4, hoursAgo: 0, end: BoardConstants.MetaMoveResign);

        // The one that waits longest, and the one in which something happened last.
        Assert.Equal("YourTurn 3 2, Results 6 10 5, TheirTurn 4 1, CompletedGames 8 7", Shown);
    }

    [Fact]
    public void Older_results_are_completed_games()
    {
        for (var i = 0; i < 12; i++)
            _some.Add(moves: 2, hoursAgo: 1, end: BoardConstants.MetaMoveGameOver);
        Assert.Equal((10, 2), (Count(GamesListSectionType.Results), Count(GamesListSectionType.CompletedGames)));
    }

    [Fact]
    public void Nobody_is_hurried_whose_time_has_run_out_while_he_was_away()
    {
        var end = _some.Add(moves: 2, hoursAgo: 0).MoveExpirationTimestamp;
        var hours = (int)((end - TimeUtils.ServerUnix()) / TimeUtils.HourInSeconds);
        int[] ago = [hours - 30, hours - 2, hours + 2];
        Assert.Equal([false, true, false], ago.Select(hoursAgo => GameNews.IsLate(_some.Add(moves: 2, hoursAgo))));
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    [InlineData(2, false, true)]
    [InlineData(3, true, true)]
    public void Nobody_is_hurried_in_a_game_that_he_cannot_lose_yet(int moves, bool isTheirs, bool isLate)
    {
        var end = _some.Add(moves: 2, hoursAgo: 0).MoveExpirationTimestamp;
        var hours = (int)((end - TimeUtils.ServerUnix()) / TimeUtils.HourInSeconds);
        Assert.Equal(isLate, GameNews.IsLate(_some.Add(moves, hours - 2, isTheirs: isTheirs)));
    }

    [Fact]
    public void Who_has_written_comes_first()
    {
        _some.Add(moves: 2, hoursAgo: 30);
        var writer = _some.Add(moves: 2, hoursAgo: 1, opponent: 700003).Opponent!;
        writer.BriskoAccountId = new Pid(2_699_003);
        Assert.Equal("YourTurn 1 2", Shown);

        var talk = ConversationUtils.GetConversationId(_app.Get<LoginManager>().Pid, writer.BriskoAccountId);
        GameEventBus.Instance.Dispatch(
            new ConversationMessageReceivedHubletEvent(
                new HubletConversationResponse
                {
                    ConversationId = talk,
                    MessageId = 1,
                    Pid = writer.BriskoAccountId,
                    Text = "Your turn!",
                }
            )
        );
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        Assert.Equal("YourTurn 2 1", Shown);
    }

    [Fact]
    public void Without_a_connection_only_games_that_need_none_are_there()
    {
        _some.Add(moves: 0, hoursAgo: 1);
        GameEventBus.Instance.Dispatch(new NetStatusChangedEvent(false));
        Assert.Equal("YourTurn 1", Shown);

        _app.IsOnline.Value = false;
        GameEventBus.Instance.Dispatch(new NetStatusChangedEvent(false));
        Assert.Equal("", Shown);
        Assert.False(GamesScreenViewModel.IsEmpty);
    }

    [Fact]
    public void A_game_that_somebody_else_has_yet_to_begin_leaves_the_list_empty()
    {
        _some.Add(moves: 0, hoursAgo: 1, isTheirs: true);
        Assert.Equal("", Shown);
        Assert.True(GamesScreenViewModel.IsEmpty);
    }

    [Fact]
    public void Who_sees_nothing_yet_of_the_rematch_that_the_other_wants_may_ask_for_it_too()
    {
        var over = _some.Add(moves: 4, hoursAgo: 1, end: BoardConstants.MetaMoveGameOver);
        _some.Add(moves: 0, hoursAgo: 1, isTheirs: true);
        Assert.True(over.ShouldAdvertiseRematch(Games, _app.Get<ExvoManager>(), _app.Get<ConversationManager>()));
        _some.Add(moves: 1, hoursAgo: 1, isTheirs: true);
        Assert.False(over.ShouldAdvertiseRematch(Games, _app.Get<ExvoManager>(), _app.Get<ConversationManager>()));
    }

    [Fact]
    public void Nothing_leads_to_a_game_with_somebody_who_is_blocked()
    {
        var blocked = _some.Add(moves: 2, hoursAgo: 30).Opponent!;
        var other = _some.Add(moves: 2, hoursAgo: 1, opponent: 700003);
        Assert.Equal(2, Games.WaitingGames.Count());

        _app.Get<UserManager>().GetOrAddUser(blocked.HqxId, UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        Assert.Equal("YourTurn 2", Shown);
        Assert.Equal([other], Games.WaitingGames);
        Assert.False(GamesScreenViewModel.IsEmpty);

        _app.Get<UserManager>().GetOrAddUser(other.Opponent!.HqxId, UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        Assert.True(GamesScreenViewModel.IsEmpty);
    }

    [Fact]
    public void Who_goes_on_comes_to_people_before_programs()
    {
        _some.Add(moves: 2, hoursAgo: 30, opponent: 1001);
        var person = _some.Add(moves: 2, hoursAgo: 1);
        Assert.Equal(person, Games.WaitingGames.First());
    }

    [Fact]
    public void A_link_to_a_section_waits_for_the_games()
    {
        _ = List.ExecuteDeepLink(new DeepLinkParameters { LxSection = DeepLinkSection.TheirTurn });
        Assert.Equal(GamesListSectionType.None, List.ScrollTarget.Value);

        List.RefreshGames(GamePollSubType.ColdLaunch);
        _app.Until(() => List.ScrollTarget.Value == GamesListSectionType.TheirTurn);
    }

    [Fact]
    public void Old_games_go_when_the_player_tidies_up()
    {
        using var expected = new RecordedLog();
        _some.Add(moves: 4, hoursAgo: 30, end: BoardConstants.MetaMoveGameOver, opponent: 700003);
        _some.Add(moves: 1, hoursAgo: 48);
        // The back end doesn't know them.
        Games.HasFetchedGamesSinceColdLaunch.Value = true;
        var tab = _app.Kit<IProtoDatabase>().GetDataByTypeAndId<ProtoHomeTab>("GamesHomeTab");
        _app.Stage.Show("home/GamesPanel", panel => panel.Get<GamesScreenViewModel>()!.Initialize(tab));
        // Whether a rematch is offered is known only with the experiments.
        _app.Until(() => _app.Stage.Has("Nudge") && _app.Stage.Has("Rematch"));
        _app.Stage.Tap("Edit");
        Assert.True(_app.Stage.Has("Delete"));
        foreach (var panel in new[] { "Friends", tab!.TabNameLocKey! })
            GameEventBus.Instance.Dispatch(new ActivePanelChangedEvent(panel));
        Assert.False(_app.Stage.Has("Delete"));

        _app.Run(1);
        _app.Stage.Tap("Edit");
        var row = _app.Stage.Find("Delete").Above<GamesListGameCellViewModel>()!.Box!;
        var place = row.AnchoredPosition.X;
        _app.Stage.Tap("Delete");
        _app.Run(0.05);
        Assert.True(row.AnchoredPosition.X > place);
        _app.Run(0.2);
        Assert.Equal("TheirTurn 2", Shown);
        Assert.False(_app.Stage.HasText("COMPLETED GAMES"));
    }

    public void Dispose() => _app.Dispose();

    private string Shown =>
        string.Join(
            ", ",
            List.Sections.Select(section =>
                $"{section.Type} {string.Join(' ', List.GetGamesInSection(section.Type).Select(game => -game.Id!.Value))}"
            )
        );

    private int Count(GamesListSectionType type) => List.GetGamesInSection(type).Count;
}
