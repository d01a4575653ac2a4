namespace Lexaloo.Clubs;

/// <summary>Greets a player who has joined a club.</summary>
public sealed class GuildsJoinWelcomeOverlayViewModel : DialogViewModelBase
{
    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.GuildsUIManager.Seen.HasSeenJoinWelcomeOverlay.Value = true;
        NotifyEverything();
    }
}
