using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>What a super-score game adds to the board: the moves that are left, and the meter.</summary>
public sealed class GameboardVadevIdeveViewModel
    : ViewModelBase,
        IEventSubscriber<SuperAbilityUpdatedEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>
{
    private const int MovesLeftToHighlight = 2;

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
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SuperAbilityUpdatedEvent>(this);
        Events.Add<GameboardUIStateChangedEvent>(this);
        NotifyEverything();
    }
}
