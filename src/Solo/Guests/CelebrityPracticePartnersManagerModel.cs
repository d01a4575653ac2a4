namespace Lexaloo.Solo;

public sealed class CelebrityPracticePartnersManagerModel
{
    /// <summary>The last prize that the player has seen as his own. Each comes once.</summary>
    public string DisplayedReward { get; set; } = "";

    /// <summary>The player wants to wear it as soon as it has come.</summary>
    public string FrameToPutOn { get; set; } = "";
}
