using System.Text.RegularExpressions;
using Lexaloo.App;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Client;

/// <summary>The texts and sounds that code names where it needs them are there. Only a checkout has the code.</summary>
internal static partial class NamesInSources
{
    public static IEnumerable<PackProblem> Check(string folder, ContentPacker content)
    {
        if (!Directory.Exists(folder))
            yield break;
        foreach (var file in Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
        {
            var lines = File.ReadAllLines(file);
            for (var i = 0; i < lines.Length; i++)
            {
                foreach (Match found in MainText().Matches(lines[i]))
                {
                    var key = found.Groups[1].Value;
                    if (!content.HasText(LocMain.Package, key))
                        yield return new(file, i + 1, $"there is no text {key} in the package {LocMain.Package}");
                }
                foreach (Match found in PlayedSound().Matches(lines[i]))
                foreach (Capture id in found.Groups["id"].Captures)
                    if (!content.HasRow(typeof(ProtoSound), id.Value))
                        yield return new(file, i + 1, $"there is no {nameof(ProtoSound)} {id.Value}");
            }
        }
    }

    [GeneratedRegex("""\bLocMain\.(?:Text|NamedText|Noun|Key)\("([^"]+)"[,)]""")]
    private static partial Regex MainText();

    /// <summary>One id, or one of two.</summary>
    [GeneratedRegex("""\bOnAudioEvent\((?:[^"$?]+\? "(?<id>\w+)" : )?"(?<id>\w+)"[,)]""")]
    private static partial Regex PlayedSound();
}
