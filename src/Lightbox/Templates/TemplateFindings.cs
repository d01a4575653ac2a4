using Lightbox.Templates;

namespace Lightbox;

/// <summary>Takes what a check finds in one template.</summary>
public sealed class TemplateFindings
{
    private readonly TemplateTree _tree;
    private readonly TemplateReport _report;

    internal TemplateFindings(TemplateTree tree, TemplateReport report) => (_tree, _report) = (tree, report);

    /// <summary>Fails the build.</summary>
    public void Error(StageItem at, string text) => Add(at, text, isWarning: false);

    public void Warning(StageItem at, string text) => Add(at, text, isWarning: true);

    private void Add(StageItem at, string text, bool isWarning)
    {
        if (_tree.OriginOf(at) is { } origin)
            _report.Add(origin, text, isWarning);
    }
}
