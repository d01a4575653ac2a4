using System.Collections;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>
/// Shows what a move brought, step by step, when the board screen comes to that. It always says when all is shown, also
/// when a step of it failed: until then the screen is closed to the player.
/// </summary>
public class PostMoveAnimationBinder : UIBinderBase
{
    private GameboardUIState _uiState;
    private bool _isInitialized;
    private bool _isHoldingNextMove;
    private Routine? _animation;

    [Set, BindableProperty]
    public string UiStateProperty { get; set; } = "";

    [Set, RequireField]
    public TileRackViewModel? TileRackViewModel { get; set; }

    [Set, RequireField]
    public BoardViewModel? Board { get; set; }

    [Set, RequireField]
    public ProfileScoreViewModel? LocalPlayerProfile { get; set; }

    [Set, RequireField]
    public ProfileScoreViewModel? OpponentProfile { get; set; }

    [Set, RequireField]
    public TileMeldAnimationController? TileMeld { get; set; }

    [Set, RequireField]
    public CelebratoryMomentsViewModel? CelebratoryMoments { get; set; }

    protected override bool NeedsBindEvents => false;

    protected GameboardViewModel Gameboard => (GameboardViewModel)HostViewModel!;

    protected GameSimulation Simulation => Gameboard.Simulation!;

    protected override void OnBind()
    {
        if (Gameboard.Simulation is null)
            return;
        SetupViewForAnimation();
        var state = GetPropertyValue<GameboardUIState>(UiStateProperty);
        if (state == _uiState)
            return;
        _uiState = state;
        HandleUIState(state);
    }

    protected virtual void HandleUIState(GameboardUIState state)
    {
        if (state == GameboardUIState.AnimatingMove)
            Play(AnimateLocalPlayerMove());
        else if (state == GameboardUIState.AnimatingOpponentMove)
            Play(AnimateOpponentsMove());
        else if (state == GameboardUIState.AnimatingMoreMovesCelebration)
            _animation = StartRoutine(CelebrateMoreMoves());
        else if (state is GameboardUIState.Thinking or GameboardUIState.ThinkingOffline)
            HoldNextMove();
        else if (_isHoldingNextMove && !MoveUtils.HasUnSeenOpponentMove(Simulation))
            EndHold();
    }

    /// <summary>What the move earned in other features, one after the other.</summary>
    /// <param name="changesPoints">Those that may change what it counts.</param>
    protected IEnumerator ShowRewards(bool changesPoints = false)
    {
        var features = ModelRoot!
            .Managers.OfType<IPostMoveFeature>()
            .Where(feature => feature.PostMovePlace < 0 == changesPoints)
            .OrderBy(static feature => feature.PostMovePlace);
        foreach (var feature in features.ToArray())
            yield return WaitFor(ShowAfterMove(feature));
    }

    protected void Play(IEnumerator steps)
    {
        StopRoutine(_animation);
        _animation = StartRoutine(Complete(steps));
    }

    // The move that the player comes to see must not lie there already.
    private void SetupViewForAnimation()
    {
        if (_isInitialized || Gameboard.Coordinator?.ShouldAnimateOpponentMoveOnEnterIdle != true)
            return;
        // One more may come while something still lies over the board.
        _isInitialized =
            Gameboard.CurrentState
                is not (GameboardUIState.Inactive or GameboardUIState.AwaitingGameBoardEntrySequence);
        if (!MoveUtils.HasUnSeenOpponentMove(Simulation))
            return;
        TileMeld!.CheckAndHideLastMoveTiles(Simulation);
        OpponentProfile!.PauseWithValue(Simulation.OpponentScore - LastScore);
    }

    /// <summary>An opponent of this device has moved before the player may see it.</summary>
    private void HoldNextMove()
    {
        if (_isHoldingNextMove)
            return;
        _isHoldingNextMove = true;
        var isHere = MoveUtils.HasUnSeenOpponentMove(Simulation);
        TileMeld!.HideMovesAfter(Simulation.LastPlayedTurnIndex - (isHere ? 1 : 0));
        OpponentProfile!.PauseWithValue(Simulation.OpponentScore - (isHere ? LastScore : 0));
    }

    /// <summary>He had no word to show.</summary>
    private void EndHold()
    {
        _isHoldingNextMove = false;
        TileMeld!.HideMovesAfter(MeldedTileGraphic.ShowAllMoves);
        OpponentProfile!.Resume();
    }

    private int LastScore => Simulation.LastMoveHistory?.Score ?? 0;

    // Steps that fail end alone.
    private IEnumerator WaitFor(IEnumerator steps)
    {
        var animation = StartRoutine(steps);
        while (!animation.IsOver)
            yield return Wait.Frame;
    }

    private IEnumerator ShowAfterMove(IPostMoveFeature feature)
    {
        if (feature.ShowAfterMove(Gameboard) is { } steps)
            yield return steps;
    }

    private IEnumerator Complete(IEnumerator steps)
    {
        yield return WaitFor(steps);
        // In the same frame the screen may come to the next move.
        _uiState = GameboardUIState.Inactive;
        GameEventBus.Instance.Dispatch(new GameboardTriggerEvent.PostMoveAnimationComplete());
    }

    private IEnumerator CelebrateMoreMoves()
    {
        yield return WaitFor(
            CelebratoryMoments!.StartCelebration(CelebratoryMoments.CheckAndPreloadMoreMoves(), isDailyChallenge: true)
        );
        GameEventBus.Instance.Dispatch(new MoreMovesAnimationCompleted());
    }

    private IEnumerator AnimateLocalPlayerMove()
    {
        // What the word before swapped tiles has earned was shown with it.
        var isWholeMove = Simulation.LastMoveHistory is { MoveType: var type } && !MoveUtils.IsPartialMove(type);
        var celebration = CelebratoryMoments!.CheckAndPreloadCelebration(Simulation);
        LocalPlayerProfile!.PauseWithValue(Simulation.LocalPlayerScore - LastScore);
        yield return TileMeld!.Animate(Simulation, isOpponent: false, wasZoomedIn: false);
        Board!.ZoomOut(force: false);
        if (isWholeMove)
            yield return ShowRewards(changesPoints: true);
        yield return CountPoints(LocalPlayerProfile);
        if (Gameboard.IsLeftAfterMove)
            celebration.Release();
        else
            yield return CelebratoryMoments.StartCelebration(
                celebration,
                Simulation.Game.GameType == GameType.DailyChallenge
            );
        if (isWholeMove)
            yield return ShowRewards();
        CelebratoryMoments.ClearCelebration();
        yield return Wait.Until(TileRackViewModel!.TileRackUIStateCoordinator!.TileRackStable.IsEnabled);
    }

    private IEnumerator AnimateOpponentsMove()
    {
        _isHoldingNextMove = false;
        OpponentProfile!.PauseWithValue(Simulation.OpponentScore - LastScore);
        var wasZoomedIn = Board!.IsZoomedIn;
        Board.ZoomOut(force: false);
        yield return TileMeld!.Animate(Simulation, isOpponent: true, wasZoomedIn);
        GameEventBus.Instance.Dispatch(CompletedOpponentMoveAnimationEvent.Instance);
        foreach (var view in Gameboard.Object.Below<IOpponentMoveView>())
            yield return WaitFor(view.ShowOpponentsMove());
        yield return CountPoints(OpponentProfile);
    }

    /// <summary>First what the words brought, then what abilities add to that or take away.</summary>
    private IEnumerator CountPoints(ProfileScoreViewModel player)
    {
        if (
            Simulation.LastMoveHistory is { PostMoveBonusScore: not 0 and var bonus }
            && Object.Get<IMoveBonusView>() is { } view
        )
        {
            var points = player.IsLocalPlayer ? Simulation.LocalPlayerScore : Simulation.OpponentScore;
            yield return player.Unpause(points - bonus);
            player.PauseWithValue(points - bonus);
            yield return WaitFor(view.ShowBonus(!player.IsLocalPlayer));
            player.IsCountingBonus = true;
        }
        yield return player.Unpause();
        player.IsCountingBonus = false;
    }
}
