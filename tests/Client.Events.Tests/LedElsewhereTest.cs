using System.Globalization;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>A guest is led to a game while he looks at an event.</summary>
public sealed class LedElsewhereTest : IDisposable
{
    private TestGame? _open;

    private static ModelRoot Root => ModelRoot.Instance!;

    private static SoloChallengeSequence Ladder => Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!;

    public void Dispose() => _open?.Dispose();

    [Theory]
    [InlineData("2026-03-20", "TowerEntry/Play", "TowerCard_01/Closed/Chest")]
    [InlineData("2026-03-14", "SuperScoreStart/Play", null)]
    public void Nothing_of_the_event_covers_the_board(string day, string news, string? inside)
    {
        var game = _open = new TestGame(
            time: DateTimeOffset.Parse($"{day} 12:00", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal)
        );
        game.OpenEvents();
        game.Until(static () => Root.OpenPracticePartnersManager.NextBotUser is not null);
        var partner = Root.OpenPracticePartnersManager.NextBotUser!.HqxId;
        _ = Root.GameUIManager.StartCreateGameFlow(partner, GameCreateType.Discover);
        game.Until(() => game.Stage.Has("Rack"));
        game.Settle();
        var started = (GameModel)BoardPlay.Board.Simulation.Game;
        game.Back();
        game.Until(() => game.Stage.Has(news));
        if (inside is not null)
        {
            game.Tap(news);
            game.Until(() => game.Stage.Has(inside));
        }
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
    }

    [Fact]
    public void What_a_weekends_ladder_explains_stays_there_and_comes_again()
    {
        var game = _open = new TestGame(time: new(2026, 12, 26, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        var started = BeginWithFriend(game);
        // One thing at each visit.
        foreach (var told in (string[])["Five moves each", "A gift! You have 7 tickets now, more than the usual 5."])
        {
            OpenLadder();
            game.Until(() => game.Stage.HasText(told));
            game.Settle();
            game.Back();
            game.Settle();
            Assert.False(game.Stage.HasText("Free word radar"));
            game.Back();
            game.UntilHome();
        }
        OpenLadder();
        game.Until(() => game.Stage.HasText("Free word radar"));
        game.Settle();
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
        game.Settle();
        game.Back();
        game.UntilHome();
        OpenLadder();
        game.Until(() => game.Stage.HasText("Free word radar"));

        void OpenLadder()
        {
            game.Settle();
            Root.SoloChallengeUIManager.NavigateToLadderScreen(
                Root.SoloChallengeManager.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash)!,
                autostart: false
            );
        }
    }

    /// <param name="isLate">It is still loading when he is led on.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_a_solo_board_tells_of_its_bag_stays_there_and_comes_again(bool isLate)
    {
        var game = _open = new TestGame(time: new(2026, 12, 19, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        var started = BeginWithFriend(game);
        var ladder = Root.SoloChallengeManager.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash)!;
        _ = Root.SoloChallengeUIManager.CreateGame(0, ladder.LatestUnlockedLadder!, showGameboard: true);
        game.Until(static () =>
            GameboardViewModel.LastActiveGameboard is { CurrentState: GameboardUIState.Idle, Game.IsSoloSeries: true }
        );
        game.Settle();
        var solo = (GameModel)BoardPlay.Board.Simulation.Game;
        Assert.True(Root.SoloChallengeUIManager.ShouldShowNewTilebagDialog());
        Root.SoloChallengeUIManager.ShowNewTilebagDialog();
        if (!isLate)
        {
            game.Until(() => game.Stage.HasText("Two more blanks!"));
            game.Settle();
            Assert.True(game.Stage.HasText("Two more blanks!"));
        }

        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => IsAt(started));
        game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);

        Root.GameUIManager.EnterGame(solo, "inline_notification");
        game.Until(() => IsAt(solo));
        Assert.True(Root.SoloChallengeUIManager.ShouldShowNewTilebagDialog());
    }

    [Fact]
    public void What_a_solo_result_tells_of_wins_in_a_row_stays_there()
    {
        var game = _open = new TestGame(time: new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        var started = BeginWithFriend(game);
        game.Until(static () => Root.SoloChallengeManager.GetActiveGameForSequence(Ladder) is not null);
        var solo = Root.SoloChallengeManager.GetActiveGameForSequence(Ladder)!;
        Root.GameUIManager.EnterGame(solo, "games_list");
        game.Until(() => IsAt(solo));
        game.Settle();
        Beat(game, opponents: 9);
        game.Until(IsTold);

        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => IsAt(started));
        game.Settle();
        Assert.False(Root.DialogManager.HasDialogs);

        static bool IsTold() =>
            Root.DialogManager.DialogStack.GetDialog<SoloChallengeEogStreaksFtueDialogViewModel>() is not null;
    }

    [Theory]
    [InlineData(4, "A prize for your stars")]
    [InlineData(15, "You’ve beaten everybody, right up to the top.")]
    public void What_a_ladder_tells_of_his_wins_stays_there_and_comes_again(int opponents, string news)
    {
        var game = _open = new TestGame(time: new(2026, 3, 10, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        var started = BeginWithFriend(game);
        Beat(game, opponents);
        OpenLadder();
        ReadToNews();
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
        game.AwaitAnswers();
        Assert.False(Root.DialogManager.HasDialogs);
        game.Back();
        game.UntilHome();
        OpenLadder();
        ReadToNews();

        void OpenLadder()
        {
            game.Settle();
            Root.SoloChallengeUIManager.NavigateToLadderScreen(Ladder, autostart: false);
        }

        void ReadToNews() =>
            game.Until(() =>
            {
                game.Settle();
                if (game.Stage.HasText(news))
                    return true;
                if (Root.DialogManager.DialogStack.FirstDialog() is { IsScreen: false })
                    game.Back();
                return false;
            });
    }

    [Fact]
    public void That_a_weekends_ladder_is_there_is_told_among_the_games_and_again()
    {
        const string News = "For the weekend";
        var game = _open = new TestGame(time: new(2026, 12, 26, 12, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = false };
        _ = BeginWithFriend(game);
        game.AddEarlierMoves(30, points: 14, "OX", letters: "OX");
        game.Close();
        game.Open();
        game.UntilHome();
        game.VisitGamesUntil(News);
        var started = Root.GamesManager.ActiveGames.First(static game => game.GameType == GameType.Classic);
        Root.GameUIManager.EnterGame(started, "inline_notification");
        game.Until(() => game.Stage.Has("Rack") && !Root.DialogManager.HasDialogs);
        game.Settle();
        game.Back();
        game.UntilHome();
        game.GoTo(game.Clock.GetUtcNow().AddDays(1));
        game.VisitGamesUntil(News);
    }

    private static bool IsAt(GameModel started) =>
        GameboardViewModel.LastActiveGameboard is { CurrentState: GameboardUIState.Idle, Game: { } game }
        && game.Id == started.Id;

    private static GameModel BeginWithFriend(TestGame game)
    {
        game.Open();
        game.Tap("Guest");
        game.UntilHome();
        _ = Root.GamesManager.CreateStandardGame(new(1001), GameCreateType.Rematch, GameType.Classic);
        GameModel? started = null;
        game.Until(() =>
            (started = Root.GamesManager.ActiveGames.FirstOrDefault(static game => game.GameType == GameType.Classic))
                is not null
        );
        started!.HasAcceptedInvite = true;
        return started;
    }

    /// <summary>The last game that he wins brings what all of them have earned.</summary>
    private static void Beat(TestGame game, int opponents)
    {
        game.Until(static () => Root.SoloChallengeManager.GetActiveGameForSequence(Ladder) is not null);
        var (player, ladder) = (Root.UserManager.CurrentUserId, Ladder);
        var last = Root.SoloChallengeManager.GetActiveGameForSequence(ladder)!;
        game.Backend.Do(call =>
        {
            for (var goal = 1; goal < opponents; goal++)
                call.Data.Run(
                    $"""
                    insert into solo_games (game, player, sequence, goal, ended, is_won, stars)
                    values ({-goal}, {player.Value}, {ladder.Id}, {goal}, 1, 1, 3)
                    """
                );
            var stored = call.Feature<GameStore>().Find(call, last.Id!.Value)!;
            call.Feature<GameBook>().GiveUp(call, stored, last.Opponent!.HqxId);
        });
        _ = Root.GamesManager.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true);
        _ = Root.ChallengesManager.FetchClassicChallenges(ChallengePollType.ChallengeUpdate, force: true);
        game.Until(static () => Root.SoloChallengeUIManager.HasWaitingBoxes);
    }

    /// <summary>The event has begun since he last played.</summary>
    [Theory]
    [InlineData("2026-03-18", "dozi_rodo", "RaceScreen/Sky")]
    [InlineData("2026-03-20", "dedid_adozav", "TowerScreen/Leave")]
    [InlineData("2026-03-15", "vadev_ideve", "SuperScoreHub/Play")]
    [InlineData("2026-03-18", "casual_game", "WordWheelDialog/Way")]
    public void A_link_starts_the_game_in_the_event(string day, string screen, string shown)
    {
        var time = DateTimeOffset.Parse($"{day} 12:00", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
        var game = _open = new TestGame(time: time.AddDays(-4));
        game.OpenEvents();
        game.Settle();
        game.Close();
        game.Clock.Jump(TimeSpan.FromDays(4));
        game.Open(link: $"?lx_action=navigate&lx_screen={screen}");
        game.Until(() => game.Stage.Has(shown));
    }
}
