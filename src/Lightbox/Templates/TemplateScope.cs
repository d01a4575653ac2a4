namespace Lightbox.Templates;

/// <summary>The objects that one file names; <c>#Name</c> finds them, and <c>#Name/Child</c> what lies below.</summary>
internal sealed class TemplateScope(TemplateScope? outer = null)
{
    private readonly Dictionary<string, SceneObject> _names = [];

    /// <returns>False when the name is taken.</returns>
    public bool TryAdd(string name, SceneObject item) => _names.TryAdd(name, item);

    public SceneObject? Find(string path)
    {
        if (path.IndexOf('/') is >= 0 and var end)
            return Find(path[..end])?.Find(path[(end + 1)..]);
        return _names.GetValueOrDefault(path) ?? outer?.Find(path);
    }
}
