namespace Lexaloo.Solo;

/// <summary>The ladder, from its last opponent above to the first one below, with what there is to win and to play with.</summary>
public sealed class LegendaryLadderLadderScreenViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IEventSubscriber<ChallengesUpdatedEvent>,
        IEventSubscriber<LegendaryLadderToggleChooseAbilityFtueEvent>
{
    private const float WaySeconds = 1;

    /// <summary>At first the list goes to the player's level, and nobody leaves by a key that he pressed before.</summary>
    private bool _isShowingWay;

    private int _placeOfLevel = -1;

    public string ThemeKey => Ladder.ThemeKey ?? "";
    public static string EventNameKey => LegendaryLadderThemeHelper.GetEventNameKey();
    public static string BannerImageKey => LegendaryLadderThemeHelper.LadderHeaderBannerKey;
    public long TimeLeft => Ladder.SecondsLeftForEvent;
    public int NumberOfBots => Ladder.NumberOfBots;

    /// <summary>By their levels from 0, the last one first.</summary>
    public IReadOnlyList<int> Sections => [.. Enumerable.Range(0, NumberOfBots).Reverse()];

    /// <summary>The one to play, from above. It is told again only when another one comes, so nobody loses his place.</summary>
    public int? BotIndexToScrollTo { get; private set; }

    /// <summary>What the last opponent asks for.</summary>
    public int TopTargetScore => Ladder.GetGameTargetScore(NumberOfBots - 1);

    public bool HasTargetsBox => Ladder.UserGoalData is { } run && run.MysteryBoxesGranted.Contains(TargetsBox!);
    public bool HasOpponentsBox => Ladder.UserGoalData is { } run && run.MysteryBoxesGranted.Contains(OpponentsBox!);

    /// <summary>The last run is over, and another one can begin.</summary>
    public bool IsRunComplete => Ladder.IsRunComplete && Ladder.GetActiveGame() is null;
    public bool IsEligibleForFreePlay => IsRunComplete && FreeEntriesRemaining > 0;
    public bool IsPaid => IsRunComplete && FreeEntriesRemaining == 0;
    public int EntryCost => Ladder.EntryCost;
    public int FreeEntriesRemaining => Ladder.FreeEntriesRemaining;

    /// <summary>The latest ones; all of them stand in the wallet.</summary>
    public IReadOnlyList<LegendaryLadderAbility> Abilities => [.. Ladder.AccumulatedAbilities.Reverse().Take(4)];

    public TooltipData AbilityWalletFtueTooltip { get; private set; } = TooltipData.Hide;

    private static string? TargetsBox => Ladder.UserGoalData?.MysteryBoxNormalId;

    private static string? OpponentsBox => Ladder.UserGoalData?.MysteryBoxBonusId;

    private static LegendaryLadderManager Ladder => ModelRoot.LegendaryLadderManager;

    private static LegendaryLadderUIManager Screens => ModelRoot.LegendaryLadderUIManager;

    private static LegendaryLadderUIManagerModel Seen => Screens.Model;

    public bool OnBackButton() => _isShowingWay;

    public void OnInfoButtonPressed() => Screens.ShowIntroduction("ladder");

    public void OnAbilityWalletPressed()
    {
        ModelRoot.DialogManager.SpawnDialogWithData<LegendaryLadderAbilityWalletDialogViewModel>();
        LegendaryLadderTaxonomy.TrackPlayerClicksAbilityWalletOnLadderScreen();
    }

    public void OnCoinBalancePressed() =>
        ModelRoot.StoreUIManager.ShowMiniStore("legendary_ladder", "ladder", EconomyManager.StoreCoinProductId, true);

    /// <summary>Shows whom it takes to get there.</summary>
    public void OnTargetScoreFooterPressed()
    {
        BotIndexToScrollTo = 0;
        NotifyPropertyChanged(nameof(BotIndexToScrollTo));
        LegendaryLadderTaxonomy.TrackPlayerClicksLadderFooter();
    }

    public void OnTargetsBoxPressed() => ShowBox(TargetsBox);

    public void OnOpponentsBoxPressed() => ShowBox(OpponentsBox);

    public void OnPlayPressed() =>
        Screens.Play(Screens.CurrentCreateGameSource).DoNotAwait(Log<LegendaryLadderLadderScreenViewModel>.Instance);

    public void OnAbilityWalletFtueTooltipDismissed(SceneObject hint)
    {
        AbilityWalletFtueTooltip = TooltipData.Hide;
        Screens.Remember(static seen => seen.HasSeenGuidedFtue = true);
    }

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (Ladder.IsChallengeActive)
            Update();
        else
            LeaveWhenThere().DoNotAwait(Log<LegendaryLadderLadderScreenViewModel>.Instance);
    }

    /// <summary>The player goes on with the tour.</summary>
    public void OnEvent(LegendaryLadderToggleChooseAbilityFtueEvent eventData)
    {
        if (eventData.ShowFtue)
            return;
        Screens.Remember(static seen => seen.CompletedChooseAbilityFtueFlow = true);
        GoOnWithTour();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Most players go on to a game.
        ModelRoot.DialogManager.PreloadDialog<StartOfGameLegendaryLadderViewModel>();
        GoOnWithTour();
        Screens.OpenWaitingBoxes().DoNotAwait(Log<LegendaryLadderLadderScreenViewModel>.Instance);
    }

    public override void WillClose()
    {
        LegendaryLadderTaxonomy.TrackPlayerBacksOutOfLadder();
        Screens.UpdateCreateGameSource(LegendaryLadderCreateGameSource.Ladder);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        ModelRoot.EventCarouselManager.MarkEventCardAsClicked(EventCarouselSection.LegendaryLadderChallenge);
        Events.Add<ChallengesUpdatedEvent>(this);
        Events.Add<GamesUpdatedEvent>(Update);
        Events.Add<LegendaryLadderToggleChooseAbilityFtueEvent>(this);
        _isShowingWay = true;
        Tweens.Call(WaySeconds, () => _isShowingWay = false);
        Update();
        LegendaryLadderTaxonomy.TrackPlayerViewsLadder();
        // The way back from a board leads here, however long the player was there.
        if (!Ladder.IsChallengeActive)
            LeaveWhenThere().DoNotAwait(Log<LegendaryLadderLadderScreenViewModel>.Instance);
    }

    /// <summary>Unless the player has gone on to a board, which tells him itself.</summary>
    private async Task LeaveWhenThere()
    {
        await ModelRoot.NavigationManager.WhenNotNavigating;
        if (
            this.IsAlive()
            && ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.LegendaryLadderLadder
        )
            Screens.Leave();
    }

    private void Update()
    {
        var place = Math.Max(NumberOfBots - Ladder.GetGoalIndex() - 1, 0);
        BotIndexToScrollTo = place == _placeOfLevel ? null : place;
        _placeOfLevel = place;
        NotifyEverything();
    }

    /// <summary>What it is about, where it begins, and once there are powers, where they lie. It ends with the screen.</summary>
    private void GoOnWithTour()
    {
        if (!Ladder.IsChallengeActive || Seen.HasSeenGuidedFtue || !this.IsAlive())
            return;
        if (!Seen.CompletedSinglePanelFtueFlow)
        {
            Screens.ShowIntroduction("ladder", () =>
            {
                Screens.Remember(static seen => seen.CompletedSinglePanelFtueFlow = true);
                GoOnWithTour();
            });
            return;
        }
        if (!Seen.CompletedChooseAbilityFtueFlow)
        {
            GameEventBus.Instance.Dispatch(new LegendaryLadderToggleChooseAbilityFtueEvent(true));
            return;
        }
        if (Abilities.Count == 0)
            return;
        AbilityWalletFtueTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(AbilityWalletFtueTooltip));
    }

    private static void ShowBox(string? package)
    {
        LegendaryLadderTaxonomy.TrackPlayerClicksMysteryBoxPreview();
        ModelRoot.ShowContentsOfBox(package);
    }
}
