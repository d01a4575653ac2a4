namespace Lexaloo.Solo;

public enum RefillButtonState
{
    /// <summary>There are enough tickets.</summary>
    Filled = 0,

    /// <summary>Offers them.</summary>
    Refill = 2,

    /// <summary>They are being bought.</summary>
    Refilling = 3,
}
