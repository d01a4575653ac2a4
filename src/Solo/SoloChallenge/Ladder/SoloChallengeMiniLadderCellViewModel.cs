/*
 * Drives one opponent's cell on a ladder: its look, button, result text and animations.
 * InitializeInternal stores the model and sets UiStatus through Become; most other properties are
 * computed on demand from UiStatus, the ladder and the managers, so a change shows only after a
 * notification. Ladder events later move the cell from an AboutTo status to its final one as part
 * of an animation. A click checks CtaStatus and hands the private Play to the screen, which pays
 * if needed and then starts or resumes the game.
 */
using Lexaloo.Clubs;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

/// <summary>An opponent on the ladder: who he is, how it went, and what a game with him costs.</summary>
public sealed class SoloChallengeMiniLadderCellViewModel
    : ViewModelBase,
        IDataStateProvider,
        IEventSubscriber<SoloChallengeMiniLadderIntroAnimationEvent>,
        IEventSubscriber<SoloChallengeMiniLadderAnimateProgressionEvent>,
        IEventSubscriber<SoloChallengeMiniLadderAnimateUnlockEvent>
{
    private const string GreyMaterial = "grey";

    private static readonly TimeSpan IntroLadderAnimationDelay = TimeSpan.FromMilliseconds(400);
    private static readonly TimeSpan StripeTime = TimeSpan.FromSeconds(0.3);
    private static readonly TimeSpan WakingTime = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Null until InitializeInternal has accepted its arguments; goal, ladder and sequence are all
    /// reached through it.
    /// </summary>
    private SoloChallengeMiniLadderSectionCellModel _data = null!;

    /// <summary>Tickets fly there.</summary>
    [Set]
    public Placement? PlayButton { get; set; }

    /// <summary>Stars fly from there.</summary>
    [Set]
    public Placement? Stars { get; set; }

    /// <summary>The way to the next opponent.</summary>
    [Set]
    public Box? StripeTransform { get; set; }

    /// <summary>Shows while he wakes.</summary>
    [Set]
    public SceneObject? UnlockAnimation { get; set; }

    /// <summary>
    /// Looked up by index on each read, so a goal that was replaced in the ladder's list is picked
    /// up.
    /// </summary>
    public SoloChallengeGoalModel GoalModel => SoloChallenge.Goals[_data.Goal];
    public SoloChallenge SoloChallenge => _data.SoloChallenge;
    public SoloChallengeSequence SoloChallengeSequence => SoloChallenge.ParentSequence;
    public string SequenceId => SoloChallengeSequence.Id.ToString(CultureInfo.InvariantCulture);
    public string ThemeKey => SoloChallengeSequence.ThemeKey ?? "";
    public int AbsoluteIndexOfGoal => SoloChallengeSequence.GetAbsoluteGoalIndexInSequenceWithGoal(GoalModel);

    public SoloLadderCellStatus UiStatus { get; private set; }
    public SoloChallengeCtaStatus CtaStatus => GetCtaStatus();
    /// <summary>
    /// AboutToUnlock counts as locked, so the cell keeps its locked look until the unlock event
    /// arrives. AboutToLock does not, so the face stays in colour until the intro reaches it.
    /// </summary>
    public bool IsLocked => UiStatus is SoloLadderCellStatus.Locked or SoloLadderCellStatus.AboutToUnlock;

    /// <summary>He is the one to play now.</summary>
    public bool IsTheRelevantGoal =>
        !SoloChallengeUIManager.GetIsChallengeLocked(SoloChallenge)
        && GoalModel.Index == Screens.GetRelevantGoalIndex(SoloChallenge);
    /// <summary>
    /// The goal is already completed while the cell is AboutToComplete; holding this back lets the
    /// stripe appear after the stars have flown.
    /// </summary>
    public bool IsBeaten => GoalModel.Completed && UiStatus != SoloLadderCellStatus.AboutToComplete;

    /// <summary>The way up from here is walked.</summary>
    public bool ShouldShowStripe => IsBeaten;
    public bool HasWayDown => GoalModel.Index > 0;
    /// <summary>
    /// The lowest opponent has no way down, so index 0 is never reached in this sense.
    /// </summary>
    public bool IsReached => HasWayDown && !IsLocked && UiStatus != SoloLadderCellStatus.AboutToLock;
    /// <summary>
    /// GetCtaStatus gives MasteryCompleted only while the sequence still lacks stars, which hides
    /// the button of a goal that has all of its own. Once the whole sequence is mastered, such
    /// goals get a playing status again and the button returns.
    /// </summary>
    public bool CanDisplayButton =>
        CtaStatus is not SoloChallengeCtaStatus.Locked
        && (CtaStatus is not SoloChallengeCtaStatus.MasteryCompleted || SoloChallengeSequence.IsMasteryCompleted);
    /// <summary>
    /// Dims the button when the sequence has an active game that this cell cannot continue. A click
    /// on it still goes on to Play.
    /// </summary>
    public float ButtonAlpha =>
        CtaStatus is SoloChallengeCtaStatus.FreeOccupied or SoloChallengeCtaStatus.EnergyOccupied ? 0.6f : 1;
    /// <summary>
    /// A game that the player has not yet moved in is not offered as "continue", although its
    /// status is Continue; it falls through to the replay or play text.
    /// </summary>
    public string ButtonKey =>
        CtaStatus == SoloChallengeCtaStatus.Continue && HasMoved ? "k3_solo_series_button_continue"
        : HasTheCellBeenAttempted ? "k3_solo_series_button_replay"
        : "k3_solo_series_button_play";
    /// <summary>
    /// A game to be continued shows no price, even where Cost is above 0.
    /// </summary>
    public bool HasCost =>
        Cost > 0 && CtaStatus is SoloChallengeCtaStatus.Energy or SoloChallengeCtaStatus.EnergyOccupied;
    public int Cost => ModelRoot.SoloChallengeManager.GetEnergyCostForGoal(GoalModel.Index, SoloChallenge);

    public string BotNameKey => SoloChallengeThemeHelper.GetBotNameKeyForGoal(GoalModel);
    public string BotPicKey => SoloChallengeThemeHelper.GetBotPicKeyForGoal(GoalModel);
    public AssetRef<object>? BotProfileFrame =>
        SoloChallengeUIUtils.GetBotProfileFrameAssetId(ModelRoot, SoloChallenge.LadderIndex, SoloChallenge);
    public bool HasBotProfileFrame => BotProfileFrame is not null;
    public string FaceMaterial => IsLocked ? GreyMaterial : "";

    /// <summary>White for whom the player knows.</summary>
    public string CellBackgroundColor =>
        IsTheRelevantGoal || HasTheCellBeenAttempted
            ? ""
            : SoloChallengeThemeHelper.GetCellBackgroundColorKey(SoloChallenge.LadderIndex);
    /// <summary>
    /// Difficulty is measured against the number of opponents: 3 on a ladder of 12 gives 0.25.
    /// Without config data the difficulty is 0, and so is this.
    /// </summary>
    public float Strength => BotDifficulty / (float)SoloChallenge.Goals.Count;
    public int BotDifficulty => GoalModel.GetChallengeGoalConfigData()?.DisplayedDifficulty ?? 0;

    /// <summary>He plays on a board of his own.</summary>
    public bool ShouldShowCustomGameboardIcon =>
        GoalModel.GetChallengeGoalConfigData()?.Config?.CustomGameboardName is { } board
        && SoloChallengeSequence
            .SequenceChallengeModel.GetChallengeConfigData()
            ?.Config?.CustomGameboardData?.ContainsKey(board) == true;

    /// <summary>Where nothing else is to be said.</summary>
    public bool TellsOfOwnBoard => ShouldShowCustomGameboardIcon && !HasNews && !ShouldShowTrophyRewardCapsule;
    public bool HasTheCellBeenAttempted => GoalModel.GetChallengeGoalAttemptMetadata() is not null;
    public int MasteryStarsEarned => SoloChallenge.StarsOf(GoalModel);
    public float StarShare => MasteryStarsEarned / (float)SoloChallenge.StarsPerGoal;
    /// <summary>
    /// Shown when there is no button. HasSmallStars covers the opposite case, so the two are never
    /// true together.
    /// </summary>
    public bool HasStars => MasteryStarsEarned > 0 && !CanDisplayButton;

    /// <summary>The button takes their place.</summary>
    public bool HasSmallStars => MasteryStarsEarned > 0 && CanDisplayButton;

    /// <summary>That the player's club gets for each game he wins. Nobody hears of clubs before he can join one.</summary>
    public int TrophyRewardCount =>
        ModelRoot.Find<GuildsManager>()?.IsFeatureUnlocked() == true
        && ModelRoot.Find<GuildsLeaderboardManager>() is { IsEnabled.Value: true } boards
            ? boards
                .TrophySources.SoloChallengeGameDefeatBot?.BotIndex?.Find(bot => bot.Index == AbsoluteIndexOfGoal)
                ?.Trophies
                ?? 0
            : 0;
    public bool ShouldShowTrophyRewardCapsule =>
        TrophyRewardCount > 0 && CtaStatus != SoloChallengeCtaStatus.MasteryCompleted;
    /// <summary>
    /// With a result text in the cell only the number is given; otherwise a whole phrase.
    /// </summary>
    public string TrophyText =>
        HasNews ? $"{TrophyRewardCount}" : LocMain.Text("k3_solo_series_club_trophies", TrophyRewardCount);

    /// <summary>Says for whom the trophies are.</summary>
    public TooltipData ClubTooltip { get; private set; } = TooltipData.Hide;
    public string ClubTooltipKey => IsInGuild ? "k3_solo_series_club_hint" : "k3_solo_series_no_club_hint";
    public bool CanFindClub => !IsInGuild;
    public string AttemptResultText => GetAttemptResultText();
    public bool HasNews => AttemptResultText.Length > 0;

    /// <summary>
    /// The cell has to be created under the ladder screen; with another parent the cast throws.
    /// </summary>
    private SoloChallengeLadderScreenViewModel Screen => (SoloChallengeLadderScreenViewModel)ParentViewModel!;

    private static SoloChallengeUIManager Screens => ModelRoot.SoloChallengeUIManager;

    private static bool IsInGuild => ModelRoot.Find<GuildsManager>() is { IsInGuild: true };

    private string EventAndLevel =>
        SoloChallengeManager.GetEventAndLevelString(SoloChallengeSequence, AbsoluteIndexOfGoal);

    /// <summary>The opponent begins.</summary>
    private bool HasMoved => AssociatedGame is { Moves.Count: > 1 };

    /// <summary>
    /// Asked of the manager on each read. The game may be finished, so those who use it check for
    /// its end themselves.
    /// </summary>
    private GameModel? AssociatedGame => ModelRoot.SoloChallengeManager.GetGameForGoal(GoalModel, SoloChallenge);

    /// <summary>Who locks or wakes before the player's eyes is as high before as after.</summary>
    public string GetInitialState(object? data) =>
        data is SoloChallengeMiniLadderSectionCellModel { SoloChallenge: var ladder, Goal: var goal }
        && (SoloChallengeUIManager.GetIsChallengeLocked(ladder) || goal > ladder.LatestCompletedGoalIndex + 1)
            ? nameof(SoloLadderCellStatus.Locked)
            : "";

    /// <summary>
    /// A locked cell starts nothing. If its whole ladder is locked, an event names the latest
    /// unlocked ladder, whose tab then shows a hint; in an open ladder the click is ignored.
    /// </summary>
    public void OnCellClicked()
    {
        if (CtaStatus == SoloChallengeCtaStatus.Locked)
        {
            if (SoloChallengeUIManager.GetIsChallengeLocked(SoloChallenge))
                GameEventBus.Instance.Dispatch(
                    new SoloChallengeMiniLadderLockedCellPressedEvent(SoloChallengeSequence.LatestUnlockedLadderIndex)
                );
            return;
        }
        // The flag is cleared on the first click that gets here, so that later clicks are not
        // tracked as part of the introduction.
        if (Screens.FromGLFtue)
        {
            Screens.FromGLFtue = false;
            SoloChallengeTaxonomy.TrackFTUELadderClicked();
        }
        Screen.Play(Play);
    }

    public void OnGuildsTrophyClicked()
    {
        GuildsLeaderboardTaxonomy.TrackSoloChallengeGuildTooltipShown(SoloChallengeSequence.SequenceType);
        // The player may have joined or left a club since the last notification, so this is
        // refreshed before the tooltip opens.
        NotifyPropertyChanged(nameof(CanFindClub));
        ClubTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(ClubTooltip));
    }

    public void OnGuildsTooltipCTAPressed() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Clubs);

    /// <summary>
    /// The wait shrinks as the index grows: on a ladder of 5, index 4 waits 1 × 400 ms and index 1
    /// waits 4 × 400 = 1600 ms.
    /// </summary>
    public void OnEvent(SoloChallengeMiniLadderIntroAnimationEvent eventData) =>
        Animate(async () =>
        {
            // The highest locks first.
            await TaskUtil.Delay((SoloChallenge.Goals.Count - GoalModel.Index) * IntroLadderAnimationDelay);
            // The first opponent was already given Unlocked by GetMiniLadderCellStatus and has to
            // stay playable.
            if (GoalModel.Index > 0)
                Become(SoloLadderCellStatus.Locked);
        });

    public void OnEvent(SoloChallengeMiniLadderAnimateProgressionEvent eventData)
    {
        // The event reaches all subscribed cells, so the others drop out here. Goals are compared
        // by index alone.
        if (eventData.Goal != _data.Goal)
            return;
        Animate(async () =>
        {
            if (Stars.OrNull() is { } stars)
                await Screen.FlyStars(stars);
            // Has to be read before Become overwrites the status. After a replay for more stars
            // the status is AboutToCompleteMastery, and the stripe, which is there already, must
            // not grow again.
            var isFirstTime = UiStatus == SoloLadderCellStatus.AboutToComplete;
            Become(SoloLadderCellStatus.Completed);
            if (isFirstTime && ShouldShowStripe)
                await GrowStripe();
        });
    }

    public void OnEvent(SoloChallengeMiniLadderAnimateUnlockEvent eventData)
    {
        // Only the cell of the sequence's latest playable goal wakes.
        if (GoalModel != SoloChallengeSequence.LatestPlayableGoal)
            return;
        Animate(async () =>
        {
            UnlockAnimation.OrNull()?.Active = true;
            // The status changes while the animation is showing, so the cell is already playable
            // during the second that follows.
            Become(SoloLadderCellStatus.Unlocked);
            await TaskUtil.Delay(WakingTime);
            UnlockAnimation.OrNull()?.Active = false;
        });
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Expects the cell model followed by an integer. With other arguments the cell keeps what
        // it had.
        if (!ValidateArguments(data, out SoloChallengeMiniLadderSectionCellModel cell, out int _))
            return;
        _data = cell;
        base.InitializeInternal(parent, data);
        // A cell can be filled again with another opponent. Subscribing again then would risk
        // handling an event twice.
        if (!IsInitialized)
        {
            Events.Add<SoloChallengeMiniLadderIntroAnimationEvent>(this);
            Events.Add<SoloChallengeMiniLadderAnimateProgressionEvent>(this);
            Events.Add<SoloChallengeMiniLadderAnimateUnlockEvent>(this);
        }
        // An earlier filling may have left the animation on, as it is switched off only after a
        // delay.
        UnlockAnimation.OrNull()?.Active = false;
        Become(GetMiniLadderCellStatus());
        // Has to follow Become, because the tracked label reads CtaStatus, which depends on
        // UiStatus.
        TrackCellView();
    }

    /// <summary>
    /// The one place where UiStatus changes. It notifies everything, since most properties derive
    /// from the status. Animations call it after a wait, when the cell may be gone; then it does
    /// nothing.
    /// </summary>
    private void Become(SoloLadderCellStatus status)
    {
        if (!this.IsAlive())
            return;
        UiStatus = status;
        NotifyEverything();
    }

    /// <summary>
    /// The order of the checks decides. If index 2 was just completed and the player has not seen
    /// it, goal 2 is AboutToComplete, goal 3 AboutToUnlock, goal 1 Completed and goal 4 Locked.
    /// Once it has been seen, goal 3 is Unlocked and goal 2 Completed. A locked ladder and the
    /// intro come first, because they override any progress.
    /// </summary>
    private SoloLadderCellStatus GetMiniLadderCellStatus()
    {
        var (goal, completed) = (GoalModel.Index, SoloChallenge.LatestCompletedGoalIndex);
        if (SoloChallengeUIManager.GetIsChallengeLocked(SoloChallenge))
            return SoloLadderCellStatus.Locked;
        // During the intro the cells above the first start in their open look, so that the player
        // can watch them lock one by one.
        if (SoloChallengeUIManager.ShouldPlayLadderIntroForSequence(SoloChallengeSequence))
            return goal == 0 ? SoloLadderCellStatus.Unlocked : SoloLadderCellStatus.AboutToLock;
        if (SoloChallengeUIManager.HasUnseenProgressCompletion(SoloChallenge))
        {
            if (goal == completed + 1)
                return SoloLadderCellStatus.AboutToUnlock;
            if (goal == completed)
                return SoloLadderCellStatus.AboutToComplete;
        }
        // Here the ladder has not moved on: a goal was replayed, and only the relevant one has
        // stars to show.
        if (Screens.HasUnseenMasteryCompletion(SoloChallenge) && goal == Screens.GetRelevantGoalIndex(SoloChallenge))
            return SoloLadderCellStatus.AboutToCompleteMastery;
        return goal == completed + 1 ? SoloLadderCellStatus.Unlocked
            : GoalModel.Completed ? SoloLadderCellStatus.Completed
            : SoloLadderCellStatus.Locked;
    }

    /// <summary>
    /// Decides what the button offers. It starts from UiStatus, so a cell waiting for its unlock
    /// animation stays locked even if its goal could be played.
    /// </summary>
    private SoloChallengeCtaStatus GetCtaStatus()
    {
        if (IsLocked || UiStatus == SoloLadderCellStatus.AboutToLock)
            return SoloChallengeCtaStatus.Locked;
        var solo = ModelRoot.SoloChallengeManager;
        var isBusy = solo.HasActiveGameForSequence(SoloChallengeSequence);
        // The active game may belong to another goal of the sequence. Only an unfinished game of
        // this goal gives Continue, and this is checked before the price, so going on with it
        // costs nothing.
        if (isBusy && AssociatedGame is { } game && !solo.IsGameOverOnHqx(game))
            return SoloChallengeCtaStatus.Continue;
        // Nothing is left to earn here while other goals still lack stars, so those are left to be
        // played instead.
        if (!SoloChallengeSequence.IsMasteryCompleted && MasteryStarsEarned == SoloChallenge.StarsPerGoal)
            return SoloChallengeCtaStatus.MasteryCompleted;
        // A cost of 2 with an active game in the sequence gives EnergyOccupied; a cost of 0
        // without one gives Free.
        return (Cost > 0, isBusy) switch
        {
            (true, true) => SoloChallengeCtaStatus.EnergyOccupied,
            (true, false) => SoloChallengeCtaStatus.Energy,
            (false, true) => SoloChallengeCtaStatus.FreeOccupied,
            _ => SoloChallengeCtaStatus.Free,
        };
    }

    /// <summary>
    /// Prefers the game itself and falls back on the stored attempt when there is no game. An empty
    /// text means there is no news, which HasNews and the layout rely on.
    /// </summary>
    private string GetAttemptResultText()
    {
        var attempt = GoalModel.GetChallengeGoalAttemptMetadata();
        if (AssociatedGame is { } game)
        {
            // The opponent's opening move alone is no score worth showing, so the text waits for a
            // second move.
            if (!game.IsGameOver)
                return HasMoved ? LocMain.Text("k3_solo_series_vs", game.LocalPlayerScore, game.OpponentScore) : "";
            // The stored attempt still belongs to another game, so the result of this one has not
            // been recorded yet.
            if (attempt is not null && attempt.GameId != game.Id)
                return LocMain.Text("k3_solo_series_processing");
            // Resigning is reported as such whatever the score, since a player may resign while in
            // the lead.
            return game.LastMoveType == MoveType.Resign
                ? LocMain.Text("k3_solo_series_you_resigned")
                : GetGameStatus(game.LocalPlayerScore, game.OpponentScore);
        }
        // Scores are looked up by player id as text, and a missing entry counts as 0.
        if (attempt?.Scores is not { } scores || ModelRoot.UserManager.CurrentUser is not { } user)
            return "";
        var bot = SoloChallengeSequence.SequenceChallengeModel.GetChallengeConfigData()?.Config?.BotId;
        return GetGameStatus(scores.GetValueOrDefault($"{user.HqxId}"), scores.GetValueOrDefault($"{bot}"));
    }

    private static string GetGameStatus(int myScore, int botScore) =>
        LocMain.Text(
            myScore == botScore ? "k3_solo_series_you_tied"
                : myScore > botScore ? "k3_solo_series_you_won_score"
                : "k3_solo_series_you_lost_score",
            myScore,
            botScore
        );

    /// <summary>
    /// Takes payment where needed, then asks for the game. Being turned down at the tickets or
    /// during their flight ends it before any game is requested.
    /// </summary>
    private async Task Play()
    {
        // Whoever looks at another ladder meanwhile has the cell show somebody else.
        var (goal, ladder) = (GoalModel, SoloChallenge);
        // Also read before the first wait: once the game exists, CtaStatus could turn to Continue,
        // and the creation below would go untracked.
        var (status, cost, from) = (CtaStatus, Cost, "solo_ladder_tickets");
        if (status == SoloChallengeCtaStatus.Continue)
            SoloChallengeTaxonomy.TrackCellClicked(EventAndLevel);
        if (status == SoloChallengeCtaStatus.Energy)
        {
            // Has to be checked before EnsureEnergy, for after it succeeds the shortage may be
            // gone and the source would be tracked wrongly.
            if (!ModelRoot.EnergyManager.HasEnoughEnergy(EnergyType.SoloSeriesEnergy, cost))
                from = "solo_ladder_no_tickets";
            if (!await Screens.EnsureEnergy(ladder, "play_button", cost))
                return;
            if (!await Screen.FlyTickets(PlayButton, cost))
                return;
        }
        // The game is requested for Continue too; the status only keeps a resumed game from being
        // tracked as a new one.
        if (
            await Screens.GameCreateCtaPressed(status, goal, ladder) is { } game
            && status != SoloChallengeCtaStatus.Continue
        )
            SoloChallengeTaxonomy.TrackCreateMiniLaddersSoloGame(from, cost, ladder.ParentSequence, game);
    }

    private async Task GrowStripe()
    {
        if (StripeTransform.OrNull() is not { } stripe)
            return;
        // Starts flat and grows to full height. The wait lasts as long as the scaling, so the
        // caller's animation does not end before the stripe is drawn.
        stripe.LocalScale = stripe.LocalScale with { Y = 0 };
        stripe.ScaleTo(1, (float)StripeTime.TotalSeconds);
        await TaskUtil.Delay(StripeTime);
    }

    /// <summary>
    /// Hands the animation to the shared UI manager without awaiting it, so the event handlers
    /// return before it has ended.
    /// </summary>
    private static void Animate(Func<Task> animation) =>
        Screens.AnimateLadder(animation).DoNotAwait(Log<SoloChallengeMiniLadderCellViewModel>.Instance);

    private void TrackCellView()
    {
        // Only the sequence's next opponent gets a label; the others are tracked with an empty
        // one.
        var isNext = GoalModel == SoloChallengeSequence.LatestPlayableGoal;
        SoloChallengeTaxonomy.TrackCellViewed(
            !isNext ? ""
                : CtaStatus == SoloChallengeCtaStatus.Continue ? "continue"
                : HasTheCellBeenAttempted ? "rematch"
                : "first_match",
            EventAndLevel
        );
    }
}
