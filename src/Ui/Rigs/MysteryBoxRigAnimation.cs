/*
 * Plays the box's clips through its puppet and sets off the particles by a timer. The motion of
 * the whole box restarts when the component starts, while clips and burst wait for a call of
 * EnterLootBox.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A mystery box falls in, shakes and opens with a burst.</summary>
public sealed class MysteryBoxRigAnimation : Component
{
    /// <summary>
    /// Seconds from EnterLootBox to the particles. Nothing ties it to the clips, so changed delays
    /// in Steps call for a new value here.
    /// </summary>
    private const float BurstAfter = 2.15f;

    private static readonly (string Name, bool Loop, float Delay)[] Steps =
    [
        ("fall", false, 0),
        ("gettingReady", true, 0.5f),
        ("open", false, 1.1f),
    ];

    [Set, RequireField]
    public Puppet? Skeleton { get; set; }

    [Set]
    public Particles? Particles { get; set; }

    /// <summary>Moves the whole box; begins with it.</summary>
    [Set]
    public Motion? MotionAnimation { get; set; }

    public void EnterLootBox()
    {
        foreach (var (name, loop, delay) in Steps)
        {
            // A missing clip is only logged; the other steps and the burst still go on.
            if (Skeleton?.FindClip(name) is { } clip)
                Skeleton.Queue(0, clip, loop, delay);
            else
                HostLog.Warning($"Cannot find rig animation: {name}.", this);
        }
        StartRoutine(Burst());
    }

    protected override void OnStarted() => MotionAnimation?.Tween?.Restart();

    private IEnumerator<object?> Burst()
    {
        yield return Wait.Seconds(BurstAfter);
        Particles?.Play();
    }
}
