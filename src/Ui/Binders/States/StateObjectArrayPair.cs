using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The objects that belong to a state. One may belong to several.</summary>
public sealed class StateObjectArrayPair
{
    [Set, BoundState]
    public string State { get; set; } = "";

    /// <summary>For whoever reads the template.</summary>
    [Set]
    public string StateName { get; set; } = "";

    [Set]
    public List<SceneObject?> GameObjects { get; set; } = [];
}
