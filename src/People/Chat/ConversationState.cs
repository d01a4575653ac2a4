namespace Lexaloo.People;

/// <summary>Whether the players of a game can write to each other.</summary>
public enum ConversationState
{
    Available = 0,
    Muted = 1,

    /// <summary>Nobody has written anything yet.</summary>
    NewConversation = 2,

    /// <summary>The other one has written, and the player hasn't agreed to that.</summary>
    NotOptedIn = 3,

    /// <summary>The game is over.</summary>
    Rematch = 4,

    Unavailable = 5,

    /// <summary>The player wants no talks at all.</summary>
    Disabled = 6,

    /// <summary>The player may write to nobody but friends.</summary>
    Restricted = 7,

    GuestUser = 8,
    MutedGuestUser = 9,

    /// <summary>Nobody knows yet who could answer.</summary>
    Awaited = 10,
}
