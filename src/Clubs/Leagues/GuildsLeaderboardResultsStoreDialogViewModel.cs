namespace Lexaloo.Clubs;

/// <summary>After the week's prizes: the store has something for them, and a new week has begun.</summary>
public sealed class GuildsLeaderboardResultsStoreDialogViewModel : DialogViewModelBase, IShow
{
    public IReadOnlyList<GuildsStoreItemData> RewardsData =>
        GuildsLeaderboardResultsDialogViewModel.FindGoods(ModelRoot.GuildsLeaderboardManager.CurrentTier);

    public void OnGoToStorePressed() => GoTo(NavigationRoute.ClubsStore);

    public void OnStartNewWeekPressed() => GoTo(NavigationRoute.ClubsLeaderboard);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private void GoTo(NavigationRoute route)
    {
        ModelRoot.NavigationManager.NavigateTo(route);
        Close();
    }
}
