namespace Lexaloo.Game;

public sealed class LocalNotificationIdentifierModel
{
    public List<Reminder> Reminders { get; } = [];

    /// <summary>Whether all features have said of what they want to remind.</summary>
    public bool IsComplete { get; set; }

    /// <param name="Date">In seconds of Unix time.</param>
    public sealed record Reminder(LocalNotificationIdentifier Identifier, long Date, LocalNotificationText Text);
}
