/*
 * Lists the sources in the order the trophy UI manager gives them, and on opening reports the view
 * and, while a scene would bring trophies, that the offer to watch one has surfaced.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>All that brings trophies to the player's club.</summary>
public sealed class GuildsTrophySourceScreenViewModel : DialogViewModelBase
{
    public IReadOnlyList<GuildsTrophySource> Sources => ModelRoot.GuildsTrophyUIManager.SortedTrophySources;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackTrophyScreenViewed();
        NotifyEverything();
        if (ModelRoot.GuildsTrophyUIManager.SceneTrophies > 0)
            ModelRoot.WatchToEarnUIManager.ReportSurfaced(WatchToEarnSurfacingPoint.GuildLeaderboard);
    }
}
