namespace Lexaloo.Home;

public sealed class NuxStartGameDialogUIManagerModel
{
    /// <summary>The player has begun games, or wants none yet.</summary>
    public bool HasChosen { get; set; }
}
