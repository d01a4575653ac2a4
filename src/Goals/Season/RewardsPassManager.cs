using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>Knows the season that runs. It has no prizes yet.</summary>
public sealed class RewardsPassManager : InjectableBase, IRewardsPassManager
{
    private readonly ChallengesManager _challenges;
    private readonly PersonalGoalsListManager _goals;
    private readonly ExvoManager _experiments;
    private readonly FeatureProgressionManager _features;

    public RewardsPassManager(
        ChallengesManager challenges,
        PersonalGoalsListManager goals,
        ExvoManager experiments,
        FeatureProgressionManager features
    )
    {
        (_challenges, _goals, _experiments, _features) = (challenges, goals, experiments, features);
        Init(challenges, goals, experiments, features);
    }

    public bool IsEnabled =>
        _goals.IsEnabled
        && _experiments.GetOptimization(ExvoOptimizations.SeasonPass)?.GetOrDefaultVariable("enabled", false) == true;

    public RewardsPassDooberChallengeModel? CurrentRewardsPassDooberChallenge =>
        _challenges
            .GetChallengesOfType(ChallengeType.SeasonPassDooberEvent)
            .OfType<RewardsPassDooberChallengeModel>()
            .FirstOrDefault();

    /// <summary>Whether there is a season for this player.</summary>
    public bool HasActiveChallenge => IsEnabled && IsFeatureUnlocked() && CurrentRewardsPassDooberChallenge is not null;

    public LocKey SeasonName => LocMain.Key($"season_{CurrentRewardsPassDooberChallenge?.ThemeKey ?? "forest"}");

    public long TimeLeftInCurrentSeason => CurrentRewardsPassDooberChallenge?.TimeLeftSeconds ?? 0;

    IEnumerable<string> IRewardsPassManager.StickerRewards => [];

    IEnumerable<string> IRewardsPassManager.FrameRewards => [];

    public bool IsFeatureUnlocked() => _features.IsFeatureUnlocked(MilestoneFeatureNames.RewardsPass);

    bool IRewardsPassManager.DetermineProductIsClaimable(string productId) => false;
}
