using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>
/// The looks of the file "looks.xml" above the templates: <c>$ink</c> stands for a colour, and <c>look="title"</c> for
/// settings that many components share. What an element sets itself goes first.
/// </summary>
internal sealed partial class Looks
{
    private const string FileName = "looks.xml";

    private static readonly ConcurrentDictionary<string, Looks> Known = [];

    private readonly Dictionary<string, string> _colors = [];
    private readonly Dictionary<(string Component, string Name), XElement> _looks = [];

    private Looks(XElement root)
    {
        foreach (var entry in root.Elements())
            if (entry.Name.LocalName == "Color")
                _colors.Add(ValueOf(entry, "name"), ValueOf(entry, "value"));
            else
                _looks.Add((entry.Name.LocalName, ValueOf(entry, "look")), entry);
    }

    /// <summary>Writes out what the names in a template stand for. Unknown ones stay, and are found as mistakes.</summary>
    public static void Apply(XElement root, string file)
    {
        var folder = Path.GetDirectoryName(file);
        while (folder is not null && !File.Exists(Path.Combine(folder, FileName)))
            folder = Path.GetDirectoryName(folder);
        if (folder is not null)
            Known.GetOrAdd(folder, Read).Apply(root);
    }

    /// <returns>What is wrong in the file of a folder, from which all its templates would suffer; none if all is well.</returns>
    public static TemplateProblem? Check(string folder)
    {
        try
        {
            if (File.Exists(Path.Combine(folder, FileName)))
                Known.GetOrAdd(folder, Read);
            return null;
        }
        catch (Exception error) when (error is XmlException or ArgumentException)
        {
            var line = (error as XmlException)?.LineNumber ?? 1;
            return new TemplateProblem(Path.Combine(folder, FileName), line, error.Message);
        }
    }

    /// <summary>The files are read again when they are needed.</summary>
    public static void Forget() => Known.Clear();

    private static Looks Read(string folder) => new(XDocument.Load(Path.Combine(folder, FileName)).Root!);

    private void Apply(XElement root)
    {
        foreach (var element in root.DescendantsAndSelf())
        {
            var look = element.Attribute("look");
            if (look is not null && _looks.TryGetValue((element.Name.LocalName, look.Value), out var settings))
            {
                look.Remove();
                foreach (var setting in settings.Attributes())
                    if (setting.Name != "look" && element.Attribute(setting.Name) is null)
                        element.Add(new XAttribute(setting));
            }
            foreach (var attribute in element.Attributes())
                if (attribute.Value.Contains('$'))
                    attribute.Value = ColorName()
                        .Replace(attribute.Value, name => _colors.GetValueOrDefault(name.Groups[1].Value, name.Value));
        }
    }

    private static string ValueOf(XElement entry, string name) =>
        entry.Attribute(name)?.Value ?? throw new ArgumentException($"{entry} has no {name}.");

    [GeneratedRegex(@"\$([a-z][A-Za-z]*)\b")]
    private static partial Regex ColorName();
}
