namespace Lexaloo.App;

/// <summary>The groups of content that the game itself needs, and its features share.</summary>
public static class AssetGroups
{
    /// <summary>Says what lies in which bundle.</summary>
    public const string Catalogs = "catalogs";

    public const string ProtoData = "ProtoDB";
    public const string Baseline = "baseline";
    public const string Tier1 = "tier1";
    public const string GameboardBase = "gameboard_base";
    public const string WordGraph = "wordgraph";

    /// <summary>The look of the first edition.</summary>
    public const string Lexa1 = "lexa1";
}
