/*
 * Backs one cell of the games list, which stands either for a running game or for a sequence with
 * an opponent to challenge. InitializeInternal sorts the bound item into _game and looks up the
 * matching goal for _next; the properties are worked out from these two on each read, so
 * NotifyEverything must follow a change for views to see it. Sequence is reached through _next
 * even when the cell shows a game. A press runs Play, which enters the game or, without one,
 * creates a game against _next.
 */
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Solo;

/// <summary>In the games list: the next opponent of a sequence, or the game that the player has there.</summary>
public sealed class SoloChallengeGameListCellViewModel : HintedCellViewModel, IEventSubscriber<EnergyUpdatedEvent>
{
    /// <summary>
    /// Null when the cell was bound to a sequence; most properties choose their answer by this.
    /// </summary>
    private GameModel? _game;
    private int _index;
    /// <summary>
    /// With a game, the goal it is played for; without one, the goal to offer. It is null when the
    /// lookup finds none, and then Sequence is null and the texts fall back to empty ones.
    /// </summary>
    private SoloChallengeWithBotGoal? _next;

    public SoloChallengeSequence? Sequence => _next?.Challenge.ParentSequence;
    public string SequenceId => $"{Sequence?.Id}";
    public string ThemeKey => Sequence?.ThemeKey ?? "";
    public string EventName => SoloChallengeThemeHelper.GetEventNameKey();
    public string BotNameKey => SoloChallengeThemeHelper.GetBotNameKeyForGoal(_next?.Goal);
    public string BotPicKey => SoloChallengeThemeHelper.GetBotPicKeyForGoal(_next?.Goal);
    /// <summary>
    /// False without a game too, since a null count is never greater than 0. MovesLeft relies on
    /// this being tested first.
    /// </summary>
    public bool HasScores => _game?.Moves.Count > 0;

    /// <summary>To move, or to say whether another move shall follow the last.</summary>
    public bool IsPlayersTurn =>
        _game is null or { IsLocalPlayersTurn: true } or { IsWaitingForDesperateBuyDecision: true };

    public int LocalScore => _game?.LocalPlayerScore ?? 0;
    public int OpponentScore => _game?.OpponentScore ?? 0;

    /// <summary>In seconds, until the game goes with its event.</summary>
    public long TimeLeft => Sequence?.SequenceChallengeModel.TimeLeftSeconds ?? 0;

    /// <summary>It goes within a day.</summary>
    public bool IsLate => HasScores && MovesLeft > 0 && TimeLeft < TimeUtils.DayInSeconds;

    /// <summary>How far the player has climbed, or how the game stands.</summary>
    public string News =>
        IsLate ? LocMain.NamedText("game_news_late", new() { ["time"] = GameListUIUtils.WriteTimeLeft(TimeLeft) })
        : HasScores && MovesLeft > 0 ? LocMain.Text("k3_solo_series_moves_left", MovesLeft)
        : HasScores ? LocMain.Text("solo_moves_none")
        : _next is not { } next ? ""
        : next.Challenge.ParentSequence.ChallengeCompleted && Screens.MasterySurfacingAndUiUpdatesEnabled
            ? LocMain.Text(
                "solo_challenge_tier_progress_text_short_mastery_stars",
                Sequence!.MasteryProgress,
                Sequence.MasteryStarTotal
            )
        : LocMain.Text(
            "solo_challenge_tier_progress_text_short",
            Sequence!.LatestCompletedGoalIndex + 1,
            Sequence.NumberOfGoals
        );

    public int Cost => _next is { } next ? Solo.GetEnergyCostForGoal(next.Goal.Index, next.Challenge) : 0;
    /// <summary>
    /// A running game shows no cost, although Cost would still work one out from its goal.
    /// </summary>
    public bool HasCost => _game is null && Cost > 0;
    /// <summary>
    /// One move isn't enough for "continue": a game with 0 or 1 moves says "play", one with 2 says
    /// "continue". Without a game, a goal that was attempted before says "replay".
    /// </summary>
    public string ButtonKey =>
        _game is { Moves.Count: > 1 } ? "k3_solo_series_button_continue"
        : _game is null && _next?.Goal.GetChallengeGoalAttemptMetadata() is not null ? "k3_solo_series_button_replay"
        : "k3_solo_series_button_play";

    /// <summary>
    /// Read it only when there is a game, as it forces _game to be non-null; IsLate and News check
    /// HasScores before it.
    /// </summary>
    private int MovesLeft => SoloChallengeManager.GetLocalPlayerMovesLeft(_game!);

    private static SoloChallengeManager Solo => ModelRoot.SoloChallengeManager;
    private static SoloChallengeUIManager Screens => ModelRoot.SoloChallengeUIManager;

    /// <summary>While new players are shown the way to the ladder, all of it leads there.</summary>
    public void OnCellPress()
    {
        // A press that hides the hint doesn't also start play, and presses during a navigation are
        // dropped.
        if (IsHintShown)
            HideHint();
        else if (!ModelRoot.NavigationManager.IsNavigating.Value)
            Play().DoNotAwait(Log<SoloChallengeGameListCellViewModel>.Instance);
    }

    /// <summary>His face leads to the ladder.</summary>
    public void OnOpponentPress()
    {
        if (Sequence is { } sequence)
            Screens.NavigateToLadderScreen(sequence, autostart: false);
    }

    public void OnEvent(EnergyUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The item is taken as a plain object because it may be a game or a sequence. When the
        // arguments don't fit, the method leaves before the base call, so nothing is subscribed or
        // tracked.
        if (!ValidateArguments(data, out object item, out _index, out ISection _))
            return;
        _game = item as GameModel;
        _next = _game is null
            ? Screens.GetNextGoalWithChallengeToSurface(item as SoloChallengeSequence)
            : Solo.FindGoal(_game);
        base.InitializeInternal(parent, data);
        // Only a first initialisation subscribes and tracks the view, or a repeated one would do
        // both again. The fields are set above because TrackView reads them; notifying and looking
        // for a highlight happen each time.
        if (!IsInitialized)
        {
            Events.Add<EnergyUpdatedEvent>(this);
            Events.Add<CarouselHighlightEvent>(TakeHighlight);
            Events.Add<WillNavigateEvent>(HideHint);
            if (Sequence is { } sequence)
                TrackView(sequence);
        }
        NotifyEverything();
        TakeHighlight();
    }

    /// <summary>
    /// Runs at each binding and at each CarouselHighlightEvent, so it doesn't matter whether the
    /// cell or the highlight is there first.
    /// </summary>
    private void TakeHighlight()
    {
        // Comparing with false also rules out a missing sequence. The sequence is tested before
        // the carousel, so a flash cell never asks for the highlight.
        if (
            Sequence?.IsFlashSoloChallenge == false
            && ModelRoot
                .Find<IFeatureCarouselManager>()
                ?.TakeHighlight(GamesListSectionType.SoloChallengeCreateYourTurn)
                is { } highlight
        )
            ShowHint(highlight.TooltipDescriptionKey, highlight.OnShow, highlight.OnHide);
    }

    private async Task Play()
    {
        if (Sequence is { } played)
            ModelRoot.EventCarouselManager.MarkEventCardAsClicked(played.EventSection);
        if (_game is not null)
        {
            // Tracked before the await, so the click is reported even if entering the game fails.
            TrackGameClick(_game);
            await ModelRoot.GameUIManager.EnterGame(_game, "games_list", showChat: false);
            return;
        }
        if (_next is not { } next)
            return;
        // Cost is worked out anew on each read, so it is kept from before the await; read
        // afterwards, it would follow whatever the cell and the energy rules say by then.
        var (cost, sequence) = (Cost, next.Challenge.ParentSequence);
        SoloChallengeTaxonomy.TrackOffer("click", "gameslist_your_move", sequence);
        // Without a game in return, only the click on the offer has been tracked, not a creation.
        if (await Screens.CreateGameAfterEnergySpend(next.Goal.Index, "gameslist", next.Challenge) is not { } game)
            return;
        SoloChallengeTaxonomy.TrackGameListCellClicked(
            cost > 0 ? "game_create_tickets" : "game_create_no_tickets",
            sequence,
            game.Id,
            _index
        );
    }

    private void TrackView(SoloChallengeSequence sequence)
    {
        if (_game is null)
        {
            SoloChallengeTaxonomy.TrackOffer("view", "gameslist_your_move", sequence);
            return;
        }
        // Counts as Energy only when tickets are in use and at least one is left, otherwise as
        // Free. _next can't be null here, because the sequence passed in was reached through it.
        SoloChallengeTaxonomy.TrackGameListCreateCellViewed(
            Solo.IsSoloSeriesEnergyEnabled && ModelRoot.EnergyManager.HasEnoughEnergy(EnergyType.SoloSeriesEnergy, 1)
                ? SoloChallengeCtaStatus.Energy
                : SoloChallengeCtaStatus.Free,
            _next!.Goal
        );
        if (Solo.GetAutoStartedGameForChallengeSequence(sequence) == _game)
            SoloChallengeTaxonomy.TrackAutoCreateCellViewed(
                SoloChallengeManager.GetEventAndLevelString(sequence),
                _game.Id
            );
    }

    private void TrackGameClick(GameModel game)
    {
        if (Sequence is not { } sequence)
            return;
        // A game that began by itself sends two events, its own and the general one marked
        // "auto_start"; others send just the general one.
        var hasBegunByItself = Solo.GetAutoStartedGameForChallengeSequence(sequence) == game;
        if (hasBegunByItself)
            SoloChallengeTaxonomy.TrackAutoCreateCellClicked(
                SoloChallengeManager.GetEventAndLevelString(sequence),
                game.Id
            );
        SoloChallengeTaxonomy.TrackGameListCellClicked(
            hasBegunByItself ? "auto_start" : "your_move",
            sequence,
            game.Id,
            _index
        );
    }
}
