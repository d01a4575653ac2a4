namespace Lexaloo.Backend;

/// <summary>A word was played, and counts for whoever adds up such things.</summary>
internal sealed record PlayNoted(HqxId Player, PlayerRecord.Play Play);
