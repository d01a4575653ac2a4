using System.Collections;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

/// <summary>
/// What games with an opponent of this device add to the board: who plays there, and that the board is his while he thinks.
/// </summary>
public abstract class BotGameboardViewModel : BoardPartViewModel
{
    private bool _isLeaving;

    /// <summary>Can't be touched while the opponent thinks.</summary>
    [Set, RequireField]
    public Group? Frame { get; set; }

    /// <summary>Where his theme has his face.</summary>
    public abstract string BotPicKey { get; }

    public string BotName => ModelRoot.GameUIManager.NameOpponent(Game);

    /// <summary>He had no word.</summary>
    public TooltipData BotSwapPassTooltip { get; private set; } = TooltipData.Hide;

    public string BotSwapPassTooltipText { get; private set; } = "solo_bot_passed";

    /// <summary>Its ladder is over, so it leads nowhere.</summary>
    protected abstract bool IsExpired { get; }

    /// <summary>Says so, and leads to the games.</summary>
    protected abstract void SayGoodbye();

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // Whatever he laid from here on would go back as the opponent begins to think.
        if (change.NextState == GameboardUIState.AnimatingMove)
            SetPlayable(false);
        else if (change.NextState is GameboardUIState.Thinking or GameboardUIState.ThinkingOffline)
        {
            SetPlayable(false);
            Gameboard?.GameboardState?.RecallTiles(isLocalPlayerAction: true);
        }
        else if (change.NextState == GameboardUIState.Idle)
        {
            SetPlayable(true);
            TellOfPass();
        }
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(LeaveWhenExpired);
        LeaveWhenExpired();
        StartRoutine(LeaveInTime());
        NotifyEverything();
    }

    private void SetPlayable(bool isPlayable)
    {
        Frame!.BlocksTouches = isPlayable;
        Gameboard!.TileRackViewModel!.IsOpen = isPlayable;
    }

    private void TellOfPass()
    {
        if (
            Simulation
                is not {
                    IsLocalPlayersTurn: true,
                    LastMoveHistory.MoveType: (MoveType.Pass or MoveType.Swap) and var type
                }
            // The opponent passes for each move that the player bought.
            || Game is not { GameData.UsedDesperateBuy: false }
        )
            return;
        BotSwapPassTooltipText = type == MoveType.Swap ? "solo_bot_swapped" : "solo_bot_passed";
        BotSwapPassTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(BotSwapPassTooltipText));
        NotifyPropertyChanged(nameof(BotSwapPassTooltip));
    }

    private IEnumerator LeaveInTime()
    {
        for (; !_isLeaving; LeaveWhenExpired())
            yield return Wait.Seconds(1);
    }

    private void LeaveWhenExpired()
    {
        if (_isLeaving || !IsExpired)
            return;
        _isLeaving = true;
        Leave().DoNotAwait(Log<BotGameboardViewModel>.Instance);
    }

    private async Task Leave()
    {
        await ModelRoot.NavigationManager.WhenNotNavigating;
        if (Game is { IsGameOver: false })
        {
            SayGoodbye();
            return;
        }
        // A result stays to be read, and its buttons say that time is up.
        await ModelRoot.DialogManager.WhenNothingIsOpen();
        if (this.IsAlive())
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
    }
}
