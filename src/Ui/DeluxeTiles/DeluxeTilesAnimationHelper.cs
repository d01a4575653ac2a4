using System.Collections;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Tells the animator of a moving tile what the tile is doing: each state is a parameter and a state of the graph, by its
/// name in small letters. Clips call it too.
/// </summary>
public sealed class DeluxeTilesAnimationHelper : DeluxeTilesAnimation
{
    private const string Active = "active";

    /// <summary>Seconds until a tile at rest moves again.</summary>
    [Set]
    public Between IdleLoopDelay { get; set; }

    [Set]
    public Between DragLoopDelay { get; set; }

    [Set]
    public Between DropLoopDelay { get; set; }

    [Set]
    public Between DefaultRandomDelay { get; set; } = new(0, 1);

    public bool AnimationIsActive => SelectedAnimator?.GetBool(Active) is true;

    public void UpdateAnimatorStatus(bool isActive)
    {
        if (SelectedAnimator is not { } animator || animator.GetBool(Active) == isActive)
            return;
        if (!isActive)
            DisableAllAnimatorStates();
        animator.Set(Active, isActive);
    }

    public void EnableAnimatorState(DeluxeTileAnimationState state)
    {
        DisableAllAnimatorStates();
        if (state != DeluxeTileAnimationState.None)
            SelectedAnimator?.Set(NameOf(state), true);
    }

    public void DisableAnimatorState(DeluxeTileAnimationState state)
    {
        if (state != DeluxeTileAnimationState.None)
            SelectedAnimator?.Set(NameOf(state), false);
    }

    /// <summary>Plays the state again after a while, unless the tile does something else by then.</summary>
    public void RestartAnimationAfterRandomDelay(DeluxeTileAnimationState state) => StartRoutine(Restart(state));

    private static string NameOf(DeluxeTileAnimationState state) =>
        state switch
        {
            DeluxeTileAnimationState.Idle => "idle",
            DeluxeTileAnimationState.Drag => "drag",
            DeluxeTileAnimationState.Drop => "drop",
            DeluxeTileAnimationState.Meld => "meld",
            _ => "none",
        };

    private void DisableAllAnimatorStates()
    {
        for (var state = DeluxeTileAnimationState.Idle; state <= DeluxeTileAnimationState.Meld; state++)
            DisableAnimatorState(state);
    }

    private IEnumerator Restart(DeluxeTileAnimationState state)
    {
        var delay = state switch
        {
            DeluxeTileAnimationState.Idle => IdleLoopDelay,
            DeluxeTileAnimationState.Drag => DragLoopDelay,
            DeluxeTileAnimationState.Drop => DropLoopDelay,
            _ => DefaultRandomDelay,
        };
        yield return WaitWithin(delay);
        if (SelectedAnimator is { } animator && animator.GetBool(NameOf(state)))
            animator.Play(NameOf(state));
    }
}
