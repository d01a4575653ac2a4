using System.Xml.Linq;
using System.Xml.Schema;
using Lightbox;

namespace Lexaloo.Tests.Views;

public class TemplateSchemaTest
{
    [Fact]
    public void It_accepts_every_template_of_the_game()
    {
        var schemas = new XmlSchemaSet();
        schemas.Add(null, TemplateSchema.Make().CreateReader());
        var folder = Path.Combine(Repository.Root, "assets", "views");
        var files = Directory.GetFiles(folder, "*.xml", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        foreach (var file in files)
            XDocument.Load(file).Validate(schemas, (_, e) => Assert.Fail($"{file}: {e.Message}"));
    }
}
