/*
 * Gives the template tests a temporary folder to write files into, and two types whose fields
 * templates can fill. Template puts a text where its address is looked up, under views and with
 * the ending .xml. Wiring has fields of many kinds and also keeps what happened to it, in
 * Neighbour and Edits.
 */
using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>A folder of templates, and of one picture, for the time of a test.</summary>
public sealed class Views : IDisposable
{
    /// <summary>
    /// Folder is initialized before the constructor's body runs, so Write has a path to work with.
    /// </summary>
    public Views() => Write("pictures/dot.svg", "<svg viewBox='0 0 2 2'><circle cx='1' cy='1' r='1'/></svg>");

    public string Folder { get; } = Directory.CreateTempSubdirectory("views").FullName;

    public void Write(string file, string text)
    {
        var path = Path.Combine(Folder, file);
        // An address such as "games/Cell" needs its folder first; one that exists already is no
        // problem.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public void Template(string address, string text) => Write($"views/{address}.xml", text);

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}

public sealed class Wiring : Component
{
    [Set]
    public string Text = "";

    [Set]
    public int? Number;

    [Set]
    public string[] Words = [];

    [Set]
    public Axes Axes;

    [Set]
    public SceneObject? Item;

    [Set]
    public Picture? Shown;

    [Set]
    public Motion? Moving;

    [Set]
    public SceneObject? Other;

    [Set]
    public Choice[] Choices = [];

    [Set]
    public Signal? OnTap;

    public SceneObject? Neighbour { get; private set; }

    public int Edits { get; private set; }

    protected override void OnEdited() => Edits++;

    /// <summary>
    /// Overwrites Text on purpose, so that a test can see whether attributes are applied after the
    /// reset.
    /// </summary>
    protected override void OnReset() => (Neighbour, Text) = (Object.Children.FirstOrDefault(), "reset");
}

public sealed class Choice
{
    [Set]
    public string State = "";

    [Set]
    private List<SceneObject> _parts = [];

    [Set]
    public SceneObject[] Items = [];

    [Set]
    public Signal? Picked;

    public IReadOnlyList<SceneObject> Parts => _parts;
}
