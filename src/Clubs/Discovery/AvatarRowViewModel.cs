namespace Lexaloo.Clubs;

/// <summary>Says of a club which friends play there, with some of their faces, or else its motto.</summary>
public sealed class AvatarRowViewModel : ViewModelBase
{
    private const int MaxAvatars = 4;

    private GuildModel? _guild;
    private IReadOnlyList<UserModel> _friends = [];

    /// <summary>There is no room for several names.</summary>
    [Set]
    public bool IsShort { get; set; }

    public IReadOnlyList<UserModel> Faces => [.. _friends.Take(MaxAvatars)];

    public bool HasFriends => _friends.Count > 0;

    public string Description =>
        IsShort && _friends.Count > 1 ? LocMain.Text("guilds_friends_count", _friends.Count)
        : HasFriends ? GuildTexts.FriendsOf(_friends)
        : _guild is null ? ""
        : GuildTexts.MottoOf(_guild);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _guild = (GuildModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildPlayerGuildMapUpdatedEvent>(Update);
        Update();
    }

    private void Update()
    {
        _friends = _guild is null ? [] : ModelRoot.GuildsManager.FriendsIn(_guild);
        NotifyEverything();
    }
}
