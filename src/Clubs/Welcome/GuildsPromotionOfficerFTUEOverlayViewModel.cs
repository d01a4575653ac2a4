namespace Lexaloo.Clubs;

/// <summary>The player helps to lead the club now.</summary>
public sealed class GuildsPromotionOfficerFTUEOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Model.HasSeenOfficerPromotion.Value = true;
        NotifyEverything();
    }
}
