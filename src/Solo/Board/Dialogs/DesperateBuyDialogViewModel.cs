/*
 * Sells one more move to a player who has run out, for coins, by the season pass or by a watched
 * scene. InitializeInternal takes the game and the coordinator, settles the flavor once, reports
 * the view and starts the routines for the close delay and the free move countdown. The getters
 * then read prices, scores and pass state from the managers on demand, so the view learns of
 * changes through notifications. Coins, pass and scene all end in the coordinator's BuyMove, and
 * giving up ends in its RefuseMove.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Goals;

namespace Lexaloo.Solo;

/// <summary>Offers another move to whoever has none left and isn't ahead. Giving up takes a moment to show at first.</summary>
public sealed class DesperateBuyDialogViewModel
    : SoloGameDialogViewModel,
        IBackButtonHandler,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private const WatchToEarnSurfacingPoint Scene = WatchToEarnSurfacingPoint.SoloChallengeDesperateBuy;

    /// <summary>
    /// Filled by InitializeInternal. The score getters give 0 without it, but the press handlers
    /// dereference it, so they need a successful initialisation first.
    /// </summary>
    private SoloChallengeUIStatesCoordinator? _coordinator;

    /// <summary>
    /// Chosen once at the start, so the reason shown and the one tracked stay the same while the
    /// numbers behind them may move.
    /// </summary>
    public DesperateBuyDialogFlavor DialogFlavor { get; private set; }

    public int CoinCost => Game is null ? 0 : ModelRoot.SoloChallengeManager.GetDesperateBuyCost(Game.GameData);

    public int UserScore => _coordinator?.Simulation.LocalPlayerScore ?? 0;
    /// <summary>
    /// With 120 here against a UserScore of 100, PointsNeeded gives 21, since drawing level is not
    /// yet a win.
    /// </summary>
    public int OpponentScore => _coordinator?.Simulation.OpponentScore ?? 0;

    /// <summary>To win.</summary>
    public int PointsNeeded => OpponentScore - UserScore + 1;

    /// <summary>For the next prize.</summary>
    public int StarsNeeded => (Sequence?.CurrentIntervalReward?.StarGoal ?? 0) - (Sequence?.MasteryProgress ?? 0);

    public int CurrentStreak => SoloChallengeManager.GetCurrentStreakForSequence(Sequence);

    /// <summary>For better tiles.</summary>
    public int WinsNeeded => ModelRoot.SoloChallengeManager.GetWinsForStreak(Sequence) - CurrentStreak;

    /// <summary>
    /// Changes once the uses equal the manager's maximum: with a maximum of 2, the last title shows
    /// after two extra moves were used.
    /// </summary>
    public string TitleKey => IsLastChance ? "solo_offer_last_title" : "solo_offer_title";

    /// <summary>No other move can follow.</summary>
    private bool IsLastChance =>
        Game?.GameData.NumOfDesperateBuyUses == ModelRoot.SoloChallengeManager.MaxAdditionalDesperateBuys;

    public bool AllowDialogClose { get; private set; }

    public bool CanShowW2EDesperateBuy =>
        SoloChallengeManager.CanShowW2EDesperateBuy(Sequence, Goal) && ModelRoot.WatchToEarnUIManager.IsValid(Scene);

    public string SceneKey =>
        ModelRoot.WatchToEarnUIManager.IsOwed(Scene) ? "solo_offer_scene_seen" : "solo_offer_scene";

    /// <summary>
    /// The order matters: a hidden offer beats everything, a missing plus pass beats any count, and
    /// a free move in hand beats the clock. With no move and 30 seconds left it is Cooldown; with
    /// no move and no time left it falls to Disabled.
    /// </summary>
    public RewardsPassPlusDialogState RewardsPassPlusDialogState =>
        !Pass.ShouldShowFreeSoloChallengeDesperateBuy ? RewardsPassPlusDialogState.Disabled
        : !Pass.HasPlusForCurrentSeason ? RewardsPassPlusDialogState.Upsell
        : Pass.FreeSoloChallengeDesperateBuyCount > 0 ? RewardsPassPlusDialogState.Available
        : Pass.TimeRemainingForFreeSoloChallengeDesperateBuy > 0 ? RewardsPassPlusDialogState.Cooldown
        : RewardsPassPlusDialogState.Disabled;

    public string TimeToFreeMove =>
        LocTimeUtils.SecondsAsFormattedString(Pass.TimeRemainingForFreeSoloChallengeDesperateBuy, 2) ?? "";

    private static RewardsPassUIManager Pass => ModelRoot.RewardsPassUIManager;

    /// <summary>
    /// StreakNear splits by distance: if better tiles take 3 wins, a streak of 1 leaves 2 and reads
    /// as ahead, while a streak of 2 leaves 1 and reads as near. Fallback and ScoreDelta share the
    /// text about points.
    /// </summary>
    public string ReasonKey =>
        DialogFlavor switch
        {
            DesperateBuyDialogFlavor.Mastery => "solo_offer_stars",
            DesperateBuyDialogFlavor.StreakNear => WinsNeeded > 1
                ? "solo_offer_streak_ahead"
                : "solo_offer_streak_near",
            DesperateBuyDialogFlavor.StreakActive => "solo_offer_streak",
            _ => "solo_offer_points",
        };

    protected override string BotLineKey => "";

    public void OnAcceptPress() => Buy().DoNotAwait(Log<DesperateBuyDialogViewModel>.Instance);

    /// <summary>The season pass pays for the move.</summary>
    public void OnFreePress()
    {
        // Tracked before the move is requested, unlike in Buy, where the answer waits for the
        // payment check.
        TrackAnswer(isAccepted: true);
        TrackOffer("free", "free", cost: 0);
        UsePass().DoNotAwait(Log<DesperateBuyDialogViewModel>.Instance);
    }

    public void OnRewardsPassUpsellPressed() => Pass.ShowVIPUnlockDialog("solo_upsell");

    /// <summary>The pass may have been bought, or its next move has come.</summary>
    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    /// <summary>The scene pays for the move.</summary>
    public void OnWatchPress() => Watch().DoNotAwait(Log<DesperateBuyDialogViewModel>.Instance);

    public void OnDismissPress()
    {
        TrackAnswer(isAccepted: false);
        _coordinator!.RefuseMove().DoNotAwait(Log<DesperateBuyDialogViewModel>.Instance);
    }

    /// <summary>
    /// Going back counts as giving up, with the same tracking and refusal as the button.
    /// </summary>
    public bool OnBackButton()
    {
        OnDismissPress();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // On wrong arguments nothing below runs, so there is no game, no subscription and no
        // routine.
        if (!ValidateArguments<GameModel, SoloChallengeUIStatesCoordinator>(data, out var game, out _coordinator))
            return;
        // Must come before the flavor and the tracking, which read Game and Sequence.
        Take(game);
        base.InitializeInternal(parent, data);
        // Must precede TrackOffer, which sends the flavor along.
        DialogFlavor = ModelRoot.SoloChallengeManager.ChooseDesperateBuyDialogFlavor(_coordinator.Simulation, Sequence);
        SoloChallengeTaxonomy.TrackDesperateBuyView(game, CoinCost);
        TrackOffer("view", "view", CoinCost);
        if (CanShowW2EDesperateBuy)
            SoloChallengeTaxonomy.TrackW2EDesperateBuy("view", game, DialogFlavor);
        var delay = ModelRoot
            .SoloChallengeManager
            .DesperateBuyDialogExperimentModel
            ?.ExitDesperateBuyScreenDelaySeconds;
        // A missing, zero or negative delay allows closing at once, and so does an earlier extra
        // move in this game. Only a positive delay gets past this, which is why its value can be
        // read below.
        AllowDialogClose = game.GameData.UsedDesperateBuy || delay is not > 0;
        if (!AllowDialogClose)
            StartRoutine(AllowClose(delay!.Value));
        Events.Add<ChallengesUpdatedEvent>(this);
        // The countdown is needed only while the pass offer shows and no free move is in hand.
        if (Pass is { ShouldShowFreeSoloChallengeDesperateBuy: true, FreeSoloChallengeDesperateBuyCount: 0 })
            StartRoutine(AwaitFreeMove());
    }

    private async Task Buy()
    {
        // The payment check may take a while, so the dialog must still be alive afterwards. Only
        // then is the answer counted as accepted.
        if (!await ModelRoot.EconomyManager.CanPay(new Price(CoinCost, "desperate_buy")) || !this.IsAlive())
            return;
        TrackAnswer(isAccepted: true);
        TrackOffer("click", "spend", CoinCost);
        await _coordinator!.BuyMove(CoinCost);
    }

    private async Task UsePass()
    {
        // Only a move that was really taken counts as a use of the pass.
        if (await _coordinator!.BuyMove(cost: 0, DesperateBuyUseType.RewardsPassPlus) == Verdict.Taken)
            SoloChallengeTaxonomy.TrackPPRPClick(
                ModelRoot.Instance?.RewardsPassManager.CurrentRewardsPassDooberChallenge?.Id
            );
    }

    private async Task Watch()
    {
        SoloChallengeTaxonomy.TrackW2EDesperateBuy("click", Game!, DialogFlavor);
        var (scenes, dialogs) = (ModelRoot.WatchToEarnUIManager, ModelRoot.DialogManager);
        // A scene that did not succeed, or a dialog gone meanwhile, ends the attempt before any
        // move is requested.
        if (!await scenes.ShowWatchToEarn(Scene, shouldShowRewardDialog: false) || !this.IsAlive())
            return;
        // If this fails, no move is bought now. The button text is refreshed because it depends on
        // what is owed, and a dialog tells the player that the move waits.
        if (!await scenes.TellOfOwed(Scene).WrapWithLoadingPage(dialogs))
        {
            NotifyPropertyChanged(nameof(SceneKey));
            dialogs.SpawnStandardDialog("MoveForSceneWaitsDialog");
            return;
        }
        var verdict = await _coordinator!.BuyMove(cost: 0, DesperateBuyUseType.WatchToEarn);
        if (verdict == Verdict.Refused)
            return;
        // Marked only after BuyMove, so a refused move leaves the scene unmarked.
        scenes.MarkGiven(Scene);
        SoloChallengeTaxonomy.TrackW2EDesperateBuy("completed", Game!, DialogFlavor);
    }

    private IEnumerator<object?> AllowClose(int seconds)
    {
        yield return Wait.Seconds(seconds);
        AllowDialogClose = true;
        // The property raises no notification itself, so the view would otherwise keep the close
        // button as it was.
        NotifyPropertyChanged(nameof(AllowDialogClose));
    }

    private IEnumerator<object?> AwaitFreeMove()
    {
        // The time is checked first, then a second passes, then the text is refreshed. If no time
        // is left at the start, the loop is skipped and the refresh follows directly.
        for (; Pass.TimeRemainingForFreeSoloChallengeDesperateBuy > 0; NotifyPropertyChanged(nameof(TimeToFreeMove)))
            yield return Wait.Seconds(1);
        if (Pass.HasPlusForCurrentSeason)
            Pass.RefreshFreeSoloChallengeDesperateBuy().DoNotAwait(Log<DesperateBuyDialogViewModel>.Instance);
    }

    private void TrackAnswer(bool isAccepted)
    {
        // Sent with or without a sequence; the streak event below needs one.
        SoloChallengeTaxonomy.TrackDesperateBuyAnswer(isAccepted, Game!, CoinCost);
        if (Sequence is not null)
            SoloChallengeTaxonomy.TrackStreaksDesperateBuyAction(
                isAccepted ? "play" : "give_up",
                Sequence,
                ModelRoot.SoloChallengeManager.GetStreakStateForSequence(Sequence),
                Game!.Id,
                RewardsPassPlusDialogState switch
                {
                    RewardsPassPlusDialogState.Available => "available",
                    RewardsPassPlusDialogState.Cooldown => "charging",
                    RewardsPassPlusDialogState.Upsell => "not_available",
                    _ => "",
                }
            );
    }

    private void TrackOffer(string action, string revampAction, int cost)
    {
        // The two switches are independent, so one call may send both events, one or none. The
        // second carries a distance that fits the flavor: scores of 120 and 100 send 20 for
        // ScoreDelta, and flavors without a distance send null.
        var solo = ModelRoot.SoloChallengeManager;
        if (solo.IsAdditionalDesperateBuyEnabled)
            SoloChallengeTaxonomy.TrackDesperateBuyExtra(action, Game!, cost);
        if (solo.DesperateBuyDialogExperimentModel?.DialogsV2Enabled == true)
            SoloChallengeTaxonomy.TrackDesperateBuyDialogV2(
                revampAction,
                Game!,
                CoinCost,
                DialogFlavor,
                DialogFlavor switch
                {
                    DesperateBuyDialogFlavor.ScoreDelta => OpponentScore - UserScore,
                    DesperateBuyDialogFlavor.Mastery => StarsNeeded,
                    DesperateBuyDialogFlavor.StreakNear => WinsNeeded,
                    _ => null,
                }
            );
    }
}
