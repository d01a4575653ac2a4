/*
 * Sorts goal types by two separate questions: whether laying words is what counts, and which kind
 * of game the goal belongs to. Both answers come from fixed lists and depend on the type alone,
 * not on a goal's progress or subtype. ChallengeGoalModel.GameType passes on the second answer.
 * The types that IsAboutWords names are also Classic in GameTypeOf, but not the other way round:
 * Bingo, GamesWon and PlayLettersFromTheme are Classic and yet not about words. Whoever moves a
 * type in one list should therefore look at the other.
 */
using Lexaloo.Simulation;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// A type that is in neither list gets false and null without any error, so a new one has to be
/// entered here by hand. ClubMatesMove is such a case: it isn't about words and has no game type.
/// DailyBoardGoal is in the second list only, and gives false and DailyChallenge.
/// </summary>
public static class ChallengeGoalTypeExtensions
{
    /// <summary>Whatever is laid counts for such a goal, against whom doesn't matter.</summary>
    public static bool IsAboutWords(this ChallengeGoalType type) =>
        type
            is ChallengeGoalType.AnyBonusTile
                or ChallengeGoalType.ClassicGameMoves
                or ChallengeGoalType.GreaterThanPoint
                or ChallengeGoalType.Jqxz
                or ChallengeGoalType.MultipleWordsInTurn
                or ChallengeGoalType.PlayConsonants
                or ChallengeGoalType.PlayLettersFromWord
                or ChallengeGoalType.PlaySpecificLetters
                or ChallengeGoalType.PlayVowels
                or ChallengeGoalType.PlayWordsEndingWithLetters
                or ChallengeGoalType.PlayWordsStartingWithLetters
                or ChallengeGoalType.PlayWordsWithLetterNTimes
                or ChallengeGoalType.Points
                or ChallengeGoalType.TwoLetter
                or ChallengeGoalType.WordLength
                or ChallengeGoalType.WordsPlayed;

    /// <returns>The kind of game in which such a goal is played; none for one that belongs to no kind.</returns>
    public static GameType? GameTypeOf(this ChallengeGoalType type) =>
        type switch
        {
            ChallengeGoalType.AnyBonusTile
            or ChallengeGoalType.Bingo
            or ChallengeGoalType.ClassicGameMoves
            or ChallengeGoalType.ClassicGameWords
            or ChallengeGoalType.Game
            or ChallengeGoalType.GamesWon
            or ChallengeGoalType.GreaterThanPoint
            or ChallengeGoalType.Jqxz
            or ChallengeGoalType.MultipleWordsInTurn
            or ChallengeGoalType.New
            or ChallengeGoalType.NewGamesCreated
            or ChallengeGoalType.NewPeople
            or ChallengeGoalType.PlayConsonants
            or ChallengeGoalType.PlayLettersFromTheme
            or ChallengeGoalType.PlayLettersFromWord
            or ChallengeGoalType.PlaySpecificLetters
            or ChallengeGoalType.PlayVowels
            or ChallengeGoalType.PlayWordsEndingWithLetters
            or ChallengeGoalType.PlayWordsStartingWithLetters
            or ChallengeGoalType.PlayWordsWithLetter
            or ChallengeGoalType.PlayWordsWithLetterNTimes
            or ChallengeGoalType.Points
            or ChallengeGoalType.RematchGamesCreated
            or ChallengeGoalType.TwoLetter
            or ChallengeGoalType.UseConsumable
            or ChallengeGoalType.UseMultipleConsumable
            or ChallengeGoalType.WeeklyChallengeCompletion
            or ChallengeGoalType.WinDeltaScoreGame
            or ChallengeGoalType.WordLength
            or ChallengeGoalType.WordsPlayed => GameType.Classic,
            ChallengeGoalType.DailyBoardGoal => GameType.DailyChallenge,
            ChallengeGoalType.DefeatSoloSeriesBot
            or ChallengeGoalType.SoloSeriesChallengeCompletion
            or ChallengeGoalType.SoloSeriesMasteryStarsGoal
            or ChallengeGoalType.SoloSeriesTierCompletion
            or ChallengeGoalType.SoloSeriesTierUnlockGoal => GameType.SoloSeries,
            ChallengeGoalType.CompleteLegendaryLadderLevel => GameType.LegendaryLadder,
            _ => null,
        };
}
