using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Templates and other content that a test writes, over that of the game.</summary>
public sealed class TestViews : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("views").FullName;

    public TestViews(TestStage stage)
    {
        var content = stage.Stage.Content;
        var (locators, providers) = (content.Locators.ToArray(), content.Providers.ToArray());
        content.Locators.Clear();
        content.Providers.Clear();
        FileContent
            .AddTo(content, [_folder, .. ContentFolders.All])
            .Add(new(typeof(FontAsset), "font", [".ttf", ".otf"]));
        // Those asked first win.
        content.Locators.AddRange(locators);
        content.Providers.AddRange(providers);
    }

    public void Write(string file, string text)
    {
        var path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public void Template(string address, string text) => Write($"views/{address}.xml", text);

    /// <summary>What the build would say of them alone, as "Page(3): error: text".</summary>
    public string[] Check() =>
        [
            .. from problem in new TemplateChecker([_folder]).Run()
            let file = Path.GetFileNameWithoutExtension(problem.File)
            select $"{file}({problem.Line}): {(problem.IsWarning ? "warning" : "error")}: {problem.Text}",
        ];

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
