using System.Xml;
using Lightbox.Templates;

namespace Lightbox;

/// <summary>Finds the mistakes in templates without running them.</summary>
public sealed class TemplateChecker : ITemplateReferences
{
    private readonly FolderLocator _files;
    private readonly ContentSystem _content = new(new StageContext());
    private readonly Dictionary<string, TemplateSource?> _sources = [];
    private readonly Dictionary<string, TemplateTree> _trees = [];
    private readonly TemplateReport _report = new();
    private readonly ITemplateCheck[] _checks = FindChecks();

    /// <param name="folders">The folders of the content, the first on top.</param>
    public TemplateChecker(IReadOnlyList<string> folders)
    {
        _files = FileContent.AddTo(_content, folders);
        // Knows the fonts.
        _ = new TextSystem(_content, _files);
    }

    /// <summary>Everything wrong in any template, in the order of files and lines.</summary>
    public IReadOnlyList<TemplateProblem> Run()
    {
        foreach (var address in _files.List(typeof(SceneObject)))
        {
            if (TreeOf(address) is not { } tree)
                continue;
            tree.Fill(this, _report);
            var findings = new TemplateFindings(tree, _report);
            foreach (var check in _checks)
                check.Check(tree.Root, findings);
        }
        return [.. _report.Problems.OrderBy(problem => problem.File).ThenBy(problem => problem.Line)];
    }

    /// <summary>Writes all mistakes, one a line, and returns the exit code for a build.</summary>
    public static int Report(IReadOnlyList<string> folders, TextWriter to)
    {
        var problems = new TemplateChecker(folders).Run();
        foreach (var problem in problems)
            to.WriteLine(problem);
        return problems.All(problem => problem.IsWarning) ? 0 : 1;
    }

    bool ITemplateReferences.IsAsset(Type type) => _files.Knows(type);

    bool ITemplateReferences.TryFindAsset(Type type, string address, out object? asset)
    {
        asset = _content.StandIns.GetValueOrDefault(type)?.Invoke();
        return _files.Locate(address, type, out _);
    }

    SceneObject? ITemplateReferences.FindTemplate(string address) => TreeOf(address)?.Root;

    private static ITemplateCheck[] FindChecks() =>
        [
            .. from type in TypeIndex.AllOf(typeof(ITemplateCheck))
            where type is { IsAbstract: false, IsInterface: false }
            select (ITemplateCheck)Activator.CreateInstance(type, nonPublic: true)!,
        ];

    private TemplateTree? TreeOf(string address)
    {
        if (_trees.TryGetValue(address, out var known))
            return known;
        return SourceOf(address) is null ? null : _trees[address] = new TemplateTree(address, SourceOf, _report);
    }

    private TemplateSource? SourceOf(string address)
    {
        if (_sources.TryGetValue(address, out var known))
            return known;
        if (!_files.Locate(address, typeof(SceneObject), out var found))
            return null;
        var file = found[0].InternalId;
        try
        {
            return _sources[address] = TemplateSource.Read(address, file);
        }
        catch (XmlException error)
        {
            _report.Add(new TemplateProblem(file, error.LineNumber, error.Message));
            return _sources[address] = null;
        }
    }
}
