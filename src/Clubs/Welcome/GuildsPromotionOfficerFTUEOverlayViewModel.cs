/*
 * Tells the player of his promotion to officer, recording it as seen when the dialog is set up;
 * closing reports a click, however it came about.
 */
namespace Lexaloo.Clubs;

/// <summary>The player helps to lead the club now.</summary>
public sealed class GuildsPromotionOfficerFTUEOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    public override void WillClose() => GuildsTaxonomy.TrackOfficerPromotionScreen("click");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // Kept in Model, whereas the overlay for new leaders uses Seen.
        ModelRoot.GuildsUIManager.Model.HasSeenOfficerPromotion.Value = true;
        GuildsTaxonomy.TrackOfficerPromotionScreen("view");
        NotifyEverything();
    }
}
