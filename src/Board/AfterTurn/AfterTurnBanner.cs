namespace Lexaloo.Board;

/// <summary>Stands above the cards after a turn.</summary>
/// <param name="Kind">By which its row names it.</param>
/// <param name="Place">The lowest comes first.</param>
public sealed record AfterTurnBanner(string Kind, int Place);
