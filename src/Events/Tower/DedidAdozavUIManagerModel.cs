namespace Lexaloo.Events;

public sealed class DedidAdozavUIManagerModel
{
    /// <summary>The last event that was announced to the player.</summary>
    public int IntroducedEvent { get; set; }
}
