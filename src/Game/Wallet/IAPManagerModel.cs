namespace Lexaloo.Game;

public sealed class IAPManagerModel
{
    /// <summary>Of the session in which the player buys; unreadable outside this installation.</summary>
    public string? ProtectedToken { get; set; }

    public DateTime TokenExpires { get; set; }

    /// <summary>
    /// The store's names of what the player is buying. If the game ends meanwhile, he hears at the next start that it's his.
    /// </summary>
    public List<string> PurchasesBegun { get; } = [];

    /// <summary>The store's names of what the player has paid for, and was told that it comes later.</summary>
    public List<string> PurchasesOnTheirWay { get; } = [];
}
