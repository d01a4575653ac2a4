namespace Lexaloo.Goals;

/// <summary>Clubs, for gifts that are of use only there. Without it there are none.</summary>
public interface IGiftClubs
{
    /// <summary>Whether the player has been told what clubs are.</summary>
    bool IsKnown { get; }

    /// <summary>Whether he could be in one, and isn't.</summary>
    bool ShouldOfferClubJoin { get; }

    /// <summary>Ends when he has been welcomed, or can look for a club himself.</summary>
    Task JoinClubAsync();

    /// <summary>He has been shown the trophies that a gift brought his club.</summary>
    void MarkTrophiesSeen(int trophies);
}
