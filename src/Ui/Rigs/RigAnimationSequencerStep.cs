using Lightbox;

namespace Lexaloo.Ui;

public sealed class RigAnimationSequencerStep
{
    [Set]
    public string AnimName { get; set; } = "";

    /// <summary>Seconds after the step before, or after the first one's beginning where all play in parallel.</summary>
    [Set]
    public float Delay { get; set; }

    [Set]
    public bool Loop { get; set; }
}
