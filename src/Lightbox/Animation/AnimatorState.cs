namespace Lightbox;

/// <summary>What an animator shows until a transition leads on.</summary>
public sealed class AnimatorState
{
    [Set]
    public string Name { get; set; } = "";

    /// <summary>Without one, everything rests where the template has it.</summary>
    [Set]
    public Clip? Clip { get; set; }

    [Set]
    public float Speed { get; set; } = 1;

    /// <summary>A parameter from 0 to 1 that moves the clip in place of time.</summary>
    [Set]
    public string Progress { get; set; } = "";
}
