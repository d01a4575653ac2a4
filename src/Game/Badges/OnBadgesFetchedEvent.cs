using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <param name="FetchedBadges">All that are known.</param>
public sealed record OnBadgesFetchedEvent(IReadOnlyCollection<BadgeModel> FetchedBadges) : IEvent;
