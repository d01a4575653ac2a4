namespace Lexaloo.Goals;

/// <summary>The player learns that there are achievements, and what he has reached of them already.</summary>
public sealed class AchievementsFeatureUnlockedViewModel : DialogViewModelBase
{
    public int AchievementsCount => ModelRoot.AchievementsManager.ListBadgeCount;

    public bool HasAchievements => AchievementsCount > 0;

    public void NavigateToAchievementsScreen()
    {
        Close();
        ModelRoot.AchievementsUIManager.OpenFromHomeBar();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
