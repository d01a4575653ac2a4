namespace Lexaloo.Game;

/// <summary>A helper that costs nothing for a while.</summary>
public sealed class MysteryBoxTimedPowerupReward(string productIdentifier) : MysteryBoxSpecialReward(productIdentifier);
