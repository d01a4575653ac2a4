namespace Lexaloo.App;

public static class LeaderboardsUtils
{
    private static readonly string[] Medals = ["icon_medal_gold", "icon_medal_silver", "icon_medal_bronze"];

    /// <summary>The medal of a place in a list; none after the third.</summary>
    public static AssetRef<object>? GetScoreImageForIndex(int value) =>
        AssetRef.Of(Medals.ElementAtOrDefault(value) is { } medal ? $"pictures/medals/{medal}" : null);
}
