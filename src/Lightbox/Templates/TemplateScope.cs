namespace Lightbox.Templates;

/// <summary>The objects that one file names; <c>#Name</c> finds them, and <c>#Name/Child</c> what lies below.</summary>
internal sealed class TemplateScope(TemplateScope? outer = null)
{
    private readonly Dictionary<string, SceneObject> _names = [];

    /// <returns>False when the name is taken.</returns>
    public bool TryAdd(string name, SceneObject item) => _names.TryAdd(name, item);

    public SceneObject? Find(string path)
    {
        var names = path.Split('/');
        var found = _names.GetValueOrDefault(names[0]) ?? outer?.Find(names[0]);
        foreach (var name in names.AsSpan(1))
            found = found?.Find(name);
        return found;
    }
}
