using Brisko.Content.QLocalization;
using Brisko.Core.Util;
using Lexaloo.App;

namespace Lexaloo.Tests.App;

public sealed class TextPackerTest : IDisposable
{
    private static readonly string[] Languages = ["en", "fr", "it", "de", "es", "pt"];

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("without a colon", "a key, a colon and a text are expected")]
    [InlineData("one (femininish): Eins", "femininish are no labels")]
    [InlineData("one: Eins\n  many: Viele", "many are no labels", 2)]
    [InlineData("hello: {0}, hallo {name}", "placeholders are either numbers or names")]
    [InlineData("hello: Hallo {nam}", "{nam} isn't in this text as it stands in ENGLISH(1)")]
    [InlineData("hello: Hallo", "{name} is missing, which stands in ENGLISH(1)")]
    [InlineData("hello: Hallo\nhello: Moin", "hello has a text already: FILE(1)", 2)]
    public void Mistakes_are_named_with_their_place(string text, string problem, int line = 1)
    {
        foreach (var language in Languages)
            Write(language, "Else.txt", "hello: Hi {name}\none: One");
        var file = Write("de", "Else.txt", text);
        var problems = new TextPacker(_folder).Check().Where(found => found.File == file);
        var named = problem.Replace("FILE", file).Replace("ENGLISH", Path.Combine(_folder, "en", "Else.txt"));
        Assert.Equal(new PackProblem(file, line, named), problems.First());
    }

    [Fact]
    public void Each_language_has_every_text()
    {
        foreach (var language in Languages.Except(["it"]))
            Write(language, "Friends.txt", "friends: …");
        var problem = Assert.Single(new TextPacker(_folder).Check());
        Assert.Equal("friends has no text in the language it", problem.Text);
    }

    [Fact]
    public void Texts_take_names_numbers_and_other_forms()
    {
        Write(
            "en",
            "A.txt",
            "package: Count\n# For lists.\nday: day\n  plural: days\nleft: {count} {unit} left,\\n{count}!"
        );
        var package = new TextPacker(_folder).Packages.Single().Package;
        var translator = new Translator(
            new TranslatorSettings(new LocaleSelector())
            {
                GetLocaleFiles = static _ => ["Count"],
                FindResource = _ =>
                {
                    var file = new MemoryStream();
                    StringBinarySerializer.Serialize(file, package);
                    file.Position = 0;
                    return Result<Stream, LoadError>.Success(file);
                },
            },
            new LocalizationSettings()
        );
        translator.ReloadStrings();
        var values = new Dictionary<string, object?> { ["count"] = 3, ["unit"] = translator.TK("Count", "day", 3) };
        Assert.Equal("3 days left,\n3!", translator.TNamed("Count", "left", values));
    }

    private string Write(string language, string name, string texts)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, language)).FullName, name);
        File.WriteAllText(file, texts);
        return file;
    }
}
