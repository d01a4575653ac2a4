using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A reminder is due while the player looks at the game.</summary>
/// <param name="Open">Goes where it leads.</param>
public sealed record LocalNotificationReceivedInForegroundEvent(
    LocalNotificationConfig Config,
    LocalNotificationText Text,
    Action Open
) : IEvent;
