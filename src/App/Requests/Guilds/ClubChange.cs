namespace Lexaloo.App;

/// <summary>What a leader, officer or member does about somebody, or about the club itself.</summary>
/// <param name="Subject">Who it is about, and in which club.</param>
/// <param name="Change">What becomes of it.</param>
public sealed record ClubChange(string Subject, string Change) : ILatestCounts;
