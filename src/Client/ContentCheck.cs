using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Finds the mistakes in templates, rows and texts, and packs the latter two as the game reads them.</summary>
internal sealed class ContentCheck : IAppContent
{
    private readonly ContentPacker _packer = new(ContentFolders.All[0]);
    private readonly TemplateChecker _templates;

    private ContentCheck() =>
        _templates = new(ContentFolders.All, new NamesInTemplates(_packer), new ValuesInTexts(_packer));

    /// <summary>Writes all mistakes, one a line, and returns the exit code for a build.</summary>
    /// <param name="folder">Takes the files when nothing is wrong.</param>
    public static int Run(TextWriter output, string? folder = null) => new ContentCheck().Report(output, folder);

    bool IAppContent.HasClass(string name) => TypeIndex.Find(name) is not null;

    bool IAppContent.HasAddress(AddressKind kind, string address) =>
        _templates.Has(
            kind switch
            {
                AddressKind.Template => typeof(SceneObject),
                AddressKind.Sound => typeof(SoundClip),
                _ => typeof(Sprite),
            },
            address
        );

    bool IAppContent.HasSetting(string name) => Enum.TryParse<SettingsListItem>(name, out _);

    bool IAppContent.IsCounted(AchievementFact fact) => AchievementFacts.Knows(fact);

    private int Report(TextWriter output, string? folder)
    {
        var templates = _templates.Run();
        PackProblem[] others =
        [
            .. _packer.Check(this, KeysInCode.Find(typeof(ContentCheck).Assembly)),
            .. NamesInSources.Check(Path.Combine(ContentFolders.All[0], "..", "src"), _packer),
            .. DialogsWithoutRow(),
        ];
        foreach (var problem in templates.Concat<object>(others))
            output.WriteLine(problem);
        if (others.Length > 0 || templates.Any(static problem => !problem.IsWarning))
            return 1;
        if (folder is not null)
            Write(_packer.MakeFiles(), folder);
        return 0;
    }

    private IEnumerable<PackProblem> DialogsWithoutRow()
    {
        var known = _packer.Dialogs.ToHashSet();
        return from type in TypeIndex.AllOf(typeof(DialogViewModelBase))
            where !type.IsAbstract && !known.Contains(type.Name)
            select new PackProblem(type.Name, 1, $"no ProtoDialog row names {type.FullName}, so it can't open");
    }

    // What didn't change keeps its time stamp.
    private static void Write(Dictionary<string, byte[]> files, string folder)
    {
        foreach (var (path, bytes) in files)
        {
            var file = Path.Combine(folder, path);
            if (File.Exists(file) && bytes.AsSpan().SequenceEqual(File.ReadAllBytes(file)))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllBytes(file, bytes);
        }
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            if (!files.ContainsKey(Path.GetRelativePath(folder, file).Replace('\\', '/')))
                File.Delete(file);
        }
    }
}
