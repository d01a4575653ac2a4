/*
 * Brings the daily puzzle into one chosen state for each [Sample] method and shows the dialog,
 * card or screen that belongs to it. Samples for club members start with Play, which joins a club,
 * marks the intro as seen, fetches the game and submits the given guesses. Those without a club
 * log in through ClubScreenSamples and fetch the game themselves. State lives in the managers of
 * ModelRoot, so the game has to be fetched before its word is read, and brought to its state
 * before a view is spawned. A closing delay gives the view time to come up and reach the moment
 * wanted.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Store;

namespace Lexaloo.Clubs;

internal static class DailyPuzzleSamples
{
    [Sample]
    public static async Task Board(ModelRoot root)
    {
        await Play(root, "STARE", "ROUND");
        // Typed but not submitted, so the board opens with two guesses made and a third still
        // being written.
        Write(root, "BRAIN");
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleScreenViewModel>();
        await Wait();
    }

    [Sample]
    public static async Task BelowABanner(ModelRoot root)
    {
        var ads = root.AdsManager;
        await Board(root);
        // Board's delay has passed by now; the sample ends only once the SDK reports that it is
        // initialized.
        await ads.IsDravSdkInitialized.WhenValueIsTrueAsync();
    }

    [Sample]
    public static async Task ForesightHint(ModelRoot root)
    {
        await Play(root);
        // Cleared before the screen is spawned, so that the hint counts as unseen when the screen
        // looks.
        root.GuildsDailyPuzzleUIManager.Seen.HasSeenForesightFTUE.Value = false;
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleScreenViewModel>();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.5));
    }

    [Sample]
    public static async Task Introduction(ModelRoot root)
    {
        await Play(root);
        root.GuildsDailyPuzzleUIManager.ShowMainIntroFTUE();
        await Wait();
    }

    [Sample]
    public static async Task Solved(ModelRoot root)
    {
        await Play(root, "STARE", "CLOUD");
        // The solution is read from the game that Play has fetched, so the win doesn't hang on the
        // day's word.
        await Guess(root, root.GuildsDailyPuzzleManager.CurrentGame.Word);
        root.GuildsDailyPuzzleUIManager.ShowResultDialog(root.GuildsDailyPuzzleManager.CurrentGame);
        await Wait();
    }

    [Sample]
    public static async Task SolvedWithoutClub(ModelRoot root)
    {
        // Play would join a club, so this logs in and fetches the game by itself; CurrentGame.Word
        // is read only after that.
        await ClubScreenSamples.LogIn(root);
        var puzzle = root.GuildsDailyPuzzleManager;
        await puzzle.FetchOrCreateGameData();
        await Guess(root, puzzle.CurrentGame.Word);
        root.GuildsDailyPuzzleUIManager.ShowResultDialog(puzzle.CurrentGame);
        await Wait();
    }

    [Sample]
    public static async Task Streak(ModelRoot root)
    {
        await Play(root);
        await Guess(root, root.GuildsDailyPuzzleManager.CurrentGame.Word);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleStreakProgressViewModel>(
            root.GuildsDailyPuzzleManager.CurrentGame
        );
        // The dialog changes its number 0.7 seconds after it has come in and closes 2.2 seconds
        // later, so 1.4 seconds show the grown streak if coming in takes less than 0.7.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1.4));
    }

    [Sample]
    public static async Task StreakInfo(ModelRoot root)
    {
        await Play(root);
        await Guess(root, root.GuildsDailyPuzzleManager.CurrentGame.Word);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleWeeklyStreakDialogViewModel>();
        await Wait();
    }

    [Sample]
    public static async Task StreakGift(ModelRoot root)
    {
        await Play(root);
        // Not awaited, so the delay below decides when the sample ends, not the gift's own task.
        // The gift is made up here: 5 coins for 5 days.
        root.GuildsDailyPuzzleUIManager.ShowGift(
                new(
                    GuildsDailyPuzzleManager.WeeklyStreak,
                    5,
                    new() { PackageProducts = [new() { ProductIdentifier = EconomyManager.GuildsCoin, Quantity = 5 }] }
                )
            )
            .DoNotAwait(Log<GuildsDailyPuzzleUIManager>.Instance);
        await TaskUtil.Delay(TimeSpan.FromSeconds(2));
    }

    /// <summary>Before any puzzle is solved.</summary>
    [Sample]
    public static async Task NoStreak(ModelRoot root)
    {
        await Play(root);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleWeeklyStreakDialogViewModel>();
        await Wait();
    }

    [Sample]
    public static async Task StreakNews(ModelRoot root)
    {
        await Play(root);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleStreakRewardsDialogViewModel>();
        await Wait();
    }

    [Sample]
    public static async Task Found(ModelRoot root)
    {
        await Play(root, "STARE", "CLOUD");
        await Guess(root, root.GuildsDailyPuzzleManager.CurrentGame.Word);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleEOGScoreResultsViewModel>(
            root.GuildsDailyPuzzleManager.CurrentGame
        );
        // Without a bonus the stars start 1.25 seconds after the dialog has come in and follow
        // every 0.25, so a third one shines at 1.75 and the dialog closes at 3.4. At 2.4 seconds
        // all are out if coming in takes less than 0.65.
        await TaskUtil.Delay(TimeSpan.FromSeconds(2.4));
    }

    [Sample]
    public static async Task Lost(ModelRoot root)
    {
        // Two words three times each; the game is lost only while neither is the day's word.
        await Play(root, "STARE", "CLOUD", "STARE", "CLOUD", "STARE", "CLOUD");
        // The true makes the dialog tell the word, and so stay for 3.5 seconds instead of 1.8.
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleEOGLoseResultsViewModel>(
            root.GuildsDailyPuzzleManager.CurrentGame,
            true
        );
        await Wait();
    }

    [Sample]
    public static async Task CarouselCard(ModelRoot root)
    {
        await Play(root);
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleCarouselCard").WaitInPlace()!);
        // PanelScreen only puts the card up; its view model gets its data by hand here.
        card.Get<ViewModelBase>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.ClubsDailyPuzzle, 0));
        await Wait();
    }

    [Sample]
    public static async Task Waits(ModelRoot root)
    {
        await Play(root);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleNonMemberIntroDialogViewModel>();
        await Wait();
    }

    [Sample]
    public static Task IntroductionForGuests(ModelRoot root) => ShowIntroduction(root, isMember: false);

    [Sample]
    public static Task IntroductionForMembers(ModelRoot root) => ShowIntroduction(root, isMember: true);

    [Sample]
    public static async Task ModeCard(ModelRoot root)
    {
        await Play(root);
        // Set after Play, which has made the player a member: the card shows a streak of 0 to
        // anyone without a club.
        root.GuildsDailyPuzzleManager.Streaks.LongTermStreak = 12;
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleModeCard").WaitInPlace()!);
        card.Get<ViewModelBase>()!.Initialize(new GameModeCardData(GameModeCardType.ClubsDailyPuzzle, 0), 0);
        await Wait();
    }

    /// <summary>For somebody who has played without a club, and has to wait.</summary>
    [Sample]
    public static async Task ModeCardOfWaiting(ModelRoot root)
    {
        await WaitWithoutClub(root);
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleModeCard").WaitInPlace()!);
        card.Get<ViewModelBase>()!.Initialize(new GameModeCardData(GameModeCardType.ClubsDailyPuzzle, 0), 0);
        await Wait();
    }

    /// <inheritdoc cref="ModeCardOfWaiting"/>
    [Sample]
    public static async Task CarouselCardOfWaiting(ModelRoot root)
    {
        await WaitWithoutClub(root);
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleCarouselCard").WaitInPlace()!);
        card.Get<ViewModelBase>()!
            .Initialize(new FeatureCarouselSectionData(FeatureCarouselSection.ClubsDailyPuzzle, 0));
        await Wait();
    }

    [Sample]
    public static async Task Offer(ModelRoot root)
    {
        await Play(root, "STARE", "CLOUD", "STARE", "CLOUD", "STARE", "CLOUD");
        // The dialog takes no game but reads the manager's current one, so the guesses must be
        // made first. It closes itself on a game update once no row is on offer.
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleDesperateBuyDialogViewModel>();
        await Wait();
    }

    [Sample]
    public static async Task Card(ModelRoot root)
    {
        await Play(root);
        var card = PanelScreen.Show(Content.Load<SceneObject>("clubs/PuzzleCard").WaitInPlace()!);
        card.Get<ViewModelBase>()!.Initialize();
        await Wait();
    }

    /// <summary>
    /// Play joins a club in both cases, so only the argument given to the dialog tells guests from
    /// members.
    /// </summary>
    private static async Task ShowIntroduction(ModelRoot root, bool isMember)
    {
        await Play(root);
        root.DialogManager.SpawnDialogWithData<GuildsDailyPuzzleIntroDialogViewModel>(isMember, true);
        await Wait();
    }

    /// <summary>
    /// Leaves a player without a club who has solved a puzzle and faces the next. The interval is
    /// set before the game is fetched and the word guessed, and the state is put back last, as
    /// solving would overwrite it.
    /// </summary>
    private static async Task WaitWithoutClub(ModelRoot root)
    {
        await ClubScreenSamples.LogIn(root);
        const string experiment = "lxo3_guilds_daily_puzzles";
        var variants = root.ExvoManager.Model.Results;
        // Copies the variables and replaces one, so the others keep their values. The experiment
        // must already be among the results, with variables to copy.
        variants[experiment] = new(
            experiment,
            "sample",
            new Dictionary<string, string>(variants[experiment].Variables!)
            {
                ["nonclub_available_interval_days"] = "1",
            }
        );
        var puzzle = root.GuildsDailyPuzzleManager;
        await puzzle.FetchOrCreateGameData();
        await Guess(root, puzzle.CurrentGame.Word);
        // As on the next day.
        puzzle.CurrentGame.State = GuildsDailyPuzzleGameState.NotStarted;
    }

    /// <summary>
    /// Joins before fetching, so that the game is fetched for a member. Without guesses it stops
    /// there.
    /// </summary>
    private static async Task Play(ModelRoot root, params string[] guesses)
    {
        await ClubPeopleSamples.Join(root);
        root.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value = true;
        await root.GuildsDailyPuzzleManager.FetchOrCreateGameData();
        // One at a time, as all guesses go through the manager's single current guess.
        foreach (var guess in guesses)
            await Guess(root, guess);
    }

    /// <summary>
    /// Adds to whatever the manager holds as its guess, so nothing half written may be left from
    /// before.
    /// </summary>
    private static Task Guess(ModelRoot root, string word)
    {
        Write(root, word);
        return root.GuildsDailyPuzzleManager.SubmitCurrentGuess();
    }

    private static void Write(ModelRoot root, string word)
    {
        foreach (var letter in word)
            root.GuildsDailyPuzzleManager.AddLetterToGuess($"{letter}");
    }

    private static Task Wait() => TaskUtil.Delay(TimeSpan.FromSeconds(0.8));
}
