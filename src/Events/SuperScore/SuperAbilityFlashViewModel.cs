namespace Lexaloo.Events;

/// <summary>The meter was full, and charges tiles of the rack.</summary>
public sealed class SuperAbilityFlashViewModel : DialogViewModelBase
{
    private const float ShowSeconds = 1.6f;

    public static int TilesCount => Rules?.TilesBoostedCount ?? 0;

    public static int Points => Rules?.BoostedPoints ?? 0;

    private static SuperAbilityConfiguration? Rules =>
        (ModelRoot.GameboardManager.GameSimulation?.Game as GameModel)
            ?.GameData
            .VadevIdeveData
            ?.Configuration
            ?.SuperAbility;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("VadevIdeveAbilityActivate");
        CloseAfterSeconds(ShowSeconds);
    }
}
