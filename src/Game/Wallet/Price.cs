namespace Lexaloo.Game;

/// <summary>What something costs, and what the player is shown if he has too little for it.</summary>
/// <param name="Context">What he wants to do, for statistics.</param>
public sealed record Price(int Count, string Context)
{
    public string Product { get; init; } = EconomyManager.StoreCoinProductId;

    /// <summary>Why he can't, for statistics.</summary>
    public string Source { get; init; } = "out_of_coins";

    /// <summary>Whether he may go on to the whole store. Not where he would lose something by leaving.</summary>
    public bool LeadsToStore { get; init; } = true;

    /// <summary>He may have paid it already, and then needs no more.</summary>
    public bool MayBePaid { get; init; }

    /// <summary>Shows where there is more, in place of the small store.</summary>
    public Action? ShowMore { get; init; }
}
