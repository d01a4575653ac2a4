/*
 * Shows one member of a club as a row with name, presence, role, trophies and medal. The row holds
 * a single model, set at initialization, and works out its properties from that and the managers
 * whenever they are read. So the events only have to announce which property to read again. A tap
 * opens the context menu, but just for others in the player's own club.
 */
namespace Lexaloo.Clubs;

/// <summary>Somebody in a club. In the player's own one a tap shows what can be done about him.</summary>
public sealed class GuildsMemberCellViewModel
    : ViewModelBase,
        IEventSubscriber<GuildMemberRoleChangedEvent>,
        IEventSubscriber<UsersPresenceInfoUpdatedEvent>
{
    private GuildsMemberCellModel? _member;

    public UserModel? UserModel => _member?.UserModel;

    /// <summary>From 1.</summary>
    public int DisplayIndex => (_member?.Index ?? 0) + 1;

    /// <summary>For the first three who have won something.</summary>
    public AssetRef<object>? Medal =>
        _member is { Trophies: > 0, Index: var index } ? LeaderboardsUtils.GetScoreImageForIndex(index) : null;

    public bool HasMedal => Medal is not null;

    public string DisplayName => UserModel?.DisplayName ?? "";

    public bool IsCurrentUser => UserModel?.IsCurrentUser == true;

    public string Subtitle =>
        UserModel is not { } user ? ""
        : IsCurrentUser ? LocMain.Text("guilds_members_you")
        : PresenceTexts.Of(user, ModelRoot.PresenceManager, isShort: false);

    /// <inheritdoc cref="PresenceTexts.SecondsAway"/>
    public long SecondsAway => PresenceTexts.SecondsAway(UserModel, ModelRoot.PresenceManager);

    public GuildRole GuildRole =>
        _member is { } member
            ? GuildsManager.GetPlayerGuildRole(member.UserModel.BriskoAccountId, member.GuildModel)
            : GuildRole.Member;

    /// <summary>
    /// Without a leaderboard the count is null and hidden. A member whom the leaderboard doesn't
    /// list has 0, and that is shown.
    /// </summary>
    public bool ShouldShowTrophyCount => _member?.Trophies is not null;

    public long Trophies => _member?.Trophies ?? 0;

    /// <summary>
    /// The player's own row doesn't react, nor does a row whose club isn't the current one.
    /// </summary>
    public bool IsPressDisabled => IsCurrentUser || _member?.GuildModel != ModelRoot.GuildsManager.CurrentGuild;

    public void OnCellClick()
    {
        // Membership is asked for again, since he may have left after this row was made.
        if (!IsPressDisabled && ModelRoot.GuildsManager.IsPlayerInGuild(UserModel?.BriskoAccountId))
            ModelRoot.DialogManager.SpawnDialogWithData<GuildsMemberContextMenuViewModel>(UserModel);
    }

    public void OnEvent(GuildMemberRoleChangedEvent eventData)
    {
        // The role is read from the club's model, so a notification is enough. Changes in other
        // clubs don't concern this row.
        if (eventData.GuildId == _member?.GuildModel.GuildId)
            NotifyPropertyChanged(nameof(GuildRole));
    }

    public void OnEvent(UsersPresenceInfoUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Subtitle));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _member = (GuildsMemberCellModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<GuildMemberRoleChangedEvent>(this);
        Events.Add<UsersPresenceInfoUpdatedEvent>(this);
        NotifyEverything();
    }
}
