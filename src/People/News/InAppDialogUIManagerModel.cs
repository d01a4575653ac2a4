namespace Lexaloo.People;

public sealed class InAppDialogUIManagerModel
{
    /// <summary>What the player has seen, the oldest first.</summary>
    public List<string> DialogsDisplayed { get; set; } = [];
}
