namespace Lexaloo.Game;

/// <summary>Knows the words of a feature's reminders, and what they lead to.</summary>
public interface ILocalNotificationProvider
{
    /// <returns>None for one that the feature doesn't have.</returns>
    LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier);
}
