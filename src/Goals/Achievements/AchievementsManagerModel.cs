namespace Lexaloo.Goals;

public sealed class AchievementsManagerModel
{
    public List<AchievementDefinitionResponse> Definitions { get; set; } = [];

    public List<AchievementProgressResponse> Progress { get; set; } = [];

    public List<AchievementLevelResponse> Levels { get; set; } = [];

    /// <summary>
    /// What was reached since then is new. Before the player has looked it is when he came to this device.
    /// </summary>
    public DateTime LastVisit { get; set; }

    /// <summary>
    /// The level at which the player last looked at the map, or with which he came to this device; 0 until that is known.
    /// </summary>
    public int LastVisitLevelSeen { get; set; }

    /// <summary>Of achievements that were added, and that the player has seen in the list.</summary>
    public List<int> NewAchievementBadgesSeenIds { get; set; } = [];

    /// <summary>The player knows what a lifetime achievement is.</summary>
    [Explained]
    public bool HasShownLifetimeAchievementTutorialTooltip { get; set; }

    public DateTime DialogShownDate { get; set; }

    public int NumberOfDialogsShownToday { get; set; }

    public DateTime BannerShownDate { get; set; }

    public int NumberOfBannersShownToday { get; set; }
}
