using Lexaloo.App;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>A guest plays the puzzle of the day, from the games list to the club's talk.</summary>
public sealed class DailyPuzzleGameTest : IDisposable
{
    private const string Card = "PuzzleModeCard_01";

    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    private static GuildsDailyPuzzleManager Puzzle => Root.GuildsDailyPuzzleManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_guest_solves_the_puzzle_joins_a_club_from_the_result_and_shares_it_there()
    {
        Begin();
        _game.Tap("PuzzleIntro/Ok");
        var word = Puzzle.CurrentGame.Board!.WinningWord!;
        Play(word == "STARE" ? "CLOUD" : "STARE");
        Play(word);
        _game.Until(() => _game.Stage.HasText("Solved!"));
        Assert.Equal(3, Puzzle.CurrentGame.StarsEarned);
        _game.Tap("PuzzleResult/Join");
        _game.Until(static () => Root.GuildsManager.HasValidCurrentGuild);
        _game.Until(() => Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) == 5);
        _game.Tap("ClubWelcome/Ok");
    }

    [Fact]
    public void Who_runs_out_of_rows_is_offered_another_and_learns_the_word_once_he_declines()
    {
        Begin();
        _game.Tap("PuzzleIntro/Ok");
        var word = Puzzle.CurrentGame.Board!.WinningWord!;
        for (var row = 0; row < 6; row++)
            Play(word == "STARE" ? "CLOUD" : "STARE");
        _game.Until(() => _game.Stage.HasText("One more row?"));
        Assert.False(_game.Stage.HasText($"The word was {word}"));
        _game.Stage.Press(Key.Back);
        _game.Until(() => _game.Stage.HasText($"The word was {word}"));
        _game.Tap("PuzzleResult/Done");
        _game.Until(() => !_game.Stage.Has("PuzzleScreen/Keys") && _game.Stage.Has(Card));
        _game.Until(() => _game.Stage.Text($"{Card}/Face/Status").StartsWith("Next one in"));
    }

    /// <summary>Five days in a row bring club coins, and a day left out ends the row.</summary>
    [Fact(Explicit = true)]
    public void A_member_plays_through_the_week_and_gets_the_gifts_of_its_days()
    {
        var monday = new DateTimeOffset(2026, 5, 4, 10, 0, 0, TimeSpan.Zero);
        using var game = new TestGame(time: monday);
        game.OpenWithClub("Bees");
        int[] days = [1, 2, 3, 4, 5, 0, 1];
        foreach (var streak in days)
        {
            if (streak > 0)
            {
                game.Until(static () => ModelRoot.Instance is { AllManagersInitialized.Value: true });
                game.Until(static () => Root.EconomyManager.HasFetchedPackages.Value);
                game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
                var isReady = Puzzle.FetchOrCreateGameData();
                game.Until(() => isReady.IsCompleted);
                var coins = Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin);
                foreach (var letter in Puzzle.CurrentGame.Board!.WinningWord!)
                    Puzzle.AddLetterToGuess($"{letter}");
                var answer = Puzzle.SubmitCurrentGuess();
                game.Until(() => answer.IsCompleted);
                Assert.Equal((streak, streak), (Puzzle.Streaks.LongTermStreak, Puzzle.Streaks.WeeklyStreak));
                var gifts = Puzzle.TakeStreakRewards();
                Assert.Equal(streak == 5 ? 1 : 0, gifts.Count);
                game.Until(() =>
                    Root.EconomyManager.GetRemainingUses(EconomyManager.GuildsCoin) == coins + (streak == 5 ? 15 : 10)
                );
            }
            game.Clock.Jump(TimeSpan.FromDays(1));
            game.Open();
        }
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () => Root.FtueFlagManager.FlagDataReady.Value);
        // As after ten moves.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Clubs);
        _game.Until(static () => Root.GuildsManager.IsFeatureUnlocked());
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent([MilestoneFeatureNames.Clubs]));
        _game.Until(static () => Puzzle.ShouldShowClubsDailyPuzzleOnGamesScreen);
        _game.Until(() => _game.Stage.HasText("New game"));
        _game.Stage.Run(1);
        _game.Stage.Drag("GamesPanel/Columns/List", new(0, 400));
        _game.Stage.Run(2);
        _game.Tap(Card);
    }

    private void Play(string word)
    {
        _game.Until(() => _game.Stage.Has("PuzzleScreen/Keys"));
        var guesses = Puzzle.CurrentGame.Guesses.Count;
        foreach (var letter in word)
            _game.Stage.Type($"{letter}");
        _game.Until(() => Puzzle.CurrentGame.CurrentGuess == word);
        _game.Until(() =>
        {
            // While the last row turns, nothing is taken.
            if (Puzzle.CurrentGame.Guesses.Count == guesses)
                _game.Stage.Tap("Foot/Guess");
            return Puzzle.CurrentGame.Guesses.Count > guesses;
        });
    }
}
