namespace Lexaloo.People;

public sealed class InboxScreenUIManagerModel
{
    /// <summary>Announcements that have dropped over the games list.</summary>
    public HashSet<string> AnnouncementsSeen { get; } = [];

    /// <summary>Those whose arrival was counted, with their numbers, as long as they are there.</summary>
    public HashSet<string> AlreadyDelivered { get; } = [];
}
