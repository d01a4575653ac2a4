/*
 * Works out how many wins in a row a sequence has, what they bring and whether the bonus is
 * reached. There are two schemes: a sequence with StreakRevamp enabled carries its own threshold,
 * levels and effects, and the others use the single threshold and bonus of the streaks experiment.
 * GetStreakEffect treats a level below 1 as 1, so a sequence without a level yet gets the effect
 * of the first, and falls back to the experiment's bonus where no effect is found.
 */
namespace Lexaloo.Solo;

// Whoever wins some games in a row begins the next with better tiles.
public sealed partial class SoloChallengeManager
{
    public bool IsStreakEnabled => Streaks?.Enabled == true;

    /// <summary>The wins that it takes where there are no levels.</summary>
    public int? MaxStreak => Streaks?.WinThreshold;

    public int StreakTileBonusPoints => Streaks?.BonusPoints ?? 0;
    public int StreakTileBonusCount => Streaks?.BonusTiles ?? 0;

    private SoloChallengeStreaksExperimentModel? Streaks =>
        Json<SoloChallengeStreaksExperimentModel>(ExvoOptimizations.SoloSeriesLadders, "streaks");

    public static int GetCurrentStreakForSequence(SoloChallengeSequence? sequence) =>
        sequence?.SequenceChallengeModel.StreakBonusCount ?? 0;

    public static bool IsStreakRevampEnabledForSequence(SoloChallengeSequence? sequence) =>
        sequence?.SequenceChallengeModel.StreakRevamp?.Enabled == true;

    /// <returns>The wins that it takes; 0 where they bring nothing.</returns>
    public int GetWinsForStreak(SoloChallengeSequence? sequence) =>
        (
            IsStreakRevampEnabledForSequence(sequence)
                ? sequence!.SequenceChallengeModel.StreakRevamp?.MinMatchesWon
                : MaxStreak
        ) ?? 0;

    /// <summary>What the next game begins with, or would with some more wins.</summary>
    public SoloChallengeStreakEffect GetStreakEffect(SoloChallengeSequence? sequence) =>
        IsStreakRevampEnabledForSequence(sequence)
        && sequence!.SequenceChallengeModel is { StreakRevamp.StreakEffects: { } effects } model
        && effects.TryGetValue(Math.Max(model.StreakRevampCurrentStreakLevel ?? 0, 1), out var effect)
            ? effect
            : new() { BonusTiles = StreakTileBonusCount, BonusPoints = StreakTileBonusPoints };

    public SoloChallengeStreakState GetStreakStateForSequence(SoloChallengeSequence? sequence)
    {
        var hasLevels = IsStreakRevampEnabledForSequence(sequence);
        if (sequence is null || !IsEnabled || MaxStreak is null && !hasLevels)
            return SoloChallengeStreakState.Inactive;
        var wins = GetCurrentStreakForSequence(sequence);
        // With levels the reached level decides, not the wins, and a missing level fails the
        // comparison. Without them, a threshold of 3 gives Inactive at 0 wins, InProgress at 1 and
        // 2, and Active from 3 on.
        var isActive = hasLevels
            ? sequence.SequenceChallengeModel.StreakRevampCurrentStreakLevel >= 1
            : wins >= MaxStreak;
        return isActive ? SoloChallengeStreakState.Active
            : wins < 1 ? SoloChallengeStreakState.Inactive
            : SoloChallengeStreakState.InProgress;
    }
}
