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

    /// <summary>The same for what one field says, in the file that set it.</summary>
    public void Error(StageItem at, TemplateField field, string text) => Add(at, text, isWarning: false, field);

    public void Warning(StageItem at, TemplateField field, string text) => Add(at, text, isWarning: true, field);

    /// <summary>Both were written in one file, and not one of them in a part or a base.</summary>
    public bool AreFromOneFile(StageItem a, StageItem b) => FileOf(a) == FileOf(b);

    private string? FileOf(StageItem item) => _tree.OriginOf(item) is { } origin ? TemplateSource.FileOf(origin) : null;

    private void Add(StageItem at, string text, bool isWarning, TemplateField? field = null)
    {
        if ((field is null ? _tree.OriginOf(at) : _tree.OriginOf(at, field.Member.Name)) is { } origin)
            _report.Add(origin, text, isWarning);
    }
}
