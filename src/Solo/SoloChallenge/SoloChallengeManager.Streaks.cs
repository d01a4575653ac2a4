namespace Lexaloo.Solo;

// Whoever wins some games in a row begins the next with better tiles.
public sealed partial class SoloChallengeManager
{
    public bool IsStreakEnabled => Streaks?.Enabled == true;

    /// <summary>The wins that it takes.</summary>
    public int? MaxStreak => Streaks?.WinThreshold;

    public int StreakTileBonusPoints => Streaks?.BonusPoints ?? 0;
    public int StreakTileBonusCount => Streaks?.BonusTiles ?? 0;

    private SoloChallengeStreaksExperimentModel? Streaks =>
        Json<SoloChallengeStreaksExperimentModel>(ExvoOptimizations.SoloSeriesLadders, "streaks");

    public static int GetCurrentStreakForSequence(SoloChallengeSequence? sequence) =>
        sequence?.SequenceChallengeModel.StreakBonusCount ?? 0;

    public static bool IsStreakRevampEnabledForSequence(SoloChallengeSequence? sequence) =>
        sequence?.SequenceChallengeModel.StreakRevamp?.Enabled == true;

    public SoloChallengeStreakState GetStreakStateForSequence(SoloChallengeSequence? sequence)
    {
        var hasLevels = IsStreakRevampEnabledForSequence(sequence);
        if (sequence is null || !IsEnabled || MaxStreak is null && !hasLevels)
            return SoloChallengeStreakState.Inactive;
        var wins = GetCurrentStreakForSequence(sequence);
        var isActive = hasLevels
            ? sequence.SequenceChallengeModel.StreakRevampCurrentStreakLevel >= 1
            : wins >= MaxStreak;
        return isActive ? SoloChallengeStreakState.Active
            : wins < 1 ? SoloChallengeStreakState.Inactive
            : SoloChallengeStreakState.InProgress;
    }
}
