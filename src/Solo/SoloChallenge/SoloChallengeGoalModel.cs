/*
 * Adds typed config and attempt data to the base goal, asked of the base class when first needed
 * and kept until Update, and two W2e counts that Update copies from the progress.
 */
namespace Lexaloo.Solo;

/// <summary>One opponent of a ladder.</summary>
public sealed class SoloChallengeGoalModel : ChallengeGoalModel
{
    private SoloChallengeGoalConfigData? _config;
    private SoloChallengeGoalAttemptMetadata? _attempts;

    public int? W2eBotAttemptsLostCount { get; set; }
    public int? W2eDesperateBuyUsedCount { get; set; }

    public SoloChallengeGoalConfigData? GetChallengeGoalConfigData() =>
        _config ??= GetChallengeGoalConfigData<SoloChallengeGoalConfigData>();

    /// <returns>None before the first game has ended.</returns>
    public SoloChallengeGoalAttemptMetadata? GetChallengeGoalAttemptMetadata() =>
        _attempts ??= GetChallengeGoalAttemptMetadata<SoloChallengeGoalAttemptMetadata>();

    /// <summary>
    /// Both kept values go before the base takes over the new progress, so the next getter call
    /// asks again instead of returning data of the old one.
    /// </summary>
    public override void Update(ChallengeProgress progress)
    {
        (_config, _attempts) = (null, null);
        base.Update(progress);
        (W2eBotAttemptsLostCount, W2eDesperateBuyUsedCount) = (
            progress.W2eBotAttemptsLostCount,
            progress.W2eDesperateBuyUsedCount
        );
    }
}
