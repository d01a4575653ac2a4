/*
 * Remembers where a row or attribute stood, so that late problems can point there.
 */
using System.Xml;
using System.Xml.Linq;

namespace Lexaloo.App;

/// <summary>Where something was written.</summary>
internal readonly record struct Place(string File, int Line)
{
    /// <summary>
    /// Line is 0 unless the document was loaded with LoadOptions.SetLineInfo.
    /// </summary>
    public static Place Of(string file, XObject written) => new(file, ((IXmlLineInfo)written).LineNumber);

    public PackProblem Say(string problem) => new(File, Line, problem);

    public override string ToString() => $"{File}({Line})";
}
