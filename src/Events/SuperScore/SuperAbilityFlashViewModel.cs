using System.Numerics;

namespace Lexaloo.Events;

/// <summary>The meter was full, and charges tiles of the rack.</summary>
public sealed class SuperAbilityFlashViewModel : DialogViewModelBase
{
    private const float ShowSeconds = 1.8f;
    private const float FlySeconds = 0.4f;

    private Vector3 _rack;

    [Set, RequireField]
    public Camera Camera { get; set; } = null!;

    [Set, RequireField]
    public Box Bolt { get; set; } = null!;

    /// <summary>The bolt strikes the tiles.</summary>
    public bool IsStriking { get; private set; }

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
        if (!ValidateArguments(data, out _rack))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("VadevIdeveAbilityActivate");
        StartRoutine(Strike());
    }

    private IEnumerator<object?> Strike()
    {
        yield return Wait.Seconds(ShowSeconds);
        IsStriking = true;
        NotifyPropertyChanged(nameof(IsStriking));
        yield return Bolt.MoveTo(Camera.ToWorld(_rack), FlySeconds).Ease(Ease.InBack).On(this);
        Close();
    }
}
