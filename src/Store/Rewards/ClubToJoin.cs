namespace Lexaloo.Store;

/// <summary>A club for trophies that a player has won without one.</summary>
/// <param name="Text">Names the club, if it is known which one.</param>
/// <param name="Join">Ends when it has welcomed the player, or he can look for one himself.</param>
public sealed record ClubToJoin(string Text, Func<Task> Join);
