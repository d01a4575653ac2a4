namespace Lightbox.Templates;

/// <summary>
/// What a file names in others. The file is read twice: the first time shows what it asks for, the second time all of
/// that is there.
/// </summary>
internal class References(FolderLocator files) : ITemplateReferences
{
    private readonly Dictionary<(Type Type, string Address), object?> _assets = [];
    private readonly Dictionary<string, SceneObject?> _templates = [];

    public string[] Templates => [.. _templates.Keys];

    public async Task LoadAssets(ContentSystem content)
    {
        foreach (var (type, address) in _assets.Keys.ToArray())
        {
            var load = content.Load(address, type);
            var done = new TaskCompletionSource();
            load.WhenDone(done.SetResult);
            await done.Task;
            _assets[(type, address)] = load.Result ?? content.StandIns.GetValueOrDefault(type)?.Invoke();
        }
    }

    public void SetTemplate(string address, SceneObject? root) => _templates[address] = root;

    public bool IsAsset(Type type) => files.Knows(type);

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
