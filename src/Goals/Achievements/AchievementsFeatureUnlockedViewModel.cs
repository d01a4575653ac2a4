/*
 * Sums up the unclaimed achievements when the feature unlocks and leads on to their screen. Both
 * counts are worked out from the economy manager at each read, so they follow what is still
 * unclaimed. Opening and pressing the button are each tracked with the current milestone.
 */
namespace Lexaloo.Goals;

/// <summary>The player learns that there are achievements, and what he has reached of them already.</summary>
public sealed class AchievementsFeatureUnlockedViewModel : DialogViewModelBase
{
    public int AchievementsCount => ModelRoot.EconomyManager.UnclaimedAchievements().Count();

    /// <summary>What they bring.</summary>
    public int PagesCount =>
        ModelRoot
            .EconomyManager.UnclaimedAchievements()
            .SelectMany(static item =>
                ModelRoot.EconomyManager.GetPackageModel(item.Data.PackageIdentifier)?.PackageProducts ?? []
            )
            .Sum(static line => line.Quantity);

    private static int Milestone => ModelRoot.FeatureProgressionManager.GetTaxonomyData().CurrentMilestoneIndex;

    /// <summary>
    /// False when nothing is unclaimed, in which case both counts are 0.
    /// </summary>
    public bool HasAchievements => AchievementsCount > 0;

    public void NavigateToAchievementsScreen()
    {
        FeatureProgressionTaxonomy.AchievementsUnlockedClick(Milestone);
        // Closes this dialog before the achievements are opened, so that it isn't left in their
        // way.
        Close();
        ModelRoot.AchievementsUIManager.OpenFromHomeBar();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        FeatureProgressionTaxonomy.AchievementsUnlockedView(Milestone);
        NotifyEverything();
    }
}
