namespace Lexaloo.Clubs;

/// <summary>Celebrates a club that the player has founded, and says the first time how members talk.</summary>
public sealed class GuildsCreateSuccessOverlayViewModel : DialogViewModelBase
{
    private bool _isContinued;

    public GuildModel? GuildModel => ModelRoot.GuildsManager.CurrentGuild;

    public string GuildName => GuildModel?.Name ?? "";

    public bool ShouldShowRules { get; private set; }

    private static RemoteStorageModel.UIGuilds Seen => ModelRoot.GuildsUIManager.Seen;

    public void OnContinuePress()
    {
        _isContinued = true;
        Close();
    }

    public override void WillClose()
    {
        GuildsTaxonomy.TrackCreateSuccessFTUEClicked();
        if (ShouldShowRules)
            GuildsTaxonomy.TrackChatRulesClosed(_isContinued);
        // Whom a link has led away reads it when he is back.
        if (Dialog is not { IsLeft: true })
            return;
        Seen.HasSeenCreateCelebration.Value = false;
        Seen.HasSeenCommunityGuidelineFtue.Value = !ShouldShowRules;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ShouldShowRules = ModelRoot.GuildsUIManager.ShouldShowCommunityGuidelineFtue;
        Seen.HasSeenCreateCelebration.Value = Seen.HasSeenCommunityGuidelineFtue.Value = true;
        GuildsTaxonomy.TrackCreateSuccessFTUEViewed();
        NotifyEverything();
    }
}
