namespace Lexaloo.Board;

/// <summary>One figure of a celebration.</summary>
public sealed class AnimationGroup
{
    /// <summary>Plays its default clip, once.</summary>
    [Set]
    public ClipPlayer? AnimationGraphic { get; set; }

    /// <summary>Is seen as long as that plays.</summary>
    [Set]
    public SceneObject? AnimationContainer { get; set; }

    /// <summary>Seconds until it comes.</summary>
    [Set]
    public float Delay { get; set; }
}
