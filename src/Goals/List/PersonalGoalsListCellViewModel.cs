/*
 * Drives one goal's cell: it is set up with a goal and its section, plays the unlock clip where
 * one is due, and turns a tap into a purchase offer, a claim or a link. A tap tries these in that
 * order and takes the first that applies. IsUnlocking blocks taps from the moment a clip is
 * started until OnUnlockAnimationComplete is called. What the cell shows about locks and
 * highlights is computed anew from the UI manager and the screen above, so events only have to
 * raise a property change.
 */
namespace Lexaloo.Goals;

/// <summary>A goal in the list, or the one of a chain that the player is at. A tap claims its keys, or leads to a game.</summary>
public sealed class PersonalGoalsListCellViewModel : GoalViewModelBase, IEventSubscriber<HighlightGoalEvent>
{
    /// <summary>From where its keys fly.</summary>
    [Set, RequireField]
    public Placement Keys { get; set; } = null!;

    /// <summary>Opens the lock on a goal.</summary>
    [Set]
    public ClipPlayer? ClubsUnlockAnimation { get; set; }

    /// <summary>The player sees for the first time what his club or the gold pass has brought.</summary>
    public bool IsUnlocking { get; private set; }

    /// <summary>The player has claimed another, and may go for this one next.</summary>
    public bool IsHighlighted =>
        IsInitialized && Screen?.NextGoal?.IsSameAs(new(Challenge, Goal)) == true && !IsClaimed;

    /// <summary>Tells a new player that its keys wait for a tap.</summary>
    public TooltipData KeysHint { get; private set; } = TooltipData.Hide;

    /// <summary>All goals of the chain, in their order.</summary>
    public IEnumerable<GoalSegment> Segments =>
        Challenge is { IsChained: true, Progress: { } goals }
            ? goals.Select(goal => new GoalSegment(Challenge, goal, goal == Goal))
            : [];

    /// <summary>Where tokens stand below the keys.</summary>
    public float KeysOffset => ShouldShowCollectionsRewards ? 9 : 0;

    /// <summary>A tap says what opens it.</summary>
    public bool IsLocked => ModelRoot.PersonalGoalsListUIManager.IsLocked(Challenge);

    /// <summary>
    /// Null when the cell stands outside that screen; then IsHighlighted is false and a claim sends
    /// no keys flying.
    /// </summary>
    private RewardsPassScreenViewModel? Screen => Object.Above<RewardsPassScreenViewModel>();

    /// <summary>
    /// The event's data isn't needed: each cell that hears it compares itself with the screen's
    /// NextGoal, so the old one loses the highlight as the new one gains it.
    /// </summary>
    public void OnEvent(HighlightGoalEvent eventData) => NotifyPropertyChanged(nameof(IsHighlighted));

    public void OnClaimButtonPressed()
    {
        if (IsUnlocking)
            return;
        SetKeysHint(TooltipData.Hide);
        if (Goal.IsClubGoal || Challenge.Type == ChallengeType.PersonalPremiumDailyGoal)
            PersonalGoalsTaxonomy.TrackGoalCellClicked(Challenge, Goal, IsLocked);
        // Asked before Claim, so that without the gold pass even a finished premium goal leads to
        // the offer.
        if (IsLocked)
        {
            RewardsPassTaxonomy.TrackUpgradeBannerClicked(RewardsPassUIManager.GoalOrigin, isPlus: false);
            OfferPass().DoNotAwait(Log<PersonalGoalsListCellViewModel>.Instance);
        }
        else if (Claim("season_pass"))
        {
            Screen?.FlyKeys(Keys);
            Screen?.PointToNextGoal(Challenge);
            TellOfTokens();
        }
        else if (IsOpen)
        {
            // Saves the goal's type before the link is followed; the board's reminder later looks
            // for it.
            ModelRoot.PersonalGoalsListUIManager.MarkGoalFollowed(Goal);
            var way = ModelRoot.PersonalGoalsListUIManager.GetLinkParameters(Goal.Type, Challenge.Type);
            PersonalGoalsTaxonomy.TrackGoalClicked(Challenge, Goal, way);
            ModelRoot.DeepLinkManager.HandleParameters(way).DoNotAwait(Log<PersonalGoalsListCellViewModel>.Instance);
        }
    }

    public void PointToKeys() => SetKeysHint(TooltipData.Show());

    public void OnUnlockAnimationComplete()
    {
        IsUnlocking = false;
        NotifyPropertyChanged(nameof(IsUnlocking));
        // The club's goal is marked seen only when its clip ends. Premium goals share the clip but
        // leave no such mark.
        if (Goal.IsClubGoal)
            ModelRoot.PersonalGoalsListUIManager.MarkClubGoalSeen();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The goal must be at index 0 and its section at index 2.
        var (goal, section) = ((ChallengeGoalModel)data[0]!, (PersonalGoalsSectionModel)data[2]!);
        base.InitializeInternal(parent, data);
        Events.Add<HighlightGoalEvent>(this);
        Events.Add<RewardsPassUnlockPremiumCellEvent>(UnlockWithPass);
        // Needs a clip, since the flag would otherwise block taps with no clip whose end could
        // clear it.
        IsUnlocking =
            ClubsUnlockAnimation is not null
            && ModelRoot.PersonalGoalsListUIManager.GetNewClubGoal()?.IsSameAs(new(section.Challenge, goal)) == true;
        Show(section.Challenge, goal);
        if (IsUnlocking)
            ClubsUnlockAnimation!.Play();
        else
            ClubsUnlockAnimation?.Stop();
    }

    private void UnlockWithPass()
    {
        // Cells of other goals hear this event too and drop out here, as does a premium one while
        // the pass still isn't held.
        if (Challenge.Type != ChallengeType.PersonalPremiumDailyGoal || IsLocked || ClubsUnlockAnimation is null)
            return;
        IsUnlocking = true;
        NotifyPropertyChanged(nameof(IsUnlocking));
        ClubsUnlockAnimation.Play();
    }

    private async Task OfferPass()
    {
        // Taken before the first await, because buying the pass ends the mystery and the cell may
        // hold another goal by then.
        var (challenge, goal, wasMystery) = (Challenge, Goal, IsMystery);
        if (ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog(RewardsPassUIManager.GoalOrigin) is not { } offer)
            return;
        await offer.WhenLoadComplete;
        // Fetched while the dialog is still open, to ask it about failure once it has closed.
        var purchase = offer.Dialog?.Get<RewardsPassPurchaseDialogViewModel>();
        await offer.WhenClosed;
        if (ModelRoot.Instance?.RewardsPassManager is not { } pass)
            return;
        // Holding the pass outweighs a failed attempt. Without pass or failure it counts as
        // "cancelled", also when no purchase dialog was found.
        PersonalGoalsTaxonomy.TrackPremiumGoalPurchaseFlowResult(
            challenge,
            goal,
            pass.HasVipForCurrentSeason ? "successful"
                : purchase?.HasFailed == true ? "failed"
                : "cancelled"
        );
        if (pass.HasVipForCurrentSeason)
            PersonalGoalsTaxonomy.TrackPremiumGoalRevealed(challenge, goal, wasMystery);
    }

    private void SetKeysHint(TooltipData hint)
    {
        KeysHint = hint;
        NotifyPropertyChanged(nameof(KeysHint));
    }

    private void TellOfTokens()
    {
        if (Collection is { } collection)
            new StandardInlineNotificationConfig
            {
                MessageLocKey = "collection_coins_earned_notif_content",
                MessageReplacements = new Dictionary<string, object?>
                {
                    ["collectionName"] = ModelRoot.CollectionsUIManager.GetName(collection),
                },
                Counter = CollectionRewardsAmount,
            }.Show();
    }
}
