namespace Lexaloo.App;

/// <summary>What a leader, officer or member does about somebody, or about the club itself.</summary>
/// <param name="About">The club, and who is meant in it.</param>
public sealed record ClubChange(string About, string Change);
