using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>What a super-score game adds to the board: the moves that are left, and the meter.</summary>
public sealed class GameboardVadevIdeveViewModel
    : ViewModelBase,
        IEventSubscriber<SuperAbilityUpdatedEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>
{
    private const int MovesLeftToHighlight = 2;

    private int? _hint;

    /// <summary>The game whose last move was announced.</summary>
    private long? _announced;

    /// <summary>Of surprises, the moves that are left, and the meter: one in each of the first turns.</summary>
    public IReadOnlyList<TooltipData> Hints =>
        [.. Enumerable.Range(0, 3).Select(hint => hint == _hint ? TooltipData.Show : TooltipData.Hide)];

    /// <summary>As the rule counts them that ends the game. A swap is a move.</summary>
    public int MovesLeft => Math.Max(ModelRoot.GameboardManager.GameSimulation?.GetRemainingMoveCount() ?? 0, 0);

    public string MovesLeftKey => MovesLeft == 1 ? "super_score_moves_one" : "super_score_moves";

    public bool ShouldHighlightMovesLeft => MovesLeft <= MovesLeftToHighlight;

    public float SuperAbilityFillRatio =>
        Data is { Configuration.SuperAbility.MaxPointsToActivate: > 0 and var full, SuperAbilityProgress: { } progress }
            ? Math.Min(progress.CurrentPoints / full, 1)
            : 0;

    private static VadevIdeveData? Data =>
        (ModelRoot.GameboardManager.GameSimulation?.Game as GameModel)?.GameData.VadevIdeveData;

    public void SuperAbilityWidgetPressed() =>
        ModelRoot.DialogManager.SpawnDialogWithData<SuperAbilityDialogViewModel>();

    public void OnEvent(SuperAbilityUpdatedEvent eventData) => NotifyPropertyChanged(nameof(SuperAbilityFillRatio));

    public void OnEvent(GameboardUIStateChangedEvent eventData)
    {
        if (eventData.NextState != GameboardUIState.AnimatingMove)
            NotifyEverything();
        if (eventData.NextState == GameboardUIState.Idle)
            Tell();
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SuperAbilityUpdatedEvent>(this);
        Events.Add<GameboardUIStateChangedEvent>(this);
        NotifyEverything();
    }

    private void Tell()
    {
        if (ModelRoot.GameboardManager.GameSimulation is not { IsLocalPlayersTurn: true, IsGameOver: false } simulation)
            return;
        if (MovesLeft == 1 && _announced != simulation.Game.Id)
        {
            _announced = simulation.Game.Id;
            ModelRoot.DialogManager.SpawnDialogWithData<VadevIdeveLastTurnDialogViewModel>();
            return;
        }
        var seen = ModelRoot.VadevIdeveUIManager.Seen;
        _hint =
            TakeFirst(seen.HasSeenPlayMysteryTileFtueTooltip) ? 0
            : TakeFirst(seen.HasSeenMovesLeftFtueTooltip) ? 1
            : SuperAbilityFillRatio > 0 && TakeFirst(seen.HasSeenSuperAbilityFtueTooltip) ? 2
            : null;
        NotifyPropertyChanged(nameof(Hints));
    }

    private static bool TakeFirst(Observable<bool> seen)
    {
        var isFirst = !seen.Value;
        seen.Value = true;
        return isFirst;
    }
}
