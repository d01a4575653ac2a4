using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>The player has won a badge just now.</summary>
public sealed record BadgeWonHubletEvent(Badge Badge) : IEvent;
