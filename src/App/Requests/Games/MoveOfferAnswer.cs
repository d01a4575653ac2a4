namespace Lexaloo.App;

/// <summary>The player has no moves left in a game, and buys another one or gives up.</summary>
/// <param name="Bought">How many he had bought before.</param>
public sealed record MoveOfferAnswer(long Game, int Bought, bool IsAccepted);
