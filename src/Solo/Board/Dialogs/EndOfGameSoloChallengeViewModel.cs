/*
 * Presents the result of a finished solo game and leads on to the next one, to a rematch or to the
 * ladder. InitializeInternal takes the simulation, works out the next goal and sets the streak
 * display to its state before the game. TweenInComplete then plays the stars, counts the streak up
 * or down to its present value and shows the hints. A footer press either returns to the ladder or
 * runs PlayNext, which checks the tickets, lets them fly and creates the game.
 */
using System.Numerics;
using Brisko.Content.QLocalization;
using Lexaloo.Clubs;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>
/// How the game ended: the stars that it brought, the wins in a row, and whom the player meets next. Whoever lost may try
/// the same one again.
/// </summary>
public sealed partial class EndOfGameSoloChallengeViewModel : SoloGameDialogViewModel, IBackButtonHandler
{
    /// <summary>
    /// Null until InitializeInternal has run; the getters then fall back to a loss with scores of
    /// 0.
    /// </summary>
    private GameSimulation? _simulation;
    private HighestScoringWordInfo _best;
    /// <summary>
    /// Null when there is nothing to play next, which sends the footer button to the ladder.
    /// </summary>
    private SoloChallengeWithBotGoal? _next;
    /// <summary>
    /// The running start of the next game. It begins as completed so that the first press gets
    /// through, and further presses are ignored until it ends, even if it ends in failure.
    /// </summary>
    private Task _playing = Task.CompletedTask;

    /// <summary>
    /// The opponent's resignation or timeout counts as a win too.
    /// </summary>
    public bool IsWon =>
        _simulation?.GameOverReason is GameOverReason.Win or GameOverReason.TheyResigned or GameOverReason.TheyTimedOut;

    /// <summary>In the package of the board.</summary>
    public string TitleKey =>
        IsWon ? "gb_you_won"
        : _simulation?.GameOverReason == GameOverReason.Tie ? "gb_tie"
        : "gb_you_lost";

    public int LocalPlayerScore => _simulation?.LocalPlayerScore ?? 0;
    public int OpponentScore => _simulation?.OpponentScore ?? 0;

    /// <summary>Says whose it is, in the package of the board.</summary>
    public string BestWordTitleKey => _best.IsLocalPlayersWord ? "gb_best_word_own" : "gb_best_word_other";

    public string BestWord => _best.Word;
    public int BestWordScore => _best.Score;
    public bool HasHighestScoringWord => _best.Word is { Length: > 0 };

    /// <summary>
    /// With thresholds of 100, 200 and 300, a score of 250 gives 2 stars after a win and 0 after a
    /// loss.
    /// </summary>
    public int CurrentStars => IsWon ? StarThresholds.Count(threshold => LocalPlayerScore >= threshold) : 0;

    /// <summary>Who has won may do better next time.</summary>
    public bool HasStarsLeft => IsWon && CurrentStars < SoloChallenge.StarsPerGoal;

    /// <summary>When the game began.</summary>
    public int PreviousStreak => Game?.GameData.SoloChallengeExtraData?.SoloCurrentWinStreak ?? 0;
    public int CurrentStreak => SoloChallengeManager.GetCurrentStreakForSequence(Sequence);
    public int MaxStreak => ModelRoot.SoloChallengeManager.GetWinsForStreak(Sequence);
    /// <summary>
    /// Either side is enough: a streak that fell from 3 to 0 is still shown, so that its loss can
    /// be seen, while 0 to 0 is hidden.
    /// </summary>
    public bool HasStreak => MaxStreak > 0 && PreviousStreak + CurrentStreak > 0;

    /// <summary>As it shows: it counts from one to the other.</summary>
    public int ShownStreak { get; private set; }
    /// <summary>
    /// Capped at a full bar: 4 wins of 3 fill it to 1, and StreakCopy then shows just "4" instead
    /// of "4 / 3".
    /// </summary>
    public float StreakFillAmount => MaxStreak > 0 ? Math.Min((float)ShownStreak / MaxStreak, 1) : 0;
    public string StreakCopy => ShownStreak > MaxStreak ? $"{ShownStreak}" : $"{ShownStreak} / {MaxStreak}";

    public AssetRef<object>? Flame => SoloChallengeUIUtils.GetFlame(ModelRoot, Sequence);

    /// <summary>
    /// Waiting boxes come first, so a prize is collected before any ticket cost is considered.
    /// </summary>
    public FooterButtonState FooterButtonState =>
        ModelRoot.SoloChallengeUIManager.HasWaitingBoxes ? FooterButtonState.CollectReward
        : NextGoalEnergyCost > 0 ? FooterButtonState.PlayNowCost
        : FooterButtonState.PlayNowFree;

    /// <summary>In tickets.</summary>
    public int NextGoalEnergyCost =>
        _next is var (ladder, goal) ? ModelRoot.SoloChallengeManager.GetEnergyCostForGoal(goal.Index, ladder) : 0;

    public bool HasCost => FooterButtonState == FooterButtonState.PlayNowCost;

    public string ButtonKey =>
        FooterButtonState == FooterButtonState.CollectReward ? "solo_result_prize"
        : _next is null ? "solo_result_ladder"
        : IsWon ? "solo_result_next"
        : "solo_result_again";

    public string NextBotName =>
        SoloChallengeTexts.Find(
            ModelRoot.Plenk.Get<TranslatorBase>(),
            Sequence,
            SoloChallengeThemeHelper.GetBotNameKeyForGoal(_next?.Goal)
        );

    public SoloChallengeSequence? SoloChallengeSequence => Sequence;

    /// <summary>For the player's club.</summary>
    public IReadOnlyList<GuildsTrophySource.Row> Trophies { get; private set; } = [];

    public bool HasTrophies => Trophies.Count > 0;

    protected override string BotLineKey =>
        IsWon
            ? SoloChallengeThemeHelper.GetBotEogWinMessageKeyForGoalIndex(AbsoluteGoalIndex)
            : SoloChallengeThemeHelper.GetBotEogLoseMessageKeyForGoalIndex(AbsoluteGoalIndex);

    public void OnFooterPress()
    {
        // Only reported; the press goes on all the same.
        if (!ModelRoot.IsOnline.Value)
            SoloChallengeTaxonomy.TrackConnectivityOfflineEOG(Game!);
        Track("clicked");
        // An ended or missing sequence leads to the ladder path as well, even if a next goal was
        // found.
        if (
            FooterButtonState == FooterButtonState.CollectReward
            || _next is null
            || Sequence is not { SequenceChallengeModel.IsExpired: false }
        )
            GoToLadder();
        else if (_playing.IsCompleted)
            (_playing = PlayNext(_next)).DoNotAwait(Log<EndOfGameSoloChallengeViewModel>.Instance);
    }

    public void OnCloseButtonClicked()
    {
        Track("dismissed");
        GoToLadder();
    }

    public bool OnBackButton()
    {
        OnCloseButtonClicked();
        return true;
    }

    public void OnStreaksButtonClicked()
    {
        if (Sequence is not null)
            ModelRoot.SoloChallengeUIManager.ShowStreaksInfoDialog(Sequence);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameSimulation>(data, out _simulation!) || _simulation.Game is not GameModel game)
            return;
        Take(game);
        _best = HighestScoringWordInfo.Of(_simulation);
        // Starts from the old streak, ring and flame, because TweenInComplete animates from there
        // to the present state.
        ShownStreak = PreviousStreak;
        StreakRing.LocalScale = LitFlame.LocalScale = HadFullStreak ? Vector3.One : Vector3.Zero;
        // A win asks the manager for the next goal. Otherwise the same goal is offered again,
        // provided that its ladder is still found in the sequence.
        _next =
            IsWon ? ModelRoot.SoloChallengeUIManager.GetNextGoalWithChallengeToSurface(Sequence)
            : Sequence?.FindSoloChallengeById(game.GameData.ChallengeId) is { } ladder && Goal is { } goal
                ? new(ladder, goal)
            : null;
        Trophies = ModelRoot.Find<GuildsTrophyMomentUIManager>()?.DescribeTrophiesAtEnd(_simulation) ?? [];
        base.InitializeInternal(parent, data);
        ModelRoot.Find<ISoundSystem>()?.OnAudioEvent(IsWon ? "gameWon" : "gameLost");
        if (IsWon)
            SoloChallengeTaxonomy.TrackEOGMasteryStarsWon(game, CurrentStars);
        else
            SoloChallengeTaxonomy.TrackCurrencyEOGClick(game, NextGoalEnergyCost);
        if (Sequence is { IsFlashSoloChallenge: true })
            SoloChallengeTaxonomy.TrackFlashSoloChallengeScore(_simulation, game, Sequence.Id);
        Track("viewed");
        // A loss is reported only if it broke a streak of at least 1; a loss from 0 changes
        // nothing.
        if (IsWon || Sequence?.SequenceChallengeModel.StreakBeforeCurrentGame >= 1)
            SoloChallengeTaxonomy.TrackStreakChange(Sequence, _simulation, IsWon);
    }

    private async Task PlayNext(SoloChallengeWithBotGoal next)
    {
        var solo = ModelRoot.SoloChallengeUIManager;
        // Read once before the waits, so that the check, the flying tickets and the tracking agree
        // on one number.
        var cost = NextGoalEnergyCost;
        var sequence = next.Challenge.ParentSequence;
        // It was asked for before, and has come late.
        if (ModelRoot.SoloChallengeManager.HasActiveGameForSequence(sequence))
        {
            await solo.PlayNext(sequence, "play_button");
            return;
        }
        // Without enough tickets nothing flies and no game is created.
        if (!await solo.EnsureEnergy(next.Challenge, "play_button", cost))
            return;
        await Flights.Fly(FlyingTickets, TicketWallet, PlayButton, cost);
        // The dialog may have been closed during the flight, and then no game should start.
        if (!IsOpen)
            return;
        // Tracked only if a game really came back.
        if (await solo.CreateGame(next.Goal.Index, next.Challenge, showGameboard: true) is { } game)
            SoloChallengeTaxonomy.TrackCreateMiniLaddersSoloGame("end_of_game_screen", cost, sequence, game);
    }

    private void GoToLadder()
    {
        Close();
        // Without a sequence there is no ladder to show, so the list of games opens instead.
        if (Sequence is { } sequence)
            ModelRoot.SoloChallengeUIManager.NavigateToLadderScreen(sequence, autostart: false);
        else
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
    }

    private void Track(string action)
    {
        var choice =
            !IsWon ? "rematch_button"
            : FooterButtonState == FooterButtonState.CollectReward ? "collect_reward"
            : "okay";
        // The cost is sent only when the game was not won; a win sends null.
        SoloChallengeTaxonomy.TrackEog(action, choice, Game!, IsWon ? null : NextGoalEnergyCost);
    }
}
