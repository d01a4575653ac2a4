namespace Lexaloo.Events;

public sealed class DedidAdozavUIManagerModel
{
    /// <summary>The last event that was announced to the player.</summary>
    public int IntroducedEvent { get; set; }

    /// <summary>The event in whose tower the player still is; 0 if he isn't.</summary>
    public int ClimbedEvent { get; set; }

    /// <summary>The last event of whose end the player is told.</summary>
    public int Reminded { get; set; }
}
