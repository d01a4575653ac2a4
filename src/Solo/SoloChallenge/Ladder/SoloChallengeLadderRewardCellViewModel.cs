/*
 * Shows the reward box of a ladder, closed or open, with its badge and text. InitializeInternal
 * takes the ladder from a cell and subscribes to the box event. That event passes Open to the UI
 * manager's AnimateLadder; Open shakes the box and then notifies, so that the image and the text
 * change together.
 */
namespace Lexaloo.Solo;

/// <summary>The box that the last opponent of a ladder guards.</summary>
public sealed class SoloChallengeLadderRewardCellViewModel
    : ViewModelBase,
        IEventSubscriber<SoloChallengeMiniLadderAnimateMysteryBoxEvent>
{
    private static readonly TimeSpan OpeningTime = TimeSpan.FromSeconds(1);

    private SoloChallenge _ladder = null!;
    /// <summary>
    /// True while the box shakes. The completion is marked as seen before the box event is sent, so
    /// during the shake only this flag still holds IsChallengeCompleted at false.
    /// </summary>
    private bool _isOpening;

    /// <summary>Shakes the box.</summary>
    [Set]
    public ClipPlayer? AnimationController { get; set; }

    public string ThemeKey => _ladder.ParentSequence.ThemeKey ?? "";
    public string SequenceId => _ladder.ParentSequence.Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>It opens only when the player has seen the last opponent beaten.</summary>
    public bool IsChallengeCompleted =>
        _ladder.IsChallengeCompleted && !_isOpening && !SoloChallengeUIManager.HasUnseenProgressCompletion(_ladder);
    public IAssetRef<object>? MysteryBoxImage =>
        IsChallengeCompleted ? ModelRoot.GetOpenIconOfBox(RewardId) : ModelRoot.GetIconOfBox(RewardId);
    public string LadderName => TextOf(SoloChallengeThemeHelper.GetLadderNameKey(_ladder.LadderIndex));
    public string RewardTextDescription =>
        LocMain.Text(
            IsChallengeCompleted ? "k3_solo_series_tier_bot_completed" : "k3_solo_series_tier_locked",
            TextOf(SoloChallengeThemeHelper.GetBotNameKeyForGoal(_ladder.Goals.LastOrDefault()))
        );

    public bool HasBadgeAsReward => _ladder.Badge is not null;
    public IAssetRef<object>? BadgeIcon => AssetRef.Of(_ladder.Badge?.ImageName);

    private string? RewardId => _ladder.RewardId;

    public void OnRewardInfoClicked() => ModelRoot.ShowContentsOfBox(RewardId);

    public void OnEvent(SoloChallengeMiniLadderAnimateMysteryBoxEvent eventData) =>
        ModelRoot
            .SoloChallengeUIManager.AnimateLadder(Open)
            .DoNotAwait(Log<SoloChallengeLadderRewardCellViewModel>.Instance);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallengeMiniLadderSequenceDataModel cell))
            return;
        _ladder = cell.SoloChallenge;
        base.InitializeInternal(parent, data);
        // A cell can be given new data later; a second subscription would then start the opening
        // twice for one event.
        if (!IsInitialized)
            Events.Add<SoloChallengeMiniLadderAnimateMysteryBoxEvent>(this);
        NotifyEverything();
    }

    private async Task Open()
    {
        _isOpening = true;
        AnimationController.OrNull()?.Play();
        // The wait is a fixed second, with or without a clip to play, so the box opens even where
        // no controller is set.
        await TaskUtil.Delay(OpeningTime);
        _isOpening = false;
        // The cell may have been destroyed during the wait.
        if (this.IsAlive())
            NotifyEverything();
    }

    private string TextOf(string key) => SoloChallengeTexts.Find(_ladder.ParentSequence, key);
}
