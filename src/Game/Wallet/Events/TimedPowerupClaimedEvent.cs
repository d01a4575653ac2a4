using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has got time in which a helper costs nothing.</summary>
/// <param name="Duration">In seconds.</param>
public sealed record TimedPowerupClaimedEvent(string ProductID, int Duration) : IEvent;
