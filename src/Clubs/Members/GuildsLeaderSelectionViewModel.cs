using Brisko.Core.Util;

namespace Lexaloo.Clubs;

/// <summary>Before the leader leaves, he may say who follows him.</summary>
public sealed class GuildsLeaderSelectionViewModel : DialogViewModelBase
{
    /// <summary>People come first, and among them who has won most for the club this week.</summary>
    public IReadOnlyList<UserModel> UserModels { get; private set; } = [];

    public UserModel? SelectedUser { get; private set; }

    public bool IsConfirmButtonEnabled => SelectedUser is not null && !IsWaiting;

    /// <summary>The back end hasn't answered yet.</summary>
    public bool IsWaiting { get; private set; }

    public static long TrophiesOf(UserModel user) =>
        ModelRoot.GuildsLeaderboardManager.CurrentGuildMemberLeaderboard?.Find(user.BriskoAccountId)?.Score ?? 0;

    /// <summary>Nobody is chosen any more after a second tap.</summary>
    public void OnUserPressed(UserModel user)
    {
        if (IsWaiting)
            return;
        SelectedUser = user == SelectedUser ? null : user;
        NotifyEverything();
    }

    public void OnConfirmLeaderButtonPressed()
    {
        if (!IsConfirmButtonEnabled)
            return;
        var next = SelectedUser!.BriskoAccountId;
        GuildsTaxonomy.TrackSelectNewLeaderDialogClicked(ModelRoot.UserManager.CurrentUser!.BriskoAccountId, next);
        Promote(next).DoNotAwait(Log<GuildsLeaderSelectionViewModel>.Instance);
    }

    public override void WillClose()
    {
        if (!IsWaiting)
            GuildsTaxonomy.TrackSelectNewLeaderDialogDismiss();
    }

    /// <param name="data">Among whom he chooses.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModels =
        [
            .. ((IReadOnlyList<UserModel>)data[0]!).OrderBy(static user => user.IsBot).ThenByDescending(TrophiesOf),
        ];
        base.InitializeInternal(parent, data);
        GuildsTaxonomy.TrackSelectNewLeaderDialogViewed();
        NotifyEverything();
    }

    private async Task Promote(Pid player)
    {
        IsWaiting = true;
        NotifyEverything();
        try
        {
            ModelRoot.DialogManager.SpawnVerdictDialog(
                await ModelRoot.GuildsManager.PromotePlayerToLeaderAsync(player)
            );
        }
        catch (GuildErrorException e)
        {
            // When the leader leaves, the back end finds somebody.
            Log<GuildsLeaderSelectionViewModel>.Warn(e, "Failed to promote the selected user to guild leader");
        }
        if (this.IsAlive())
            Close();
    }
}
