using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Whoever plays is reminded of what comes next, also after a log-out.</summary>
public sealed class RemindersTest : IDisposable
{
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<GuildsManager>()
            .AddFeaturesBeside<WordWheelManager>()
            .AddThemes()
    );

    private WordWheelManager Wheel => _app.Get<WordWheelManager>();

    private WordSearchManager Search => _app.Get<WordSearchManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Those_of_word_wheel_and_word_search_come_again_with_the_player()
    {
        // Monday noon, when the wheels of the week are there.
        _app.Skip(TimeSpan.FromDays(4.5));
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<WordWheelUIManager>(), _app.Get<WordSearchUIManager>(), _app.Get<EconomyManager>());
        _ = _app.Get<ExternalAssetManager>();
        _app.Play();
        SolveWheel();
        foreach (var word in Search.BoardModel!.WordsLeftToFind.ToList())
            Search.SaveFoundWord(word);
        _ = _app.Get<WordSearchUIManager>().ShowEndOfGameFlow();
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        Assert.Equal((2, 7), Count());

        _app.Wait(_app.Get<LoginManager>().Logout());
        _app.Run(2);
        Assert.Equal((0, 0), Count());
        _app.Wait(_app.Get<LoginManager>().LoginAsGuest());
        _app.Until(() => Count() == (2, 7));
    }

    /// <param name="days">After the first race has begun.</param>
    [Theory]
    [InlineData(LocalNotificationFeature.DoziRodo, MilestoneFeatureNames.DoziRodo, 0)]
    [InlineData(LocalNotificationFeature.DedidAdozav, MilestoneFeatureNames.DedidAdozav, 3)]
    public void Those_of_the_race_and_of_the_tower_come_again_with_the_player_and_with_his_wish(
        LocalNotificationFeature feature,
        MilestoneFeatureNames milestone,
        int days
    )
    {
        _app.Skip(TimeSpan.FromDays(4.5 + days));
        _ = new SceneObject("DialogRoot", box: false);
        _ = (_app.Get<DoziRodoUIManager>(), _app.Get<DedidAdozavUIManager>(), _app.Get<ExternalAssetManager>());
        _app.Play();
        var (race, tower) = (_app.Get<DoziRodoManager>(), _app.Get<DedidAdozavManager>());
        _app.Until(() => _app.Get<FtueFlagManager>().FlagDataReady.Value);
        _app.Get<FeatureProgressionManager>().OverrideUnlockFeature(milestone);
        _app.Until(() => race.IsChallengeActive || tower.IsChallengeActive);
        if (race.IsChallengeActive)
        {
            Assert.NotNull(_app.Wait(race.StartRace()));
            _ = race.FetchLeaderboard();
        }
        _app.Until(() => Count(feature) == 1);

        _app.Wait(_app.Get<LoginManager>().Logout());
        _app.Run(2);
        Assert.Equal(0, Count(feature));
        _app.Wait(_app.Get<LoginManager>().LoginAsGuest());
        _app.Until(() => Count(feature) == 1);

        // He has wanted to hear only of his turns, for a while.
        _app.Get<LocalNotificationManager>().CancelAllLocalNotifications();
        GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
        _app.Until(() => Count(feature) == 1);
    }

    private (int Wheel, int Search) Count() =>
        (Count(LocalNotificationFeature.CasualGame), Count(LocalNotificationFeature.WordSearch));

    private int Count(LocalNotificationFeature feature) =>
        _app.Get<LocalNotificationManager>().Model.Reminders.Count(one => one.Identifier.Feature == feature);

    private void SolveWheel()
    {
        _app.Until(() => Wheel.FirstPlayable is not null && Search.BoardModel is not null);
        var puzzle = Wheel.FirstPlayable!;
        Assert.True(_app.Wait(Wheel.PrepareWords(puzzle)));
        foreach (var word in puzzle.Board!.WordObjs)
        {
            Wheel.Play(puzzle, (string)word[0]!);
            // Whoever has found a word has begun.
            Assert.Equal(2, Count(LocalNotificationFeature.CasualGame));
        }
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend && Wheel.NumComplete == 1);
    }
}
