using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.Simulation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Home;

public sealed class UnrulyTapsTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table => table.AddHomeScreen());

    public UnrulyTapsTest()
    {
        _ = (_app.Get<GameUIManager>(), _app.Get<DiscoverManager>());
        HomeScreen.Open(_app);
    }

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [InlineData(409, "No game this time")]
    [InlineData(500, "On its way")]
    public void Who_gets_no_game_learns_why_and_may_ask_again(int status, string title)
    {
        _app.Answers.Answer("post_games", _ => (status, "{}"));
        var asked = _app.Get<GameUIManager>().StartCreateGameFlow(new HqxId(1002), GameCreateType.Discover);
        Assert.Null(_app.Wait(asked));
        _app.Run(1);
        Assert.True(_app.Stage.HasText(title));
        _app.Stage.Tap(text: "OK");
        _app.Run(1);

        _app.Answers.Answer("post_games", _ => (0, ""));
        _app.Wait(_app.Get<GameUIManager>().StartCreateGameFlow(new HqxId(1002), GameCreateType.Discover));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("On its way"));
    }

    /// <param name="waits">He goes on with something else, or reads on until it comes.</param>
    /// <param name="isLostAgain">The line breaks once more as his games are asked for.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void Who_asks_again_for_a_rematch_that_has_come_late_gets_that_one(bool waits, bool isLostAgain)
    {
        var (over, games) = (Begin(1001), _app.Get<GamesManager>());
        _app.Answers.Lost = static request => request.RequestId == "post_games" ? Loss.Answer : Loss.Nothing;
        Assert.Null(_app.Wait(AskForRematch()));
        _app.Run(1);
        Assert.True(_app.Stage.HasText("On its way"));
        if (!waits)
            _app.Stage.Tap(text: "OK");
        _app.Answers.Lost = request =>
        {
            var isLost = isLostAgain && request.RequestId == "get_games";
            isLostAgain &= !isLost;
            return isLost ? Loss.Answer : Loss.Nothing;
        };
        // It is sent again after a while.
        _app.Run(60);
        _app.Until(() => games.AllGames.Count(IsWithPartner) == 2);
        _app.Until(() => !_app.Stage.HasText("On its way"));

        var late = games.AllGames.Single(game => IsWithPartner(game) && game != over);
        _app.Run(5);
        Assert.Equal(waits, _app.Get<GameboardManager>().ActiveGameId.Value == late.Id);
        Assert.Same(late, _app.Wait(AskForRematch()));
        Assert.Equal(2, games.AllGames.Count(IsWithPartner));

        Task<GameModel?> AskForRematch() =>
            _app.Get<GameUIManager>().StartRematchFlow(over, GameCreateType.RematchGameBoardBottomButton);

        bool IsWithPartner(GameModel game) => game.Opponent == over.Opponent;
    }

    [Fact]
    public void Who_leaves_the_choice_to_the_game_waits_for_it_once_the_page_of_new_games_has_gone()
    {
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "post_games" ? answer.Task : Task.CompletedTask;
        _app.Get<UserSearchUIManager>().SetHasSeenFindFriendsTooltip(true);
        _app.Get<NavigationManager>().NavigateTo(NavigationRoute.CreateGame);
        _app.Until(() => _app.Stage.CanTapText("Surprise me"));
        _app.Run(1);
        _app.Stage.Tap("DiscoverCard_01/Face/Play");
        _app.Run(3);
        Assert.True(_app.Stage.HasText("One moment…"));
        answer.SetResult();
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value > 0);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void Several_games_that_come_late_take_only_him_to_the_board_who_waits_for_them(bool isNew, bool goesOn)
    {
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "post_games" ? answer.Task : Task.CompletedTask;
        HqxId[] partners = [new(1001), new(1002)];
        var games = isNew
            ? _app.Get<NuxStartGameDialogUIManager>()
                .StartGames([.. partners.Select(partner => _app.Get<UserManager>().GetOrAddUser(partner))])
            : _app.Get<GameUIManager>().StartSeveralGames(partners, GameCreateType.Club);
        _app.Run(3);
        if (goesOn)
            _app.Get<NavigationManager>().NavigateTo(NavigationRoute.CreateGame);
        _app.Run(1);
        answer.SetResult();
        _app.Until(() => games.IsCompleted);
        _app.Run(5);
        Assert.Equal(!goesOn, _app.Get<GameboardManager>().ActiveGameId.Value > 0);
    }

    [Fact]
    public void Of_two_games_that_are_tapped_at_once_one_opens()
    {
        GameModel[] games = [Begin(1001), Begin(1002)];
        var manager = _app.Get<GameUIManager>();
        var entered = Array.ConvertAll(games, game => manager.EnterGame(game, "test", showChat: false));
        Assert.Equal([true, false], entered.Select(_app.Wait));
        Assert.Equal(games[0].Id, _app.Get<GameboardManager>().ActiveGameId.Value);
    }

    [Fact]
    public void Strange_names_and_pictures_harm_nothing()
    {
        var some = new SomeGames(_app);
        string[] names = [new('W', 10_000), "👩‍👩‍👧‍👦🏳️‍🌈", "‏שלום <b>עולם</b>", "", "\0\n\t"];
        foreach (var (index, name) in names.Index())
        {
            var opponent = some.Add(moves: 2, hoursAgo: index + 1, opponent: 700010 + index).Opponent!;
            opponent.Name = name;
            opponent.Profile = new() { Image = index % 2 == 0 ? "http://[broken" : "data:," };
        }
        _app.Run(1);
        if (_app.Stage.Has("MoreGames_01"))
            _app.Stage.Tap("MoreGames_01");
        _app.Run(0.5);
        Assert.True(_app.Stage.Has("GameCell_05"));
        Assert.Empty(_app.Stage.TakeErrors());
        Assert.DoesNotContain(_log.Texts, static text => text.Contains("can't be listed"));
    }

    private GameModel Begin(long partner)
    {
        var game = _app.Wait(
            _app.Get<GamesManager>().CreateStandardGame(new HqxId(partner), GameCreateType.Discover, GameType.Classic)
        )!;
        game.HasAcceptedInvite = true;
        return game;
    }
}
