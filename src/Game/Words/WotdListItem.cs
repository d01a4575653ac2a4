namespace Lexaloo.Game;

/// <summary>The word of an earlier day.</summary>
/// <param name="ShowColorAccent">It is the newest of them.</param>
public sealed record WotdListItem(string Word, DateTime Date, bool ShowColorAccent);
