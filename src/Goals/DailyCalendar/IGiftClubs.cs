namespace Lexaloo.Goals;

/// <summary>Clubs, for gifts that are of use only there. Without it there are none.</summary>
public interface IGiftClubs
{
    /// <summary>Whether the player has been told what clubs are.</summary>
    bool IsKnown { get; }

    /// <summary>Whether the player could be in a club, and isn't.</summary>
    bool ShouldOfferClubJoin { get; }

    /// <summary>Ends when a club has welcomed the player, or he can look for one himself.</summary>
    Task JoinClubAsync();

    /// <summary>The player has been shown the trophies that a gift brought the club.</summary>
    void MarkTrophiesSeen(int trophies);
}
