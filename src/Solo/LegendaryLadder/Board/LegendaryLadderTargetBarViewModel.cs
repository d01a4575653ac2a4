using Lexaloo.Simulation;

namespace Lexaloo.Solo;

/// <summary>How near the player is to the target of a game on the ladder, and how near a word on the board brings him.</summary>
public sealed class LegendaryLadderTargetBarViewModel
    : ViewModelBase,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>
{
    public int TargetScore =>
        (Simulation?.Game as GameModel)?.GameData.LegendaryLadderChallengeExtraData?.TargetScore ?? 0;

    public float Share => ShareOf(Simulation?.LocalPlayerScore ?? 0);

    public float ShareWithStaged =>
        ShareOf(
            (Simulation?.LocalPlayerScore ?? 0) + (ModelRoot.GameboardManager.GameboardState?.GetStagedMoveScore() ?? 0)
        );

    private static GameSimulation? Simulation => ModelRoot.GameboardManager.GameSimulation;

    public void OnEvent(SimulationChangedEvent eventData) => NotifyEverything();

    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData) => NotifyPropertyChanged(nameof(ShareWithStaged));

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<GameboardStagedMoveUpdatedEvent>(this);
        NotifyEverything();
    }

    private float ShareOf(int points) => TargetScore > 0 ? Math.Clamp((float)points / TargetScore, 0, 1) : 0;
}
