namespace Lexaloo.Events;

/// <summary>What the flash does, what fills its meter, and how full that is.</summary>
public sealed class SuperAbilityDialogViewModel : DialogViewModelBase, IEventSubscriber<SuperAbilityUpdatedEvent>
{
    public static int SuperAbilityBonusPoints => Rules?.BoostedPoints ?? 0;

    public static int SuperAbilityBonusQuantity => Rules?.TilesBoostedCount ?? 0;

    public static int SuperAbilityBonusProgress => (int)(Data?.SuperAbilityProgress?.CurrentPoints ?? 0);

    public static int SuperAbilityBonusGoal => (int)(Rules?.MaxPointsToActivate ?? 0);

    public static float Fill =>
        SuperAbilityBonusGoal == 0 ? 0 : Math.Min((float)SuperAbilityBonusProgress / SuperAbilityBonusGoal, 1);

    public static string Progress =>
        $"{Math.Min(SuperAbilityBonusProgress, SuperAbilityBonusGoal)} / {SuperAbilityBonusGoal}";

    /// <summary>After a player's last move there are no tiles to charge.</summary>
    public static string BodyKey => ModelRoot.VadevIdeveUIManager.MovesLeft is 0 or 1 ? "flash_too_late" : "flash_does";

    public static int PlayWordReward => (int)(Rules?.GoalHookPoints?.MovesPlayed ?? 0);

    public static int BonusTileReward => (int)(Rules?.GoalHookPoints?.BonusTiles ?? 0);

    public static int PowerUpReward => (int)(Rules?.GoalHookPoints?.PowerUp ?? 0);

    private static VadevIdeveData? Data =>
        (ModelRoot.GameboardManager.GameSimulation?.Game as GameModel)?.GameData.VadevIdeveData;

    private static SuperAbilityConfiguration? Rules => Data?.Configuration?.SuperAbility;

    public void OnEvent(SuperAbilityUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SuperAbilityUpdatedEvent>(this);
        NotifyEverything();
    }
}
