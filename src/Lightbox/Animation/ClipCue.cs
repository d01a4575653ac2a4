namespace Lightbox;

/// <summary>Calls a method of the object that plays the clip when the clip passes a moment.</summary>
public sealed class ClipCue
{
    [Set]
    public float At { get; set; }

    [Set]
    public string Method { get; set; } = "";

    /// <summary>Given to the method, if it takes one.</summary>
    [Set]
    public string? Value { get; set; }

    internal WiredCall CallOn(SceneObject item) =>
        new()
        {
            On = item,
            Method = Method,
            Value = Value,
        };
}
