/*
 * Shows the boxes, lets them open and goes on once their contents are known. A box's view model
 * reports its lid to OnMysteryBoxOpened; a page without boxes calls that itself at its start. From
 * there a routine waits for the loading task and then leaves through GoToNext.
 */
namespace Lexaloo.Store;

public sealed class RewardsContentCongratulationsViewModel
    : RewardsContentViewModelBase<RewardContentCongratulationsModel>
{
    /// <summary>
    /// Limits the boxes that are drawn. BoxScale counts all names, but is the same from three on.
    /// </summary>
    private const int MostBoxes = 9;
    private const float SecondsOpen = 1;
    private const float SecondsAfterLoading = 0.1f;

    /// <summary>Empty for a box that looks like any other.</summary>
    public IReadOnlyList<string> MysteryBoxSkinNames =>
        [
            .. Content
                .MysteryBoxAssetNames.Take(MostBoxes)
                .Select(static name => ModelRoot.MysteryBoxManager.GetSkeletonSkinName(name) ?? ""),
        ];

    /// <summary>Several make room for each other.</summary>
    public float BoxScale =>
        Content.MysteryBoxAssetNames.Count switch
        {
            <= 1 => 1,
            2 => 0.85f,
            _ => 0.62f,
        };

    public IAssetRef<object>? BrandImage => AssetRef.Of(Content.BrandImage);

    public bool ShowBrandImage => !string.IsNullOrEmpty(Content.BrandImage);

    public override bool ShowTitle => !ShowBrandImage && base.ShowTitle;

    public override bool ShowSubtitle => !ShowBrandImage && base.ShowSubtitle;

    public override bool ShowBody => !ShowBrandImage && base.ShowBody;

    /// <summary>The contents take longer than the boxes.</summary>
    public bool ShowLoadingSpinner { get; private set; }

    /// <summary>The lids fly off.</summary>
    public bool IsOpen { get; private set; }

    public void OnMysteryBoxOpened()
    {
        // Each box reports its own lid, so three boxes call this three times. Without the check
        // the page would celebrate and go on three times.
        if (IsOpen)
            return;
        IsOpen = true;
        NotifyPropertyChanged(nameof(IsOpen));
        Celebrate();
        StartRoutine(WaitForRewards());
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (Content.MysteryBoxAssetNames.Count == 0)
            OnMysteryBoxOpened();
    }

    private IEnumerator<object?> WaitForRewards()
    {
        yield return Wait.Seconds(SecondsOpen);
        // Quick loading shows no spinner. A failed or cancelled task counts as completed too, so
        // it can't hold the page.
        if (!Content.LoadingTask.IsCompleted)
        {
            ShowLoadingSpinner = true;
            NotifyPropertyChanged(nameof(ShowLoadingSpinner));
            yield return Wait.Until(() => Content.LoadingTask.IsCompleted);
            yield return Wait.Seconds(SecondsAfterLoading);
        }
        GoToNext();
    }
}
