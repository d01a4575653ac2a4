/*
 * Shows a recommended club as a section of the carousel and joins it on a tap. Initialization
 * picks the club and may run again, while the running join is kept in a field to hold back further
 * taps.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>A club that the player can join with one tap, above the games.</summary>
public sealed class GuildsOneClickJoinFeatureCarouselCellViewModel : FeatureCarouselSectionViewModel
{
    /// <summary>
    /// Starts out completed, so that the first tap gets through.
    /// </summary>
    private Task _joining = Task.CompletedTask;

    public GuildModel? Guild { get; private set; }

    public string GuildName => Guild?.Name ?? "";

    public string Description => Guild is { } guild ? GuildTexts.OfferOf(guild, ModelRoot.GuildsManager) : "";

    public bool ShouldGrantJoinReward => ModelRoot.GuildsUIManager.ShouldGrantJoinReward;

    public int JoinRewardAmount => ModelRoot.GuildsUIManager.JoinCoinReward;

    public override void OnSectionClick()
    {
        // A second tap during a join does nothing. A failed join also counts as completed, so the
        // player can try again.
        if (!_joining.IsCompleted)
            return;
        base.OnSectionClick();
        if (Guild is { } guild)
            GuildsTaxonomy.TrackQuickJoinCardClick(guild.GuildId);
        _joining = ModelRoot.GuildsUIManager.JoinAndNavigate(Guild);
        _joining.DoNotAwait(Log<GuildsOneClickJoinFeatureCarouselCellViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The club shown before is remembered, so that a view is counted only for a new one: null
        // then 7 counts, 7 then 7 doesn't.
        var known = Guild;
        Guild = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        if (Guild is { } guild && guild.GuildId != known?.GuildId)
            GuildsTaxonomy.TrackQuickJoinCardView(guild.GuildId);
    }
}
