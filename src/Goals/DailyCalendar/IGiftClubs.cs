using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Clubs, for gifts that are of use only there. Without it there are none.</summary>
public interface IGiftClubs
{
    /// <summary>Whether the player has been told what clubs are.</summary>
    bool IsKnown { get; }

    /// <returns>None for who is in a club, or hasn't heard of them.</returns>
    ClubToJoin? FindOffer();

    /// <summary>The player has been shown the trophies that a gift brought the club.</summary>
    void MarkTrophiesSeen(int trophies);
}
