/*
 * Presents one AchievementCardData to a card, in the achievements screen or elsewhere.
 * InitializeInternal takes the card from the data and announces all properties, which are computed
 * from it at each read. Only the tooltip is state of its own: it is changed through ShowTooltip
 * and outlives new numbers for the same achievement. On the screen's first card,
 * InitializeInternal also starts the wait for the tutorial hint.
 */
namespace Lexaloo.Goals;

/// <summary>A tier: how far the player is, or when he reached it.</summary>
public sealed class AchievementCardViewModel : ViewModelBase
{
    /// <summary>
    /// The crown's index in TierNames. With three tiers all reached, TierIcon takes picture 5 and
    /// not 3.
    /// </summary>
    private const int LastPicture = 5;

    /// <summary>
    /// Null until InitializeInternal has accepted a card; the properties that describe the card
    /// can't be read before.
    /// </summary>
    private AchievementCardData _card = null!;

    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    public AssetRef<object>? AchievementIcon => AssetRef.Of(_card.Achievement.Icon);

    /// <summary>Of the last tier that the player has reached; the last of all has a crown.</summary>
    public AssetRef<object>? TierIcon =>
        AssetRef.Of(
            ModelRoot.AchievementsMapManager.Looks.TierNames[
                ReachedTier == _card.Achievement.TierCount ? LastPicture : ReachedTier
            ]
        );

    public bool IsBegun => ReachedTier > 0;

    public string AchievementName => AchievementTexts.GetTitle(_card.Achievement);

    public string AchievementDescription => AchievementTexts.GetDescription(_card.Achievement, _card.Tier);

    public int PagesRewarded => _card.Achievement.GetPages(_card.Tier);

    public bool IsComplete => _card.IsComplete;

    /// <summary>Other tiers that were reached lie below it, and a tap shows them.</summary>
    public bool ShouldShowTierStack => IsComplete && _card.Tier > 1 && ParentViewModel is AchievementsScreenViewModel;

    /// <summary>
    /// The first match wins: a new tier hides the legacy tag, and either hides the lifetime tag. As
    /// ShowTutorialTooltip asks for the lifetime tag, such a card gets no hint.
    /// </summary>
    public TagState CornerTag =>
        Manager.IsNew(_card.Achievement, _card.Tier) ? TagState.New
        : _card.Achievement.IsLegacy ? TagState.Legacy
        : ModelRoot.AchievementsMapManager.Looks.LifetimeAchievementIds.Contains(_card.Achievement.Id)
            ? TagState.Lifetime
        : TagState.None;

    /// <summary>Says what a lifetime achievement is.</summary>
    public TooltipData TooltipData { get; private set; } = TooltipData.Hide;

    public float Part => _card.Part;

    /// <summary>
    /// The score isn't capped here, unlike Part: 120 points for a target of 100 show as 120 beside
    /// a full bar.
    /// </summary>
    public string ProgressBarText =>
        $"{StringFormatUtility.FormatLong(_card.Achievement.Score)} / {StringFormatUtility.FormatLong(_card.Achievement.GetTarget(_card.Tier))}";

    /// <summary>
    /// The stored time is counted from the epoch, so it is turned into local time before the day is
    /// written. Empty while the tier isn't reached.
    /// </summary>
    public string CompletedDate =>
        _card.Achievement.GetCompletionDate(_card.Tier) is { } date
            ? LocTimeUtils.GetLocalizedDate(date.ToLocalTime())
            : "";

    /// <summary>
    /// A card that isn't complete stands for the tier being worked on, so the one before is the
    /// last reached. Unfinished tier 3 gives 2; unfinished tier 1 gives 0, and IsBegun is false.
    /// </summary>
    private int ReachedTier => IsComplete ? _card.Tier : _card.Tier - 1;

    /// <summary>Shows all tiers that were reached.</summary>
    public void ShowAchievementsCardCarousel()
    {
        if (!ShouldShowTierStack)
            return;
        ModelRoot.SoundSystem.OnAudioEvent("buttonTap");
        AchievementsTaxonomy.TrackAchievementListCardClick(_card);
        ModelRoot.DialogManager.SpawnDialogWithData<AchievementsCardCarouselViewModel>(_card);
    }

    public void ToggleLifetimeTooltip() =>
        ShowTooltip(TooltipData.TooltipAction == TooltipAction.Show ? TooltipData.Hide : TooltipData.Show());

    public void OnTooltipDismiss(SceneObject tooltip)
    {
        // Only a dismissal marks the hint as shown; closing it with ToggleLifetimeTooltip doesn't.
        Manager.MarkLifetimeTooltipShown();
        ShowTooltip(TooltipData.Hide);
    }

    /// <summary>
    /// Expects the card first and, optionally, its place in the list; place 0 under the
    /// achievements screen may show the hint. Without a card it returns before anything changes.
    /// </summary>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [AchievementCardData card, ..])
            return;
        // New numbers don't take the hint away.
        if (_card?.Achievement.Id != card.Achievement.Id)
            TooltipData = TooltipData.Hide;
        _card = card;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        if (data is [_, 0, ..] && parent is AchievementsScreenViewModel screen)
            ShowTutorialTooltip(screen).DoNotAwait(Log<AchievementCardViewModel>.Instance);
    }

    /// <summary>Once ever, at the list's first card, and when nothing comes over it any more.</summary>
    private async Task ShowTutorialTooltip(AchievementsScreenViewModel screen)
    {
        // Kept because this view model may be given another card during the wait. The hint is then
        // dropped, as it would belong to the wrong one.
        var card = _card;
        await screen.WhenSettled;
        if (
            screen.IsAlive()
            && ReferenceEquals(card, _card)
            && CornerTag == TagState.Lifetime
            && !Manager.Model.HasShownLifetimeAchievementTutorialTooltip
        )
            ShowTooltip(TooltipData.Show());
    }

    private void ShowTooltip(TooltipData tooltip)
    {
        TooltipData = tooltip;
        NotifyPropertyChanged(nameof(TooltipData));
    }
}
