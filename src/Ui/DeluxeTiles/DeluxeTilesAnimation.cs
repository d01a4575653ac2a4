using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Has to do with the animator of a moving tile.</summary>
public abstract class DeluxeTilesAnimation : Component
{
    // What only looks different needs no surprise from run to run.
    private static readonly Random Random = new(1);

    /// <summary>Carries the animator.</summary>
    [Set, RequireField]
    public SceneObject? AnimationObject { get; set; }

    protected Animator? SelectedAnimator => AnimationObject?.Get<Animator>();

    protected static object WaitWithin(Between seconds) =>
        Wait.Seconds(float.Lerp(seconds.Min, seconds.Max, Random.NextSingle()));
}
