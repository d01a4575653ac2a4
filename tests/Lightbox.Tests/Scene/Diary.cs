using Lightbox;

namespace Lexaloo.Tests.Scenes;

/// <summary>Notes its callbacks as "object.callback" in one list, and can do something in the middle of them.</summary>
public class Diary : Component, IStep
{
    public static List<string> Pages { get; } = [];

    [Set]
    public string Label = "";

    public Action<string>? During;

    public static string TakePages()
    {
        var text = string.Join(" ", Pages);
        Pages.Clear();
        return text;
    }

    public void Step() => Note("step");

    protected override void OnCreated() => Note("created");

    protected override void OnEnabled() => Note("enabled");

    protected override void OnStarted() => Note("started");

    protected override void OnDisabled() => Note("disabled");

    protected override void OnDestroyed() => Note("destroyed");

    private void Note(string callback)
    {
        Pages.Add($"{Name}{Label}.{callback}");
        During?.Invoke(callback);
    }
}
