namespace Lightbox;

/// <summary>Leads from one state to another as soon as all it asks for is given.</summary>
public sealed class AnimatorTransition
{
    /// <summary>Empty for any other state.</summary>
    [Set]
    public string From { get; set; } = "";

    [Set]
    public string To { get; set; } = "";

    [Set]
    public List<AnimatorCondition> When { get; set; } = [];

    /// <summary>Waits until the clip has run through.</summary>
    [Set]
    public bool AtEnd { get; set; }

    /// <summary>How long the way from one pose to the other takes.</summary>
    [Set]
    public float Seconds { get; set; }
}
