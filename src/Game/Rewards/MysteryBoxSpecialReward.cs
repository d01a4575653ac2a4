namespace Lexaloo.Game;

/// <summary>Has a page of its own.</summary>
public abstract class MysteryBoxSpecialReward(string productIdentifier) : MysteryBoxNormalReward(productIdentifier);
