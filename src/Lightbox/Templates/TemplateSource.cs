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
        Looks.Apply(document.Root!, file);
        return new(address, document.Root!);
    }

    /// <summary>Reads the file away from the stage's thread, and goes on there.</summary>
    public static Task<TemplateSource> Read(string address, string file, ContentSystem content)
    {
        var read = new TaskCompletionSource<TemplateSource>();
        Task.Run(() =>
        {
            try
            {
                var source = Read(address, file);
                content.Run(() => read.SetResult(source));
            }
            catch (Exception error)
            {
                content.Run(() => read.SetException(error));
            }
        });
        return read.Task;
    }

    /// <summary>Takes the text for the fields of one asset instead of a tree of objects.</summary>
    public StageItem ToRecord(Type type, ITemplateReferences references, TemplateReport report)
    {
        var record = (StageItem)Activator.CreateInstance(type)!;
        record.Name = Address;
        if (Root.Name.LocalName != type.Name)
            report.Add(Root, $"this should be a {type.Name}");
        else
            new TemplateFields(owner: null, new TemplateScope(), references, report).Fill(Root, record);
        return record;
    }

    public static string FileOf(XObject at) => at.Document?.Annotation<string>() ?? "";
}
