using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

public sealed class FeatureProgressionManagerModel
{
    [Explained]
    public bool HasSeenChatUnlockTooltip { get; set; }

    [Explained]
    public bool HasSeenAchievementsUnlockDialog { get; set; }

    /// <summary>What the player had when the back end last said so.</summary>
    public HashSet<MilestoneFeatureNames> Unlocked { get; set; } = [];
}
