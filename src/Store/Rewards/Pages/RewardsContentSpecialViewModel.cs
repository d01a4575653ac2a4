/*
 * Shows the progress without the new pieces first, and with them once a wait of FlightSeconds,
 * begun at the start, is over. Number and bar both hang on one flag.
 */
namespace Lexaloo.Store;

/// <summary>The new pieces fly to their tile, and count when they are there.</summary>
public sealed class RewardsContentSpecialViewModel : RewardsContentViewModelBase<RewardContentSpecialModel>
{
    private bool _haveArrived;

    /// <summary>Seconds that the pieces are on their way.</summary>
    [Set]
    public float FlightSeconds { get; set; }

    public IAssetRef<object>? ItemImage => CustomTileExtensions.GetImageAssetId(Content.Reward.ProductIdentifier);

    public IAssetRef<object>? DooberImage => CustomTileExtensions.GetDooberAssetId(Content.Reward.ProductIdentifier);

    public string ProgressBarTitle =>
        CustomTilesUIManager.NameOf(
            ModelRoot.CustomTilesManager.GetStaticDataOrDefault(Content.Reward.ProductIdentifier)
        );

    /// <summary>
    /// Progress already includes the new pieces, so they are taken off until they land: 4 with 3
    /// new shows 1, then 4.
    /// </summary>
    public int DisplayedQuantity =>
        _haveArrived ? Content.Progress : Math.Max(0, Content.Progress - Content.Reward.GrantedCount);

    public string Suffix => $"/{Content.TotalQuantity}";

    /// <summary>
    /// The lower bound of 1 keeps a total of 0 from dividing by zero.
    /// </summary>
    public float ProgressBarRatio => (float)DisplayedQuantity / Math.Max(1, Content.TotalQuantity);

    protected override void OnStarted()
    {
        base.OnStarted();
        StartRoutine(Arrive());
    }

    private IEnumerator<object?> Arrive()
    {
        yield return Wait.Seconds(FlightSeconds);
        _haveArrived = true;
        NotifyPropertyChanged(nameof(DisplayedQuantity));
        NotifyPropertyChanged(nameof(ProgressBarRatio));
    }
}
