using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A reminder is due while the player looks at the game.</summary>
/// <param name="IsStillWanted">Who has gone on meanwhile may not want to hear of it there.</param>
/// <param name="Open">Goes where it leads.</param>
public sealed record LocalNotificationReceivedInForegroundEvent(
    LocalNotificationConfig Config,
    LocalNotificationText Text,
    Func<bool> IsStillWanted,
    Action Open
) : IEvent;
