using System.Xml;
using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>Collects what is wrong, with file and line.</summary>
internal sealed class TemplateReport
{
    private readonly HashSet<TemplateProblem> _problems = [];

    /// <summary>Each once, however often its template is used.</summary>
    public IReadOnlyCollection<TemplateProblem> Problems => _problems;

    public void Add(TemplateProblem problem) => _problems.Add(problem);

    public void Log()
    {
        foreach (var problem in _problems)
            HostLog.Error(problem.ToString());
    }

    public void Add(XObject at, string text, bool isWarning = false) =>
        _problems.Add(new(TemplateSource.FileOf(at), ((IXmlLineInfo)at).LineNumber, text, isWarning));
}
