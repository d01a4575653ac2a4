namespace Lightbox.Templates;

/// <summary>A template whose objects are there, and what it names in other files.</summary>
internal sealed class LoadingTemplate : ITemplateReferences
{
    private readonly FolderLocator _files;
    private readonly Dictionary<(Type, string), object?> _assets = [];
    private readonly Dictionary<string, SceneObject?> _templates = [];

    public LoadingTemplate(TemplateTree tree, FolderLocator files)
    {
        Tree = tree;
        _files = files;
        // The first time shows what is asked for; what lacks then is no mistake yet.
        tree.Fill(this, new TemplateReport());
    }

    public TemplateTree Tree { get; }
    public (Type Type, string Address)[] Assets => [.. _assets.Keys];
    public string[] Templates => [.. _templates.Keys];

    public void SetAsset(Type type, string address, object? asset) => _assets[(type, address)] = asset;

    public void SetTemplate(string address, SceneObject? root) => _templates[address] = root;

    public bool IsAsset(Type type) => _files.Knows(type);

    public bool TryFindAsset(Type type, string address, out object? asset)
    {
        _assets.TryAdd((type, address), null);
        asset = _assets[(type, address)];
        return true;
    }

    public SceneObject? FindTemplate(string address)
    {
        _templates.TryAdd(address, null);
        return _templates[address];
    }
}
