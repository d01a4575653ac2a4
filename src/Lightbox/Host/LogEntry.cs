namespace Lightbox;

/// <summary>One message of the engine; <paramref name="About"/> is the object or component that it concerns.</summary>
/// <param name="StackTrace">Empty where the code has no part in it.</param>
public sealed record LogEntry(LogKind Kind, string Text, string StackTrace, StageItem? About)
{
    /// <summary>What was thrown, if it is that.</summary>
    public Exception? Error { get; init; }

    /// <summary>The text, with the path of what it concerns.</summary>
    public override string ToString() =>
        About switch
        {
            Component component => $"{Text} ({component.Object.Path}, {component.GetType().Name})",
            SceneObject item => $"{Text} ({item.Path})",
            _ => Text,
        };
}
