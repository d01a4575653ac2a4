namespace Lexaloo.People;

/// <summary>Where the player has seen that a long press reports a message.</summary>
public sealed class ReportingUIManagerModel
{
    public bool HasSeenPvpChatFtue { get; set; }
    public bool HasSeenClubsChatFtue { get; set; }
}
