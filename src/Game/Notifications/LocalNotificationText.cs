namespace Lexaloo.Game;

/// <summary>In the player's language.</summary>
public sealed record LocalNotificationText(string? Title, string? Message);
