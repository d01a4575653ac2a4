namespace Lightbox;

/// <summary>Something wrong in a template. Its text is in the form that builds and editors understand.</summary>
public sealed record TemplateProblem(string File, int Line, string Text, bool IsWarning = false)
{
    public override string ToString() => $"{File}({Line}): {(IsWarning ? "warning" : "error")} TEMPLATE: {Text}";
}
