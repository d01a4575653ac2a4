namespace Lexaloo.Goals;

/// <summary>
/// Greets the player in a season. Whoever has played the one before says good-bye to it, and gets what he has left there.
/// </summary>
public sealed class RewardsPassSeasonDialogViewModel : DialogViewModelBase
{
    private IReadOnlyList<ClaimableItemModel> _left = [];

    public string SeasonName => LocMain.Text(ModelRoot.RewardsPassManager.SeasonName.Key);

    public AssetRef<object>? Picture => AssetRef.Of($"pictures/pass/{Theme}/icon");

    public string Farewell => LocMain.Text($"season_farewell_{(Theme == "forest" ? "mountain" : "forest")}");

    public bool HasPlayedBefore { get; private set; }

    public string Greeting => LocMain.Text($"season_greeting_{Theme}");

    public bool HasPrizesLeft => _left.Count > 0;

    private static string Theme => ModelRoot.RewardsPassManager.Theme;

    public void Begin()
    {
        Close();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.RewardsPass);
    }

    public override void WillClose()
    {
        base.WillClose();
        ModelRoot.RewardsPassUIManager.Claim(_left).DoNotAwait(Log<RewardsPassSeasonDialogViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _left = ModelRoot.RewardsPassManager.PreviousClaimables;
        HasPlayedBefore = ModelRoot.RewardsPassUIManager.HasPlayedBefore;
        ModelRoot.RewardsPassUIManager.MarkSeasonStarted();
        NotifyEverything();
    }
}
