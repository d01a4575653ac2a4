using Brisko.Plenk.Services.Guilds;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The button of a club: joins it, asks to, or says why that doesn't go.</summary>
public sealed class GuildsJoinButtonViewModel
    : ViewModelBase,
        IEventSubscriber<GuildModifiedEvent>,
        IEventSubscriber<GuildCurrentInvitesChangedEvent>,
        IEventSubscriber<GuildsUserRequestsChangedEvent>
{
    private GuildModel? _guild;
    private Task _joining = Task.CompletedTask;

    [Set]
    public JoinSource Source { get; set; } = JoinSource.Recommended;

    /// <summary>How often it draws the eye when the player can join.</summary>
    [Set]
    public int PulseCount { get; set; }

    public int Pulses => CanJoin ? PulseCount : 0;

    public GuildsCtaButtonType CtaButtonType =>
        _guild is null ? GuildsCtaButtonType.Join
        : Guilds.IsRequestingToJoinGuild(_guild) ? GuildsCtaButtonType.Pending
        : Guilds.IsGuildFull(_guild) ? GuildsCtaButtonType.Full
        : Guilds.IsInCooldown(_guild) ? GuildsCtaButtonType.Rejected
        : _guild.InviteStatus == GuildInviteStatus.Open || Guilds.HasBeenInvitedByGuild(_guild.GuildId)
            ? GuildsCtaButtonType.Join
        : GuildsCtaButtonType.Request;

    public LocKey Label => LocMain.Key($"guilds_cta_{CtaButtonType}");

    public bool CanJoin => CtaButtonType == GuildsCtaButtonType.Join;

    public bool CanAsk => CtaButtonType == GuildsCtaButtonType.Request;

    public bool IsGreyedOut => !CanJoin && !CanAsk;

    /// <summary>Says once that the club answers later.</summary>
    public TooltipData FirstRequestTooltip { get; private set; } = TooltipData.Hide;

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    public void OnPressJoin()
    {
        if (_guild is not { } guild || !_joining.IsCompleted)
            return;
        if (CanAsk && ModelRoot.LoginManager.IsGuestUser && ModelRoot.GuildsUIManager.RestrictPrivateClubs)
            ModelRoot.LoginUIManager.ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthPrivateClub, () =>
                ModelRoot.GuildsUIManager.ShowPreview(guild.GuildId)
            );
        else
            (_joining = Join(guild)).DoNotAwait(Log<GuildsJoinButtonViewModel>.Instance);
    }

    /// <summary>A button that doesn't go says why.</summary>
    public void OnPressGreyedOut()
    {
        if (_guild is null || ModelRoot.GuildsUIManager.JoinGuildTooltipText(_guild) is not { } reason)
            return;
        ModelRoot.DialogManager.SpawnStandardDialog(
            new StandardDialogData
            {
                TitleText = $"guilds_cta_{CtaButtonType}",
                BodyText = reason,
                ShouldLocalizeBodyText = false,
                PrimaryCtaText = "dialog_got_it",
            }
        );
    }

    public void OnEvent(GuildModifiedEvent eventData)
    {
        if (eventData.GuildId == _guild?.GuildId)
            NotifyEverything();
    }

    public void OnEvent(GuildCurrentInvitesChangedEvent eventData) => NotifyEverything();

    public void OnEvent(GuildsUserRequestsChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _guild = (GuildModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildModifiedEvent>(this);
        Events.Add<GuildCurrentInvitesChangedEvent>(this);
        Events.Add<GuildsUserRequestsChangedEvent>(this);
        NotifyEverything();
    }

    private async Task Join(GuildModel guild)
    {
        try
        {
            await ModelRoot.GuildsUIManager.OnJoinPressAsync(
                guild,
                ModelRoot.GuildsUIManager.SearchResults?.Contains(guild) == true ? JoinSource.Search : Source
            );
            var hasSeen = ModelRoot.GuildsUIManager.Seen.HasSeenGuildsFirstJoinRequest;
            if (!Guilds.IsRequestingToJoinGuild(guild) || hasSeen.Value || !this.IsAlive())
                return;
            hasSeen.Value = true;
            FirstRequestTooltip = TooltipData.Show();
            NotifyPropertyChanged(nameof(FirstRequestTooltip));
        }
        catch (GuildErrorException e)
        {
            var isFull = e.GuildError == GuildError.GuildIsFull;
            GuildsTaxonomy.TrackErrorJoin(Guilds.CooldownType(guild), guild.GuildId, isFull);
            await ModelRoot.GuildsUIManager.TellRefusal(e).UntilClosed();
            // Nothing is left to see of a club that has closed.
            if (e.GuildError is GuildError.GuildNotFound or GuildError.GuildIsInactive && this.IsAlive())
                Object.Above<GuildPreviewViewModel>()?.Close();
        }
    }
}
