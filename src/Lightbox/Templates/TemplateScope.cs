namespace Lightbox.Templates;

/// <summary>The objects that one file names; <c>#Name</c> finds them, and <c>#Name/Child</c> what lies below.</summary>
internal sealed class TemplateScope(TemplateScope? outer = null)
{
    private readonly Dictionary<string, SceneObject> _names = [];
    private readonly List<TemplateScope> _additions = [];

    /// <returns>False when the name is taken.</returns>
    public bool TryAdd(string name, SceneObject item) => _names.TryAdd(name, item);

    /// <summary>For what the file adds to one of its parts: other parts may use the same names.</summary>
    public TemplateScope ForAdditions()
    {
        var scope = new TemplateScope(this);
        _additions.Add(scope);
        return scope;
    }

    public SceneObject? Find(string path)
    {
        if (path.IndexOf('/') is >= 0 and var end)
            return Find(path[..end])?.Find(path[(end + 1)..]);
        return FindWithin(path) ?? outer?.Find(path);
    }

    // What several parts call so is none of them.
    private SceneObject? FindWithin(string name)
    {
        if (_names.TryGetValue(name, out var own))
            return own;
        var found = _additions.Select(scope => scope.FindWithin(name)).OfType<SceneObject>().Take(2).ToArray();
        return found is [var only] ? only : null;
    }
}
