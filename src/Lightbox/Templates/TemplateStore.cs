/*
 * Answers requests for templates by address in two steps: Build turns the sources into a tree of
 * objects, and Fill gives the fields their values once assets and named templates are at hand.
 * Both steps are kept as tasks, so requests that overlap wait for the same work. Complete follows
 * the names from one template to the next until none is new, and only then does Load give out the
 * root. Reload builds a fresh copy beside the known template and carries the differences over, so
 * the known root stays the one in use.
 */
namespace Lightbox.Templates;

/// <summary>
/// Loads templates. One counts as loaded when all that it names is there too; templates may name each other in circles.
/// They stay for as long as the stage.
/// </summary>
internal sealed class TemplateStore(ContentSystem content, FolderLocator files) : IContentProvider
{
    private readonly Dictionary<string, Task<LoadingTemplate>> _built = [];
    /// <summary>
    /// Keyed by the template and not by its address, so one built anew under the same address is
    /// filled anew too.
    /// </summary>
    private readonly Dictionary<LoadingTemplate, Task> _filled = [];

    /// <summary>Most templates share their parts.</summary>
    private readonly Dictionary<string, TemplateSource> _read = [];

    public string Id => "template";

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(SceneObject);

    public async void Provide(ProvideRequest request)
    {
        var address = (string)request.Location.Key;
        try
        {
            request.Succeed(await Load(address));
        }
        catch (Exception error)
        {
            // The next one who asks gets another try.
            _built.Remove(address);
            request.Fail(error);
        }
    }

    /// <summary>
    /// Takes over what a file says now, in all templates that its own is part of and in what was made of them. One with
    /// mistakes changes nothing.
    /// </summary>
    /// <param name="address">All files without one.</param>
    public async Task Reload(string? address, Stage stage)
    {
        _read.Clear();
        // A copy, because the waits below let other requests add to the dictionary or remove from
        // it.
        foreach (var (name, built) in _built.ToArray())
        {
            if (
                !built.IsCompletedSuccessfully
                || await built is not { } known
                || address is not null && !known.Parts.Contains(address)
            )
                continue;
            try
            {
                // Build and not Built: the known template has to stay in the dictionary, since its
                // root is the one that is changed. HasMistakes can be trusted only after Complete,
                // because Fill adds to it.
                var next = await Build(name);
                await Complete(next);
                if (next.HasMistakes)
                    continue;
                new TemplateChange(known.Tree.Root, next.Tree.Root).Apply(stage);
                // A part that the template uses only since this save has to lead here when it is
                // saved next.
                known.Parts = next.Parts;
            }
            catch (Exception error)
            {
                HostLog.Error($"{name} stays as it was: {error.Message}");
            }
        }
    }

    private async Task<SceneObject> Load(string address)
    {
        var template = await Built(address);
        await Complete(template);
        return template.Tree.Root;
    }

    // With all that it names, and what that names.
    private async Task Complete(LoadingTemplate first)
    {
        var all = new List<LoadingTemplate> { first };
        // The list grows while it is walked, and what is in it already isn't added again. That
        // ends circles: with A naming B and B naming A, it stops at two.
        for (var i = 0; i < all.Count; i++)
        {
            await Filled(all[i]);
            foreach (var named in all[i].Templates)
            {
                if (await BuiltOrNone(named) is { } next && !all.Contains(next))
                    all.Add(next);
            }
        }
    }

    private Task<LoadingTemplate> Built(string address) =>
        _built.TryGetValue(address, out var known) ? known : _built[address] = Build(address);

    private Task Filled(LoadingTemplate template) =>
        _filled.TryGetValue(template, out var known) ? known : _filled[template] = Fill(template);

    private async Task<LoadingTemplate?> BuiltOrNone(string address)
    {
        try
        {
            return await Built(address);
        }
        catch (Exception error)
        {
            _built.Remove(address);
            HostLog.Error($"{address} can't be loaded: {error.Message}");
            return null;
        }
    }

    private async Task<LoadingTemplate> Build(string address)
    {
        var sources = new Dictionary<string, TemplateSource> { [address] = await Read(address) };
        await ReadParts(sources[address], sources);
        var report = new TemplateReport();
        var tree = new TemplateTree(address, sources.GetValueOrDefault, report);
        report.Log();
        return new(tree, files) { Parts = [.. sources.Keys], HasMistakes = report.Problems.Count > 0 };
    }

    private async Task ReadParts(TemplateSource source, Dictionary<string, TemplateSource> sources)
    {
        foreach (var part in source.Parts)
        {
            // Each source is entered before its own parts are read, so circles end here. An
            // address without a file is left out quietly; the tree reports it at the attribute
            // that names it.
            if (sources.ContainsKey(part) || !files.Locate(part, typeof(SceneObject), out _))
                continue;
            try
            {
                sources[part] = await Read(part);
                await ReadParts(sources[part], sources);
            }
            catch (Exception error)
            {
                HostLog.Error($"{part} can't be loaded: {error.Message}");
            }
        }
    }

    /// <summary>
    /// Waits until the named templates are built, not until they are filled: two that name each
    /// other would otherwise wait for ever. The root to refer to is there after Build.
    /// </summary>
    private async Task Fill(LoadingTemplate template)
    {
        await template.LoadAssets(content);
        foreach (var address in template.Templates)
            template.SetTemplate(address, (await BuiltOrNone(address))?.Tree.Root);
        var report = new TemplateReport();
        template.Tree.Fill(template, report);
        template.HasMistakes |= report.Problems.Count > 0;
        report.Log();
    }

    private async Task<TemplateSource> Read(string address)
    {
        if (_read.TryGetValue(address, out var known))
            return known;
        if (!files.Locate(address, typeof(SceneObject), out var found))
            throw new FileNotFoundException("there is no template at this address");
        return _read[address] = await TemplateSource.Read(address, found[0].InternalId, content);
    }
}
