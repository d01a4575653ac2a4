using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>All about a club: what it says of itself, and who is in it. One leaves the own club here.</summary>
public sealed class GuildPreviewViewModel
    : DialogViewModelBase,
        IEventSubscriber<GuildModifiedEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    private bool _isLeaving;

    public GuildModel? Guild { get; private set; }

    public bool IsDataLoaded => Guild is not null;

    public string GuildName => Guild?.Name ?? "";

    public string Description => Guild?.Description ?? "";

    public string Members => Guild is { } guild ? GuildTexts.MembersOf(guild, ModelRoot.GuildsManager) : "";

    public LocKey? Door => Guild is { } guild ? GuildsUtils.GetLocKeyForInviteStatus(guild.InviteStatus) : null;

    public string Country => GuildTexts.CountryOf(Guild?.CountryCode);

    /// <summary>Those whom the player doesn't meet elsewhere in his own club.</summary>
    public IReadOnlyList<GuildsMemberCellModel> Players { get; private set; } = [];

    public bool IsCurrentGuild => Guild is not null && Guild == ModelRoot.GuildsManager.CurrentGuild;

    public bool ShouldShowCtaButton => Guild is not null && !IsCurrentGuild;

    public bool CanEdit => IsCurrentGuild && ModelRoot.GuildsManager.IsCurrentGuildLeader;

    public void OnEditPressed() => ModelRoot.DialogManager.SpawnDialogWithData<GuildsProfileEditViewModel>();

    public void OnLeavePressed()
    {
        if (!_isLeaving)
            Leave().DoNotAwait(Log<GuildPreviewViewModel>.Instance);
    }

    public void OnEvent(GuildModifiedEvent eventData)
    {
        if (eventData.GuildId == Guild?.GuildId)
            NotifyEverything();
    }

    /// <summary>The player has joined it, or is no longer in it.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildModifiedEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        if (data.FirstOrDefault() is ClubsNavigationRouteParameters { GuildId: { } id })
            Fetch(id).DoNotAwait(Log<GuildPreviewViewModel>.Instance);
        else
            Guild = ModelRoot.GuildsManager.CurrentGuild;
        NotifyEverything();
    }

    private async Task Fetch(GuildId id)
    {
        try
        {
            var guild = await ModelRoot.GuildsManager.FetchGuildFullAsync(id);
            await ModelRoot.UserManager.FetchUsersAndProfilesByVridsAsync(
                guild.Members.Select(static member => member.PlayerId)
            );
            if (!this.IsAlive())
                return;
            Guild = guild;
            Players =
            [
                .. ModelRoot
                    .GuildsUIManager.GetGuildMembersSortedByAchievement(guild)
                    .Select(member => new GuildsMemberCellModel(guild, member)),
            ];
            NotifyEverything();
        }
        catch (GuildErrorException e)
        {
            Log<GuildPreviewViewModel>.Warn(e, "Error fetching guild preview data");
            if (!this.IsAlive())
                return;
            var told = ModelRoot.DialogManager.SpawnStandardErrorDialog();
            if (told is not null)
                await told.WhenClosed;
            if (this.IsAlive())
                Close();
        }
    }

    private async Task Leave()
    {
        _isLeaving = true;
        try
        {
            await ModelRoot.GuildsUIManager.LeaveCurrentGuild();
        }
        catch (GuildErrorException e)
        {
            Log<GuildPreviewViewModel>.Warn(e, "The player couldn't leave his club");
            ModelRoot.DialogManager.SpawnStandardErrorDialog();
        }
        finally
        {
            _isLeaving = false;
        }
    }
}
