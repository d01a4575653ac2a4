using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The game ends without a warning while something stands there. Whatever was to come behind it isn't lost.</summary>
public sealed class KilledGameTest : IDisposable
{
    private const string AllYours = "All yours";
    private const string Continue = "FTUEDialog/Continue";

    private readonly TestGame _game = new(
        time: Seasons.StartOf(new(2026, 3, 2, 12, 0, 0, TimeSpan.Zero)).AddDays(4).AddHours(12)
    );

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <param name="feature">That the player knows.</param>
    /// <param name="way">To the page.</param>
    /// <param name="page">A text on it.</param>
    /// <param name="wayBack">After the next start; nothing for what comes by itself.</param>
    [Theory]
    [InlineData(
        MilestoneFeatureNames.Leaderboards,
        new[] { "StandingsHomeTab", Continue },
        "You’ve won a box!",
        new[] { "StandingsHomeTab", "LeaderboardResult/Continue" }
    )]
    [InlineData(
        MilestoneFeatureNames.Leaderboards,
        new[] { "StandingsHomeTab", Continue, "LeaderboardResult/Continue" },
        "For you!",
        new string[0]
    )]
    [InlineData(
        MilestoneFeatureNames.RewardsPass,
        new[] { "SeasonAlert", "PrizesTab", "ClaimAll" },
        AllYours,
        new string[0]
    )]
    [InlineData(MilestoneFeatureNames.DailyLoginCalendarV2, new[] { "Week/Claim" }, "For you!", new string[0])]
    public void What_the_player_has_won_shows_at_the_next_start(
        MilestoneFeatureNames feature,
        string[] way,
        string page,
        string[] wayBack
    )
    {
        Prepare(feature);
        foreach (var name in way)
            _game.Tap(name);
        _game.Until(() => _game.Stage.HasText(page));
        _game.Settle();
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        _game.Open();
        foreach (var name in wayBack)
            _game.Tap(name);
        _game.Until(() => _game.Stage.HasText(AllYours));
        _game.Stage.Run(1);
        _game.Kill(static _ => true);

        // Once he has seen it, it is over.
        _game.Open();
        _game.UntilHome();
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText(AllYours));
    }

    [Fact]
    public void The_gift_of_a_day_is_offered_until_the_player_has_closed_its_card()
    {
        Prepare(MilestoneFeatureNames.DailyLoginCalendarV2);
        for (var start = 0; start < 2; start++)
        {
            _game.Until(() => _game.Stage.CanTap("Week/Claim"));
            _game.Stage.Run(5);
            if (start == 0)
                _game.Kill(static _ => true);
            _game.Open();
            _game.ComeFromBoard();
        }
        _game.Until(() => _game.Stage.CanTap("Week/Claim"));
        _game.Stage.Run(5);
        _game.Back();
        _game.Settle();
        _game.Close();

        _game.Open();
        _game.ComeFromBoard();
        _game.Stage.Run(5);
        Assert.False(_game.Stage.CanTap("Week/Claim"));
    }

    [Fact]
    public void Who_closes_the_game_instead_of_choosing_a_sticker_has_played_his_word()
    {
        LayWordAgainstBen();
        var id = BoardPlay.Board.Simulation.Game.Id!.Value;
        PlayBeforeSticker();
        _game.Leave();
        IReadOnlyList<MoveData> moves = [];
        _game.Backend.Do(call => moves = call.Feature<GameStore>().Find(call, id)!.Moves).Finish();
        Assert.Single(moves);
    }

    /// <param name="isPlayed">He has played it, and is still offered a sticker.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_word_on_the_board_lies_there_at_the_next_start_or_is_played(bool isPlayed)
    {
        LayWordAgainstBen();
        var (id, word) = (BoardPlay.Board.Simulation.Game.Id!.Value, BoardPlay.Board.GetStagedMainWord());
        if (isPlayed)
            PlayBeforeSticker();
        _game.Stage.Run(isPlayed ? 1 : 6);
        _game.NextCut = static _ => Cut.BeforeRequest;
        _game.Kill(static _ => true);

        _game.Open();
        _game.UntilHome();
        var game = Root.GamesManager.GetGame(id)!;
        if (isPlayed)
        {
            _game.Until(() => game.Moves is [{ Id: > 0 }]);
            Assert.Equal(word, game.LastMove!.Words![0], ignoreCase: true);
            return;
        }
        _ = Root.GameUIManager.EnterGame(game, "test", showChat: false);
        _game.Until(static () => BoardPlay.IsIdle);
        Assert.Equal(word, BoardPlay.Board.GetStagedMainWord());
    }

    /// <param name="way">To its first page.</param>
    /// <param name="wayBack">After the next start.</param>
    [Theory]
    [InlineData(new[] { "StandingsHomeTab" }, new[] { "StandingsHomeTab" })]
    [InlineData(new[] { "EventsHomeTab", "Events/Word search" }, new[] { "EventsHomeTab", "Events/Word search" })]
    [InlineData(new[] { "EventsHomeTab", "Events/Daily puzzle" }, new[] { "EventsHomeTab", "Events/Daily puzzle" })]
    [InlineData(
        new[] { "ClubsHomeTab", "ClubCard_01/Join", "ClubWelcome/Ok", "Choices/League" },
        new[] { "ClubsHomeTab", "Choices/League" }
    )]
    public void An_introduction_comes_again_until_the_player_has_turned_its_pages_or_closed_it(
        string[] way,
        string[] wayBack
    )
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Root.FtueFlagManager.FlagDataReady.Value);
        MilestoneFeatureNames[] features = [MilestoneFeatureNames.Clubs, MilestoneFeatureNames.Leaderboards];
        foreach (var feature in features)
            Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Array.TrueForAll(features, Root.FeatureProgressionManager.IsFeatureUnlocked));
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(features));
        _game.UntilHome();
        Go(way);
        _game.Until(() => _game.Stage.Has(Continue));
        Leave();

        _game.Open();
        Go(wayBack);
        _game.Tap(Continue);
        Leave();

        _game.Open();
        Go(wayBack);
        _game.Settle();
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has(Continue));

        void Go(string[] names)
        {
            foreach (var name in names)
            {
                if (name.StartsWith("Events/", StringComparison.Ordinal))
                    TapEvent(name[7..]);
                else
                    _game.Tap(name);
            }
        }

        // It may stand below others.
        void TapEvent(string text)
        {
            _game.Settle();
            _game.Until(() =>
            {
                if (!_game.Stage.HasText(text) && _game.Stage.CanTap("EventsPanel/List"))
                    _game.Stage.Drag("EventsPanel/List", new(0, 200));
                return _game.Stage.HasText(text);
            });
            _game.TapText(text);
        }

        void Leave()
        {
            _game.Settle();
            var kept = Root.RemoteStorageManager.KeepNow();
            _game.Until(() => kept.IsCompleted);
            _game.Kill(static _ => true);
        }
    }

    [Fact]
    public void Whoever_closes_the_game_while_a_hint_stands_there_leaves_no_error()
    {
        _game.BeginFirstGame();
        _game.Until(static () => Root.PowerupManager.GetRemainingUses(PowerupType.WordClue) > 0);
        Root.WordClueUIManager.ShowFtueTooltip();
        _game.Until(static () => Root.Get<ActiveTooltipManager>().HasSceneAnActiveTooltip());
        using var log = new RecordedLog();
        _game.Close();
        Assert.DoesNotContain(log.Messages, static message => message.Level == LogLevel.Error);
    }

    /// <summary>
    /// A player has made a word last week, has keys for two levels of the season, and has taken the gifts of four days.
    /// </summary>
    private void Prepare(MilestoneFeatureNames feature)
    {
        _game.BeginFirstGame();
        _game.PlayWord((GameModel)BoardPlay.Board.Simulation.Game);
        var player = Root.UserManager.CurrentUserId;
        Root.SeasonNewsUIManager.MarkSeasonStarted();
        Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        _game.Until(() => Root.FeatureProgressionManager.IsFeatureUnlocked(feature));
        _game.Until(static () => !Root.RemoteStorageManager.HasSomethingToSend);
        _game.Close();
        _game.Clock.Jump(TimeSpan.FromDays(7));
        _game
            .Backend.Do(call =>
            {
                call.Feature<Wallet>().Give(call, player, "goal_keys_80", "gift");
                var today = GameDay.Of(call.Now);
                call.Data.Run(
                    $"insert into login_weeks values ({player.Value}, {today.AddDays(-4).ToUnixTimeSeconds()})"
                );
                for (var day = 1; day <= 4; day++)
                    call.Data.Run(
                        $"insert into login_gifts values ({player.Value}, {today.AddDays(-day).ToUnixTimeSeconds()}, {new byte[0]})"
                    );
            })
            .Finish();
        _game.Open();
        _game.UntilHome();
        if (feature == MilestoneFeatureNames.DailyLoginCalendarV2)
            _game.ComeFromBoard();
    }

    private void LayWordAgainstBen()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var link = $"?lx_action=create&lx_user_id={_game.NewPlayer("Ben").Value}";
        _ = Root.DeepLinkManager.HandleLink(link);
        _game.Until(() => BoardPlay.IsIdle && !_game.Stage.Has("StartOfGame"));
        Root.PlayerStatsManager.GetOrAddStatsModel(Root.LoginManager.HqxId).Stats = new() { TotalMoves = 20 };
        _game.LayWord();
    }

    private void PlayBeforeSticker()
    {
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.Has("StickersReminderDrawer"));
    }
}
