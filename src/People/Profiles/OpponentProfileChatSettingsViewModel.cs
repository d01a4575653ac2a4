namespace Lexaloo.People;

/// <summary>What can be done about the player whose profile stands open.</summary>
public sealed class OpponentProfileChatSettingsViewModel : DialogViewModelBase
{
    private const string Screen = "profiles";

    private UserModel _opponent = null!;

    public string DisplayName => _opponent.DisplayName;

    public bool IsMuted { get; private set; }

    public void ToggleMute()
    {
        TrackPress(IsMuted ? "unmute_header" : "mute_header");
        ReportingTaxonomy.TrackPlayerClickOnMuteConversationIcon(_opponent.BriskoAccountId);
        if (IsMuted)
            ModelRoot.ChatUIManager.UnMuteConversation(_opponent);
        else
            Mute().DoNotAwait(Log<OpponentProfileChatSettingsViewModel>.Instance);
        Close();
    }

    public void ReportUser()
    {
        TrackPress("report");
        ReportingTaxonomy.TrackPlayerClickOnReportAbuse(_opponent.BriskoAccountId);
        ModelRoot.PlayerSafetyUIManager.ReportUserFlow(_opponent);
        Close();
    }

    public void BlockUser()
    {
        TrackPress("block");
        ReportingTaxonomy.TrackPlayerClickOnBlockUser(_opponent.BriskoAccountId);
        ModelRoot.PlayerSafetyUIManager.BlockUserFlow(_opponent, "chat", shouldNavigateToGamesList: true);
        Close();
    }

    public override void WillClose() => PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenu(Screen, "dismiss");

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _opponent))
            return;
        base.InitializeInternal(parent, data);
        IsMuted =
            ModelRoot.ConversationManager.GetConversationForPartner(_opponent.BriskoAccountId) is { IsMuted: true };
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenu(Screen, "view");
    }

    /// <summary>The profile doesn't show who is muted.</summary>
    private async Task Mute()
    {
        if (await ModelRoot.ChatUIManager.MuteConversation(_opponent))
            new StandardInlineNotificationConfig
            {
                MessageLocKey = "chat_muted_title",
                MessageReplacements = new Dictionary<string, object?> { ["name"] = _opponent.DisplayName },
                User = _opponent,
                Rank = BannerRank.Answer,
                // He may want the shield below it once more.
                AutoDismissTimeSeconds = 3,
            }.Show();
    }

    private void TrackPress(string feature) =>
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenuAction(
            Screen,
            feature,
            _opponent.BriskoAccountId,
            "click",
            options: null
        );
}
