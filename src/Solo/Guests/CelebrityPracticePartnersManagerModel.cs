namespace Lexaloo.Solo;

public sealed class CelebrityPracticePartnersManagerModel
{
    /// <summary>The last prize that the player has seen as his own. Each comes once.</summary>
    public string DisplayedReward { get; set; } = "";
}
