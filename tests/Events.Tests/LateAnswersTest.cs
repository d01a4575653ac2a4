/*
 * Checks that nothing begun by a player reaches the game after his logout. Both tests hold back
 * answers with a task of their own, log out while the requests are still on their way, and let the
 * answers go afterwards. The first takes its cases from Ways, which maps a request's id to the
 * action that sends it, and looks for repeated requests and open dialogs. The second looks at what
 * is left in the models, and then logs in a guest to see that a question is asked anew for him.
 */
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.People;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Answers that come after the player has logged out.</summary>
public sealed class LateAnswersTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly TestApp _app = new(static table =>
        table
            .AddAllBelowFeatures()
            .AddFeaturesBeside<GameUIManager>()
            .AddFeaturesBeside<StoreUIManager>()
            .AddFeaturesBeside<InventoryUIManager>()
            .AddFeaturesBeside<CollectionsManager>()
            .AddFeaturesBeside<GuildsManager>()
            .AddFeaturesBeside<CrosswordsUIManager>()
    );

    /// <summary>What begins it, by the request that it sends.</summary>
    private static readonly Dictionary<string, Action<TestApp>> Ways = new()
    {
        ["post_collections_unlock_item"] = static app =>
        {
            // The item costs 30, just what the test puts into the inventory before it calls this.
            app.Get<DialogManager>()
                .SpawnDialogWithData<CollectionItemDialogViewModel>(
                    Collection(app).Items.First(static item => item.Cost == 30)
                );
            app.Run(1);
            app.Stage.Tap("CollectionItemDialog/Screen/Panel/Unlock");
        },
        ["post_collections_convert_tokens"] = static app =>
            _ = app.Get<CollectionsUIManager>()
                .ExchangeTokens(Collection(app), new(CollectionExcessTokensRewardType.Coins, 10)),
        ["post_games"] = static app =>
            _ = app.Get<GameUIManager>().StartSeveralGames([new(1001), new(1002)], GameCreateType.Club),
        ["post_user_puzzles_complete"] = static app =>
        {
            // The puzzle's definition is waited for, but the flow isn't: its answer is held until
            // after the logout, so waiting here would never end.
            app.Wait(app.Get<CrosswordsManager>().FetchCurrentPuzzleDefinitionAsync());
            _ = app.Get<CrosswordsUIManager>().StartCompletionFlowAsync(100);
        },
        ["post_purchase_and_use_powerup"] = static app =>
            _ = app.Get<CrosswordsUIManager>().PurchasePowerupAsync(CrosswordsUIManager.SeeWrong),
        ["post_daily_login_calendar_rewards"] = static app =>
        {
            var week = app.Get<DailyLoginBonusManagerV2>();
            app.Until(() => week.CurrentReward is not null);
            _ = week.ClaimDailyLoginBonusCalendar();
        },
    };

    /// <summary>With an answer, and without one.</summary>
    public static MatrixTheoryData<string, Loss> Requests => new(Ways.Keys, [Loss.Nothing, Loss.Request]);

    public void Dispose()
    {
        // The log goes last, so that it is still there while the app shuts down.
        _app.Dispose();
        _log.Dispose();
    }

    [Theory]
    [MemberData(nameof(Requests))]
    public void Whoever_has_logged_out_hears_no_more_of_what_he_began(string request, Loss loss)
    {
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<CollectionsUIManager>());
        _ = (_app.Get<CrosswordsUIManager>(), _app.Get<GameUIManager>(), _app.Get<DailyLoginBonusManagerV2>());
        _app.Play();
        _app.Until(() => _app.Get<CollectionsManager>().ActiveCollections.Any());
        _app.Until(() => _app.Get<CrosswordsManager>().IsActiveAndReady);
        var token = Collection(_app).Token!;
        _app.Get<EconomyManager>().Model.InventoryItemMap[token] = new(token) { Uses = 30 };
        var answer = new TaskCompletionSource();
        var count = 0;
        _app.Answers.Lost = asked => asked.RequestId == request ? loss : Loss.Nothing;
        // Set after the start, so that the requests of the start itself pass. Later ones with
        // another id are answered at once.
        _app.Answers.Held = asked =>
        {
            if (asked.RequestId != request)
                return Task.CompletedTask;
            count++;
            return answer.Task;
        };
        Ways[request](_app);
        // Logging out before the request is sent would leave no late answer to test.
        _app.Until(() => count > 0);

        _app.Wait(_app.Get<LoginManager>().Logout());
        // As the game does before it begins anew.
        var closing = _app.Get<DialogManager>().ForceCloseAllDialogsAsync();
        _app.Until(() => closing.IsCompleted);
        // The dialogs have been closed by now, so one that is open at the end has come up since.
        answer.SetResult();
        _app.Run(2);
        // One request even where the answer was lost: it must not be tried again for a player who
        // has left.
        Assert.Equal((1, false), (count, _app.Get<DialogManager>().HasDialogs));
    }

    /// <summary>Who comes next would find his crossword solved, and would never hear of his own month.</summary>
    [Fact]
    public void What_the_last_player_has_asked_for_is_no_answer_for_the_next()
    {
        var (crosswords, puzzle) = (_app.Get<CrosswordsManager>(), _app.Get<GuildsDailyPuzzleManager>());
        var reports = _app.Get<YourMonthInWordsManager>();
        _app.Play();
        _app.Until(() => crosswords.IsActiveAndReady);
        Assert.True(_app.Wait(puzzle.FetchOrCreateGameData()));
        _app.Run(1);
        // Emptied, so that a period found at the end must have been added after this.
        reports.Model.Periods.Clear();
        var answer = new TaskCompletionSource();
        const string OfClub = "get_guilds_daily_puzzle_users_current_game";
        HashSet<string> held = ["get_user_puzzles_status", "get_your_month_in_words_stats", OfClub];
        // Remove is true just the first time, so the first request of each kind waits and a later
        // one passes.
        _app.Answers.Held = asked => held.Remove(asked.RequestId) ? answer.Task : Task.CompletedTask;
        _ = crosswords.FetchCurrentPuzzleStatusAsync();
        _ = reports.FetchStats(StatsGranularity.month);
        puzzle.OnEvent(new GuildsIdChangedEvent(null, null));
        _app.Until(() => held.Count == 0);

        _app.Wait(_app.Get<LoginManager>().Logout());
        answer.SetResult();
        _app.Run(1);
        Assert.Null(crosswords.Model.CurrentGame);
        Assert.Empty(reports.Model.Periods);
        // The id goes back into the set to notice the guest's request. The task is done by now, so
        // that request isn't held up.
        held.Add(OfClub);
        _app.Wait(_app.Get<LoginManager>().LoginAsGuest());
        _app.Until(() => held.Count == 0);
    }

    private static CollectionModel Collection(TestApp app) => app.Get<CollectionsManager>().ActiveCollections.First();
}
