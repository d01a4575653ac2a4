namespace Lexaloo.People;

/// <summary>What is counted of players who change to the newest edition.</summary>
internal static class SkuMigrationTaxonomy
{
    public static void TrackLatestSkuInstalled() => Counters.Count(SkuMigrationManager.FeatureName, "install");

    public static void TrackCellView() => CountCell("view");

    public static void TrackCellClick() => CountCell("click");

    private static void CountCell(string action) =>
        Counters.Count("sku_differentiation", action, "gameslist", "upgrade");
}
