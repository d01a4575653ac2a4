namespace Lexaloo.Ui;

public sealed class FeatureProgressionManagerModel
{
    public bool HasSeenChatUnlockTooltip { get; set; }

    public bool HasSeenAchievementsUnlockDialog { get; set; }
}
