namespace Lexaloo.People;

/// <summary>Where the player has seen that a long press reports a message.</summary>
public sealed class ReportingUIManagerModel
{
    [Explained]
    public bool HasSeenPvpChatFtue { get; set; }

    [Explained]
    public bool HasSeenClubsChatFtue { get; set; }
}
