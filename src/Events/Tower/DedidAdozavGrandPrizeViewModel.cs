/*
 * Plays the scene in which the chest opens, shows the prizes and flies to the top of the tower.
 * PlayChestIntroAnimation starts the routine Show and hands out a task that the routine completes
 * at its very end. A tap only sets _isTapped, which the routine looks at once the chest is open.
 * Without a tap the scene takes about 4.2 seconds: 0.7 until the lid opens, 3 to look and 0.5 to
 * fly.
 */
namespace Lexaloo.Events;

/// <summary>Before a climb the chest from the top shows what is in it, and flies up to its place.</summary>
public sealed class DedidAdozavGrandPrizeViewModel : ViewModelBase
{
    private const float SecondsBeforeLid = 0.7f;
    private const float ShowSeconds = 3;
    private const float FlySeconds = 0.5f;
    private const float FadeSeconds = 0.2f;

    private bool _isTapped;
    private Sequence? _flight;

    [Set, RequireField]
    public Box Chest { get; set; } = null!;

    /// <summary>The tower, whose first child is its top.</summary>
    [Set, RequireField]
    public Box Tower { get; set; } = null!;

    /// <summary>The night around the chest.</summary>
    [Set, RequireField]
    public Group Veil { get; set; } = null!;

    /// <summary>What it shows while it is open.</summary>
    [Set, RequireField]
    public Group Inside { get; set; } = null!;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> Rewards { get; private set; } = [];

    public bool IsShown { get; private set; }

    public void OnTooltipClicked() => _isTapped = true;

    /// <returns>Ends when the chest is at the top. A tap sends it there.</returns>
    public Task PlayChestIntroAnimation(IReadOnlyList<DedidAdozavRewardWithQuantity> rewards)
    {
        var arrived = new TaskCompletionSource();
        StartRoutine(Show(rewards, arrived));
        return arrived.Task;
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void OnDestroyed()
    {
        // The flight moves objects that go away with this view, so it must not outlive it.
        _flight?.Kill();
        base.OnDestroyed();
    }

    private IEnumerator<object?> Show(
        IReadOnlyList<DedidAdozavRewardWithQuantity> rewards,
        TaskCompletionSource arrived
    )
    {
        (_isTapped, IsShown) = (false, true);
        (Veil.Alpha, Inside.Alpha) = (1, 0);
        // The flight moves and shrinks the chest; both values are put back at the end, so that the
        // scene can be played again from the same place.
        var (middle, scale) = (Chest.Position, Chest.LocalScale);
        NotifyEverything();
        Play("dedidAdozavBoxCreak");
        yield return Wait.Seconds(SecondsBeforeLid);
        // Handed over only now, while Inside is still transparent, so the prizes are in place when
        // it fades in.
        Rewards = rewards;
        NotifyEverything();
        Inside.FadeTo(1, FadeSeconds);
        Play("dedidAdozavGrandPrizeLidOpen");
        Play("dedidAdozavGrandPrizeRewards");
        var end = Clock.Now + ShowSeconds;
        // A tap made before the lid opened counts too: _isTapped is then already true, and the
        // chest leaves without the three seconds.
        yield return Wait.Until(() => _isTapped || Clock.Now > end);
        Play("coinsBox");
        Play("dedidAdozavLidClose", 0.1f);
        Play("dooberWhoosh02", 0.2f);
        // Floors that are switched off are passed over, so the chest flies to the highest one in
        // view, or to the tower itself if no floor is active.
        var top = Tower.Object.Children.FirstOrDefault(static floor => floor.Active)?.Place ?? Tower;
        _flight = new Sequence()
            .Insert(0, Chest.MoveTo(top.Position, FlySeconds).Ease(Ease.InBack))
            .Insert(0, Chest.ScaleTo(0.3f, FlySeconds).Ease(Ease.InBack))
            .Insert(0, Inside.FadeTo(0, FadeSeconds))
            .Insert(0, Veil.FadeTo(0, FlySeconds));
        yield return _flight;
        Play("dedidAdozavBoxLand");
        Play("dedidAdozavGrandPrizeBoxShake", 0.2f);
        (IsShown, Rewards) = (false, []);
        NotifyEverything();
        (Chest.Position, Chest.LocalScale) = (middle, scale);
        // Comes last, because whoever awaits the task may go on right here and should find the
        // scene hidden and the chest back in its place.
        arrived.SetResult();
    }

    private static void Play(string sound, float delay = 0) => ModelRoot.SoundSystem.OnAudioEvent(sound, delay: delay);
}
