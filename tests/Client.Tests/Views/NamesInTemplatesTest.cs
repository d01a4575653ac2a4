using Lexaloo.App;
using Lexaloo.Client;
using Lightbox;

namespace Lexaloo.Tests.Views;

public sealed class NamesInTemplatesTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("""<BasicButton soundIds="buttonTap noSound"/>""", "there is no ProtoSound noSound")]
    [InlineData("""<Label/><UILocLabelBinder locKey="dialog_ok"/>""", null)]
    [InlineData("""<Label/><UILocLabelBinder locKey="no_key"/>""", "there is no text no_key in the package Main")]
    [InlineData(
        """<Label/><UILocLabelBinder locPackage="Startup" locKey="dialog_ok"/>""",
        "there is no text dialog_ok in the package Startup"
    )]
    public void What_a_template_names_and_nobody_has_is_found(string component, string? problem)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "views"));
        File.WriteAllText(Path.Combine(_folder, "views", "Page.xml"), $"<Template>\n{component}</Template>");
        var check = new NamesInTemplates(new ContentPacker(Path.Combine(Repository.Root, "assets")));
        var found = new TemplateChecker([_folder], check).Run().Select(one => (one.Line, one.Text));
        Assert.Equal(problem is null ? [] : [(2, problem)], found);
    }
}
