namespace Lexaloo.Board;

/// <summary>When the player was asked last whether he wants more of a helper.</summary>
/// <param name="Place">Of the next offer in its schedule.</param>
public sealed record OfferCount(int MovesSinceOffer, int Place);
