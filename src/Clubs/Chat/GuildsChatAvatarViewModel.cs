using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The face beside what somebody wrote, with a mark for those who lead the club.</summary>
public sealed class GuildsChatAvatarViewModel : ViewModelBase, IEventSubscriber<GuildMemberRoleChangedEvent>
{
    public UserModel? UserModel { get; private set; }

    public GuildRole GuildRole =>
        UserModel is { } user ? ModelRoot.GuildsManager.GetPlayerRole(user) : GuildRole.Member;

    /// <summary>What can be done about a member; of others, who they are.</summary>
    public void OnProfileAvatarClicked()
    {
        if (UserModel is not { IsCurrentUser: false } user)
            return;
        if (ModelRoot.GuildsManager.IsPlayerInGuild(user.BriskoAccountId))
            ModelRoot.DialogManager.SpawnDialogWithData<GuildsMemberContextMenuViewModel>(user);
        else
            ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileViewModel>(user);
    }

    public void OnEvent(GuildMemberRoleChangedEvent eventData) => NotifyPropertyChanged(nameof(GuildRole));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = (UserModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildMemberRoleChangedEvent>(this);
        NotifyEverything();
    }
}
