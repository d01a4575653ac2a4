using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

/// <summary>What a solo game adds to the board: who plays there, and that the board is his while he thinks.</summary>
public sealed class GameboardSoloChallengeViewModel
    : ViewModelBase,
        IEventSubscriber<GameboardUIStateChangedEvent>,
        IEventSubscriber<ChallengesUpdatedEvent>
{
    private bool _isLeaving;

    /// <summary>Can't be touched while the opponent thinks.</summary>
    [Set, RequireField]
    public Group[] Playable { get; set; } = [];

    /// <summary>By which its theme is found.</summary>
    public string SequenceId => $"{Sequence?.Id}";

    public string BotPicKey =>
        Game is { } game
            ? SoloChallengeThemeHelper.GetBotPicKeyForGoal(ModelRoot.SoloChallengeManager.GetGoalModelForGame(game))
            : "";

    public string BotName => ModelRoot.GameUIManager.NameOpponent(Game);

    /// <summary>He had no word.</summary>
    public TooltipData BotSwapPassTooltip { get; private set; } = TooltipData.Hide;

    public string BotSwapPassTooltipText { get; private set; } = "solo_bot_passed";

    private static GameModel? Game => ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;

    private static SoloChallengeSequence? Sequence =>
        ModelRoot.SoloChallengeManager.GetSoloChallengeSequenceForGame(Game);

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.NextState is GameboardUIState.Thinking or GameboardUIState.ThinkingOffline)
        {
            SetPlayable(false);
            ModelRoot.GameboardManager.GameboardState?.RecallTiles(isLocalPlayerAction: true);
        }
        else if (eventData.NextState == GameboardUIState.Idle)
        {
            SetPlayable(true);
            TellOfPass();
        }
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => LeaveWhenExpired();

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameboardUIStateChangedEvent>(this);
        Events.Add<ChallengesUpdatedEvent>(this);
        LeaveWhenExpired();
        NotifyEverything();
    }

    private void SetPlayable(bool isPlayable)
    {
        foreach (var group in Playable)
            group.BlocksTouches = isPlayable;
    }

    private void TellOfPass()
    {
        if (
            ModelRoot.GameboardManager.GameSimulation
                is not {
                    IsLocalPlayersTurn: true,
                    LastMoveHistory.MoveType: (MoveType.Pass or MoveType.Swap) and var type
                }
            // He passes for each move that the player bought.
            || Game is not { GameData.UsedDesperateBuy: false }
        )
            return;
        BotSwapPassTooltipText = type == MoveType.Swap ? "solo_bot_swapped" : "solo_bot_passed";
        BotSwapPassTooltip = TooltipData.Show;
        NotifyPropertyChanged(nameof(BotSwapPassTooltipText));
        NotifyPropertyChanged(nameof(BotSwapPassTooltip));
    }

    /// <summary>Without its ladder a game leads nowhere.</summary>
    private void LeaveWhenExpired()
    {
        if (
            _isLeaving
            || Game?.GameData.SoloChallengeExtraData?.ChallengeSequenceId is null
            || Sequence is { SequenceChallengeModel.IsExpired: false }
        )
            return;
        _isLeaving = true;
        Leave().DoNotAwait(Log<GameboardSoloChallengeViewModel>.Instance);
    }

    private static async Task Leave()
    {
        await ModelRoot.NavigationManager.WhenNotNavigating;
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
    }
}
