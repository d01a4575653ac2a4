using System.Collections;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A moving tile is in a state for as long as this object is on.</summary>
public sealed class DeluxeTilesAnimationTrigger : DeluxeTilesAnimation
{
    [Set]
    public DeluxeTileAnimationState State { get; set; } = DeluxeTileAnimationState.Idle;

    /// <summary>Seconds until it begins, so that several tiles don't move as one.</summary>
    [Set]
    public Between Delay { get; set; }

    private DeluxeTilesAnimationHelper? AnimationHelper => AnimationObject?.Get<DeluxeTilesAnimationHelper>();

    protected override void OnEnabled()
    {
        if (Delay.Max > 0)
            StartRoutine(EnableLater());
        else
            AnimationHelper?.EnableAnimatorState(State);
    }

    protected override void OnDisabled() => AnimationHelper?.DisableAnimatorState(State);

    private IEnumerator EnableLater()
    {
        yield return WaitWithin(Delay);
        if (AnimationHelper is { AnimationIsActive: true } helper)
            helper.EnableAnimatorState(State);
    }
}
