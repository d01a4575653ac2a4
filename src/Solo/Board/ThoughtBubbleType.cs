namespace Lexaloo.Solo;

/// <summary>What the opponent says.</summary>
public enum ThoughtBubbleType
{
    Thinking = 0,

    /// <summary>The result is on its way.</summary>
    Processing = 1,

    /// <summary>A line of his own, while the player thinks.</summary>
    Banter = 2,
    Disabled = 3,
}
