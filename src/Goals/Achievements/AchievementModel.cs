using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.Goals;

/// <summary>An achievement, and how far the player has got. Its tiers are counted from 1.</summary>
public sealed class AchievementModel(AchievementDefinitionResponse definition, AchievementProgressResponse progress)
{
    public int Id => definition.Id;

    public AchievementCategory Category => definition.Category.Value;

    public string? Icon => definition.Image;

    public bool IsLegacy => definition.Status == AchievementStatus.Legacy;

    public int Score => progress.CumulativeScore;

    public int TierCount => Math.Min(definition.Tiers.Count, progress.Tiers.Count);

    public int CompletedTierCount => progress.Tiers.Count(static tier => tier.CompletedAt is not null);

    /// <summary>The first that isn't reached, or the last one.</summary>
    public int CurrentTier => Math.Min(CompletedTierCount + 1, TierCount);

    public int GetTarget(int tier) => progress.Tiers[tier - 1].CumulativeTargetScore;

    public int GetPages(int tier) => definition.Tiers[tier - 1].XpGranted;

    /// <returns>None for a tier that isn't reached.</returns>
    public DateTime? GetCompletionDate(int tier) =>
        long.TryParse(progress.Tiers[tier - 1].CompletedAt, CultureInfo.InvariantCulture, out var time)
            ? TimeUtils.Epoch.AddSeconds(time)
            : null;
}
