namespace Lexaloo.Events;

/// <summary>What a player is told on the first climb, in this order.</summary>
public enum TowerHint
{
    TapCard,
    AvoidBustCard,
}
