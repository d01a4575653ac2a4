using Lexaloo.Board;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

/// <summary>What a super-score game adds to the board: the moves that are left, and the meter.</summary>
public sealed class GameboardVadevIdeveViewModel
    : BoardPartViewModel,
        IEventSubscriber<SuperAbilityUpdatedEvent>,
        IEventSubscriber<SuperScoreIntroducedEvent>
{
    /// <summary>In which the meter moves.</summary>
    public const float FillSeconds = 0.6f;

    private const int MovesLeftToHighlight = 2;

    /// <summary>A tile's step in the last turn in which it is hot.</summary>
    private const int LastHotTurn = 2;

    private Hint? _hint;
    private TooltipData _hintWish;

    /// <summary>The turn of the last hint, which may still be on its way.</summary>
    private (long? Game, int Move) _hinted;

    /// <summary>The game whose last move was announced.</summary>
    private long? _announced;

    /// <summary>Stands at a square with a surprise while a hint points at it.</summary>
    [Set, RequireField]
    public Placement Surprise { get; set; } = null!;

    /// <summary>Stands at the rack while a hint explains a tile there.</summary>
    [Set, RequireField]
    public Placement Boosted { get; set; } = null!;

    /// <summary>At most one in each turn.</summary>
    public IReadOnlyList<TooltipData> Hints =>
        [.. Enum.GetValues<Hint>().Select(hint => hint == _hint ? _hintWish : TooltipData.Hide)];

    /// <summary>As the rule counts them that ends the game. A swap is a move.</summary>
    public int MovesLeft => Math.Max(Simulation?.GetRemainingMoveCount() ?? 0, 0);

    public string MovesLeftKey =>
        MovesLeft switch
        {
            0 => "super_score_moves_none",
            1 => "super_score_moves_one",
            _ => "super_score_moves",
        };

    public bool ShouldHighlightMovesLeft => MovesLeft <= MovesLeftToHighlight;

    /// <summary>Waits while the player's word is shown.</summary>
    public float SuperAbilityFillRatio { get; private set; }

    private float FillRatio =>
        Data is { Configuration.SuperAbility.MaxPointsToActivate: > 0 and var full, SuperAbilityProgress: { } progress }
            ? Math.Min(progress.CurrentPoints / full, 1)
            : 0;

    private VadevIdeveData? Data => Game?.GameData.VadevIdeveData;

    private (long? Game, int Move) Turn => (Game?.Id, Game?.Moves.Count ?? 0);

    private static RemoteStorageModel.VadevIdeveUI Seen => ModelRoot.VadevIdeveUIManager.Seen;

    private IReadOnlyList<GameboardTile> Rack => Simulation?.GetLocalPlayerTileRack().Tiles ?? [];

    public void SuperAbilityWidgetPressed()
    {
        VadevIdeveTaxonomy.TrackSuperAbilityIconTap();
        ModelRoot.DialogManager.SpawnDialogWithData<SuperAbilityDialogViewModel>();
    }

    /// <summary>Before it empties, the player sees that it was full.</summary>
    public void Fill() => ShowMeter(1);

    public void OnEvent(SuperAbilityUpdatedEvent eventData)
    {
        if (Gameboard?.CurrentState != GameboardUIState.AnimatingMove)
            ShowMeter(FillRatio);
    }

    public void OnEvent(SuperScoreIntroducedEvent eventData)
    {
        if (PointAtSurprise())
            Show(Hint.Surprise);
    }

    protected override void TakeState(GameboardUIStateChangedEvent change)
    {
        // On its way out the board keeps what it shows.
        if (change.NextState is not (GameboardUIState.AnimatingMove or GameboardUIState.Inactive))
        {
            SuperAbilityFillRatio = FillRatio;
            NotifyEverything();
        }
        if (change.IsAtRest)
            Tell();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SuperAbilityUpdatedEvent>(this);
        Events.Add<SuperScoreIntroducedEvent>(this);
        if (Gameboard is { } board)
        {
            board.PropertyChanged -= HandleBoard;
            board.PropertyChanged += HandleBoard;
        }
        SuperAbilityFillRatio = FillRatio;
        NotifyEverything();
    }

    private void ShowMeter(float share)
    {
        SuperAbilityFillRatio = share;
        NotifyPropertyChanged(nameof(SuperAbilityFillRatio));
    }

    private void Tell()
    {
        if (Simulation is not { IsLocalPlayersTurn: true, IsGameOver: false } simulation)
            return;
        if (MovesLeft == 1 && _announced != simulation.Game.Id)
        {
            _announced = simulation.Game.Id;
            // The hint of the move before would come up again.
            Show(null);
            ModelRoot.DialogManager.SpawnDialogWithData<VadevIdeveLastTurnDialogViewModel>();
            return;
        }
        // Hints wait for a turn in which nothing else is pointed at.
        if (!ModelRoot.ActiveTooltipManager.HasRoom || _hinted == Turn)
            return;
        Show(
            TakeHotTilesLastTurn(Data?.VadevIdeveEventId ?? 0) ? Hint.HotTilesLastTurn
            : ShouldHighlightMovesLeft && MovesLeft > 1 && TakeFirst(Seen.HasSeenMovesLeftFtueTooltip) ? Hint.MovesLeft
            : HasWon(BoardBonusTileType.BoardBonusPowerfulTile, static tile => tile.BoostPoints > 0)
            && TakeFirst(Seen.HasSeenPowerfulTileFtueTooltip)
                ? Hint.Powerhouse
            : HasWon(BoardBonusTileType.BoardBonusFireTile, static tile => tile.FireTileBoostStep > 0)
            && TakeFirst(Seen.HasSeenFireTileFtueTooltip)
                ? Hint.HotTiles
            : SuperAbilityFillRatio > 0 && MovesLeft > 1 && TakeFirst(Seen.HasSeenSuperAbilityFtueTooltip) ? Hint.Meter
            : HasRolled && PointAtSurprise() && TakeFirst(Seen.HasSeenMysteryTileFtueTooltip) ? Hint.TapAndHold
            : null
        );
    }

    /// <summary>By a surprise, and has it still. A flash makes tiles better too.</summary>
    private bool HasWon(BoardBonusTileType surprise, Func<GameboardTile, bool> isBetter) =>
        Rack.Any(isBetter)
        && Game?.Moves.Any(move =>
            move?.UserId == Game.LocalPlayer?.HqxId
            && move?.Data?.VadevIdeveData?.MysteryRollData?.Exists(roll => roll.Result == surprise) == true
        ) == true;

    private bool HasRolled =>
        Game?.Moves.Any(static move => move?.Data?.VadevIdeveData?.MysteryRollData is [_, ..]) == true;

    /// <returns>Whether there still is one.</returns>
    private bool PointAtSurprise()
    {
        // A hint lies above its square, and above the highest one it hides no other surprise.
        var highest = Data?.Configuration?.MysteryTile?.FtueCoords?.Find(square =>
            Simulation?.IsOccupied(new(square.X, square.Y)) == false
        );
        if (highest is null || Gameboard?.Board is not { } board)
            return false;
        Surprise.Position = board.GetWorldPositionForCoord(new(highest.X, highest.Y));
        return true;
    }

    private void Show(Hint? hint)
    {
        (_hint, _hintWish) = (hint, TooltipData.Show());
        if (hint is Hint.Powerhouse or Hint.HotTiles && Gameboard?.TileRackViewModel is { } rack)
            Boosted.Position = rack.Place.Position;
        if (hint is not null)
            _hinted = Turn;
        NotifyPropertyChanged(nameof(Hints));
        var name = hint switch
        {
            Hint.MovesLeft => "moves_left_tooltip",
            Hint.Meter => "super_ability_tooltip",
            Hint.TapAndHold => "mystery_tile_ftue",
            Hint.HotTilesLastTurn => "fire_final_tooltip",
            Hint.Swap => "swap_tooltip_ftue",
            Hint.Powerhouse => "powerful_tile_tooltip_ftue",
            Hint.HotTiles => "fire_tile_tooltip_ftue",
            _ => null,
        };
        if (name is not null)
            VadevIdeveTaxonomy.TrackTooltip(name);
    }

    /// <summary>Tiles that go back to the bag lose what they have gained.</summary>
    private void HandleBoard(object sender, string property)
    {
        if (
            property == nameof(GameboardViewModel.IsSwapping)
            && sender is GameboardViewModel { SwapRack.KeepsTurn: false }
            && Rack.Any(static tile => tile.BoostPoints > 0)
            && TakeFirst(Seen.HasSeenSwapFtueTooltip)
        )
            Show(Hint.Swap);
    }

    private bool TakeHotTilesLastTurn(long eventId)
    {
        if (
            Seen.LastSeenFireTileLastTurnTooltip.Value == eventId
            || Rack.All(static tile => tile.FireTileBoostStep != LastHotTurn)
        )
            return false;
        Seen.LastSeenFireTileLastTurnTooltip.Value = eventId;
        return true;
    }

    private static bool TakeFirst(Observable<bool> seen)
    {
        var isFirst = !seen.Value;
        seen.Value = true;
        return isFirst;
    }

    /// <summary>In the order in which the screen has them.</summary>
    private enum Hint
    {
        Surprise,
        MovesLeft,
        Meter,
        TapAndHold,
        HotTilesLastTurn,
        Swap,
        Powerhouse,
        HotTiles,
    }
}
