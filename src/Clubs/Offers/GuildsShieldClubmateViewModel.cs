namespace Lexaloo.Clubs;

/// <summary>The shield of a player's club beside his name, with a ring for those of the own one.</summary>
public sealed class GuildsShieldClubmateViewModel
    : ViewModelBase,
        IEventSubscriber<GuildPlayerGuildMapUpdatedEvent>,
        IEventSubscriber<GuildMemberListUpdatedEvent>
{
    private UserModel? _user;

    public GuildModel? GuildModel =>
        IsInSameGuild ? Guilds?.CurrentGuild
        : _user is { IsCurrentUser: false } other ? Guilds?.GetPlayerGuild(other.BriskoAccountId)
        : null;

    public bool IsGuildAvailable => GuildModel is not null;

    public bool IsInSameGuild =>
        _user is { IsCurrentUser: false } other && Guilds?.IsPlayerInGuild(other.BriskoAccountId) == true;

    /// <summary>Lists of games and friends also show without clubs.</summary>
    private static GuildsManager? Guilds => ModelRoot.Find<GuildsManager>();

    public void OnEvent(GuildPlayerGuildMapUpdatedEvent eventData) => NotifyEverything();

    public void OnEvent(GuildMemberListUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _user = (UserModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildPlayerGuildMapUpdatedEvent>(this);
        Events.Add<GuildMemberListUpdatedEvent>(this);
        NotifyEverything();
    }
}
