namespace Lexaloo.People;

/// <summary>What stands in the place of the table.</summary>
/// <param name="Texts">How the keys of its texts begin.</param>
/// <param name="Cta">The one way on, if there is one.</param>
public sealed record LeaderboardNotice(string Texts, AssetRef<object> Image, Action? Cta = null);
