namespace Lexaloo.Game;

/// <summary>The player is to be reminded.</summary>
/// <param name="Date">In seconds of Unix time, by the back end's clock.</param>
/// <param name="Text">What there is of it takes the place of the feature's usual words.</param>
public sealed record ScheduledLocalNotification(
    LocalNotificationIdentifier Identifier,
    long Date,
    LocalNotificationDateJitterConfig? DateJitter = null,
    LocalNotificationText? Text = null
);
