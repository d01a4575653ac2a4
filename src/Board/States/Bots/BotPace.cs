namespace Lexaloo.Board;

/// <summary>How long the player waits for an opponent of this device, and for the result.</summary>
/// <param name="LeastSeconds">That the opponent thinks.</param>
/// <param name="MostSeconds">It is always less.</param>
/// <param name="ResultSeconds">Between two looks for the result; none for as long as the opponent thinks.</param>
/// <param name="LooksBeforeFetch">After which the back end is asked, though it would tell by itself.</param>
public sealed record BotPace(int LeastSeconds, int MostSeconds, int? ResultSeconds, int LooksBeforeFetch);
