namespace Lexaloo.Game;

/// <summary>Pieces of a tile style, or all of it.</summary>
public sealed class MysteryBoxTileReward(string productIdentifier) : MysteryBoxSpecialReward(productIdentifier);
