namespace Lexaloo.Game;

/// <summary>An event's card, as it was when the cards were put together.</summary>
/// <param name="SectionDataIndex">How many cards there were before it.</param>
/// <param name="Id">Of this event; the next one of its kind has another.</param>
/// <param name="ChallengeId">Named where the cards are counted.</param>
/// <param name="IsInInbox">There it is new until the player has seen it there.</param>
public sealed record EventCarouselSectionData(
    EventCarouselSection SectionName,
    int SectionDataIndex,
    bool IsNew,
    bool IsEndingSoon,
    string Id,
    string? ChallengeId = null,
    bool IsInInbox = false
);
