namespace Lexaloo.Clubs;

/// <summary>Celebrates a club that the player has founded.</summary>
public sealed class GuildsCreateSuccessOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    public override void WillClose() => GuildsTaxonomy.TrackCreateSuccessFTUEClicked();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenCreateCelebration.Value = true;
        GuildsTaxonomy.TrackCreateSuccessFTUEViewed();
        NotifyEverything();
    }
}
