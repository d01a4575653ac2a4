namespace Lexaloo.People;

/// <summary>What stands in the place of the table.</summary>
/// <param name="Texts">How the keys of its texts begin.</param>
/// <param name="Cta">The one way on, if there is one.</param>
/// <param name="Moves">So many open what is locked.</param>
public sealed record LeaderboardNotice(string Texts, AssetRef<object> Image, Action? Cta = null, int Moves = 0);
