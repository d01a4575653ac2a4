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
    [InlineData("""<Label/><UILocLabelBinder locKey="race_tier" values="TierNumber"/>""", null)]
    [InlineData(
        """<Label/><UILocLabelBinder locKey="dialog_ok" values="TierNumber"/>""",
        "the text dialog_ok has no place for {tierNumber} or {number}"
    )]
    [InlineData(
        """<Label/><UILocLabelBinder locKey="race_tier"/>""",
        "the text race_tier gets no value for {tierNumber}"
    )]
    public void What_a_template_names_and_nobody_has_is_found(string component, string? problem)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "views"));
        File.WriteAllText(Path.Combine(_folder, "views", "Page.xml"), $"<Template>\n{component}</Template>");
        var content = new ContentPacker(Path.Combine(Repository.Root, "assets"));
        var checker = new TemplateChecker([_folder], new NamesInTemplates(content), new ValuesInTexts(content));
        var found = checker.Run().Select(one => (one.Line, one.Text));
        Assert.Equal(problem is null ? [] : [(2, problem)], found);
    }
}
