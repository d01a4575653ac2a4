using Lexaloo.App;

namespace Lexaloo.People;

/// <summary>What is counted of players who change to the newest edition.</summary>
internal static class SkuMigrationTaxonomy
{
    public static void TrackLatestSkuInstalled() => Counters.Count(SkuMigrationManager.FeatureName, "install");

    public static void TrackPromptView(string promptType) =>
        Counters.Count(SkuMigrationManager.FeatureName, "view", null, promptType);

    public static void TrackPromptClick(string promptType) =>
        Counters.Count(SkuMigrationManager.FeatureName, "click", "CTA", promptType);
}
