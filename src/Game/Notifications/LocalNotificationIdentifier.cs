namespace Lexaloo.Game;

/// <summary>Names a reminder. There is one at a time for each.</summary>
/// <param name="Type">What the feature reminds of, as "ending_soon".</param>
/// <param name="ContentIdentifier">Which of several, as the id of a puzzle.</param>
public sealed record LocalNotificationIdentifier(
    LocalNotificationFeature Feature,
    string Type,
    string ContentIdentifier = "default"
);
