using System.Xml;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>Finds the mistakes in templates, and in what is written like them, without running them.</summary>
public sealed class TemplateChecker : ITemplateReferences
{
    private readonly IReadOnlyList<string> _folders;
    private readonly FolderLocator _files;
    private readonly ContentSystem _content = new(new StageContext());
    private readonly Dictionary<string, TemplateSource?> _sources = [];
    private readonly Dictionary<string, TemplateTree> _trees = [];
    /// <summary>
    /// The class is part of the key, as one address can stand for assets of different classes. Null
    /// is kept too, for a record that is missing or can't be read.
    /// </summary>
    private readonly Dictionary<(Type, string), StageItem?> _records = [];
    private readonly TemplateReport _report = new();
    private readonly ITemplateCheck[] _checks;

    /// <param name="folders">The folders of the content, the first on top.</param>
    /// <param name="more">Checks that need to know something.</param>
    public TemplateChecker(IReadOnlyList<string> folders, params ITemplateCheck[] more)
    {
        _checks = [.. FindChecks(), .. more];
        _folders = folders;
        _files = FileContent.AddTo(_content, folders);
        // Knows the fonts.
        _ = new TextSystem(_content, _files);
    }

    /// <summary>Everything that is wrong, in the order of files and lines.</summary>
    public IReadOnlyList<TemplateProblem> Run()
    {
        // A mistake found here ends the run and is the whole result. This needs a first folder, so
        // the list can't be empty.
        if (Looks.Check(_folders[0]) is { } mistake)
            return [mistake];
        foreach (var type in _files.Records)
        foreach (var address in _files.List(type))
            RecordOf(type, address);
        foreach (var address in _files.List(typeof(SceneObject)))
        {
            if (TreeOf(address) is not { } tree)
                continue;
            // The source can't be null here: TreeOf gives a tree only where SourceOf gave a
            // source, and that one is kept.
            if (SourceOf(address)!.Root.Attribute("project") is { } project && !TypeIndex.Knows(project.Value))
                _report.Add(project, $"there is no project {project.Value}");
            // Has to come before the checks, which are to see the values of the fields.
            tree.Fill(this, _report);
            var findings = new TemplateFindings(tree, _report);
            foreach (var check in _checks)
                check.Check(tree.Root, findings);
        }
        CheckPictures();
        return [.. _report.Problems.OrderBy(problem => problem.File).ThenBy(problem => problem.Line)];
    }

    /// <summary>Writes all mistakes, one a line, and returns the exit code for a build.</summary>
    public static int Report(IReadOnlyList<string> folders, TextWriter to)
    {
        var problems = new TemplateChecker(folders).Run();
        foreach (var problem in problems)
            to.WriteLine(problem);
        // Warnings alone still give 0, as does an empty list; a single error gives 1.
        return problems.All(problem => problem.IsWarning) ? 0 : 1;
    }

    /// <summary>Whether there is such an asset at the address.</summary>
    public bool Has(Type type, string address) => _files.Locate(address, type, out _);

    bool ITemplateReferences.IsAsset(Type type) => _files.Knows(type);

    /// <summary>
    /// The result says whether the file exists, the asset what could be made of it. A record with
    /// broken XML gives true and null: Read has reported it, and the field that names it adds no
    /// second problem.
    /// </summary>
    bool ITemplateReferences.TryFindAsset(Type type, string address, out object? asset)
    {
        asset = _files.Records.Contains(type)
            ? RecordOf(type, address)
            : _content.StandIns.GetValueOrDefault(type)?.Invoke();
        return _files.Locate(address, type, out _);
    }

    /// <summary>
    /// Builds the tree if need be, but leaves filling it to Run.
    /// </summary>
    SceneObject? ITemplateReferences.FindTemplate(string address) => TreeOf(address)?.Root;

    /// <summary>
    /// Takes checks with a public constructor without parameters. One that needs arguments isn't
    /// found here and has to be handed to the checker's constructor.
    /// </summary>
    private static ITemplateCheck[] FindChecks() =>
        [
            .. from type in TypeIndex.AllOf(typeof(ITemplateCheck))
            where type is { IsAbstract: false, IsInterface: false } && type.GetConstructor(Type.EmptyTypes) is not null
            select (ITemplateCheck)Activator.CreateInstance(type, nonPublic: true)!,
        ];

    // Those that people draw: what is made of packages was read when it was made.
    private void CheckPictures()
    {
        foreach (var file in _files.FindHidden().Distinct())
            _report.Add(
                new TemplateProblem(
                    file,
                    1,
                    "a file beside it differs only in its ending, and is taken instead",
                    IsWarning: true
                )
            );
        foreach (var address in _files.List(typeof(Texture)))
        {
            _files.Locate(address, typeof(Texture), out var found);
            var file = found[0].InternalId;
            // Only a picture whose winning file lies in the first folder is read.
            if (!file.StartsWith(_folders[0], StringComparison.Ordinal))
                continue;
            try
            {
                using var stream = File.OpenRead(file);
                // Reading is the whole test, so the texture is destroyed at once.
                FileContent.ReadTexture(address, stream).Destroy();
            }
            catch (Exception error)
            {
                var line = (error.GetBaseException() as XmlException)?.LineNumber ?? 1;
                _report.Add(new TemplateProblem(file, line, $"The picture can't be read: {error.Message}"));
            }
        }
    }

    /// <summary>
    /// Hands SourceOf to the tree, so that other templates it asks for come from the same store. A
    /// failure isn't kept here, but _sources keeps the null, so the file is neither read nor
    /// reported again.
    /// </summary>
    private TemplateTree? TreeOf(string address)
    {
        if (_trees.TryGetValue(address, out var known))
            return known;
        return SourceOf(address) is null ? null : _trees[address] = new TemplateTree(address, SourceOf, _report);
    }

    private StageItem? RecordOf(Type type, string address)
    {
        // TryGetValue tells a kept null from an address that nobody has asked for yet.
        if (!_records.TryGetValue((type, address), out var record))
            _records[(type, address)] = record = Read(address, type)?.ToRecord(type, this, _report);
        return record;
    }

    private TemplateSource? SourceOf(string address)
    {
        if (!_sources.TryGetValue(address, out var source))
            _sources[address] = source = Read(address, typeof(SceneObject));
        return source;
    }

    /// <summary>
    /// Null has two causes: there is no such file, which is left to the caller to report, or its
    /// XML is broken, which is reported here with its line. Other exceptions pass through.
    /// </summary>
    private TemplateSource? Read(string address, Type type)
    {
        if (!_files.Locate(address, type, out var found))
            return null;
        var file = found[0].InternalId;
        try
        {
            return TemplateSource.Read(address, file);
        }
        catch (XmlException error)
        {
            _report.Add(new TemplateProblem(file, error.LineNumber, error.Message));
            return null;
        }
    }
}
