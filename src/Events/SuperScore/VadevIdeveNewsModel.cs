namespace Lexaloo.Events;

public sealed class VadevIdeveNewsModel
{
    /// <summary>The last event of which the inbox tells.</summary>
    public int AnnouncedEvent { get; set; }
}
