namespace Lexaloo.App;

/// <summary>Something wrong in rows or texts. Its text is in the form that builds and editors understand.</summary>
public sealed record PackProblem(string File, int Line, string Text)
{
    public override string ToString() => $"{File}({Line}): error CONTENT: {Text}";
}
