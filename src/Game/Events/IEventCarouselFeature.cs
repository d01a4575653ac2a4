using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// Has a card on the events tab as long as its event runs. Rows say where it stands and how it looks. Dispatch an
/// EventCarouselNeedsUpdateEvent when it comes or goes.
/// </summary>
public interface IEventCarouselFeature
{
    EventCarouselSection EventSection { get; }

    bool ShouldShowEventCard { get; }

    /// <summary>In Unix seconds, as the end. 0 for an event that isn't known.</summary>
    long EventStartedAt { get; }

    long EventEndsAt { get; }

    /// <summary>Tells when the next one begins. None for an event without challenges.</summary>
    ChallengeType? EventChallengeType => null;

    /// <summary>Names its challenge where cards are counted. None where that doesn't matter.</summary>
    string? EventChallengeId => null;

    /// <summary>Whether the card may stand in the badge of the tab.</summary>
    bool CountsForBadge => true;
}
