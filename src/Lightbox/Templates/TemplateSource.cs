using System.Xml.Linq;

namespace Lightbox.Templates;

/// <summary>The text of a template, parsed but not yet understood.</summary>
internal sealed class TemplateSource
{
    private TemplateSource(string address, XElement root)
    {
        Address = address;
        Root = root;
    }

    public string Address { get; }
    public XElement Root { get; }

    /// <summary>The object that the template makes is called after its file.</summary>
    public string Name => Address[(Address.LastIndexOf('/') + 1)..];

    /// <summary>The templates whose objects become part of this one.</summary>
    public IEnumerable<string> Parts =>
        from element in Root.DescendantsAndSelf()
        let attribute = element == Root ? element.Attribute("base")
        : element.Name.LocalName == "Use" ? element.Attribute("template")
        : null
        where attribute is not null
        select attribute.Value;

    public static TemplateSource Read(string address, string file)
    {
        using var stream = File.OpenRead(file);
        var document = XDocument.Load(stream, LoadOptions.SetLineInfo);
        document.AddAnnotation(file);
        return new(address, document.Root!);
    }

    public static string FileOf(XObject at) => at.Document?.Annotation<string>() ?? "";
}
