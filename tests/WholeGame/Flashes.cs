using Lightbox;
using static System.FormattableString;

namespace Lexaloo.Tests;

/// <summary>
/// Looks at each frame of a game for what the player could read for a moment only, and for what was gone for a moment and
/// came back. Pictures without words and empty pages are for somebody who looks.
/// </summary>
internal sealed class Flashes : IDisposable
{
    /// <summary>In seconds. Nobody reads faster.</summary>
    private const double Short = 0.4;

    private const double Passing = 0.1;

    /// <summary>What is fainter is on its way in or out.</summary>
    private const float Readable = 0.6f;

    /// <summary>What is lower hasn't grown yet.</summary>
    private const float Least = 4;

    private readonly TestGame _game;
    private readonly Dictionary<(string Screen, string Text), double> _shown = [];
    private readonly Dictionary<(string Screen, string Text), double> _left = [];
    private readonly List<Flash> _found = [];
    private double _now;
    private int? _changes;

    public Flashes(TestGame game)
    {
        _game = game;
        game.Stage.Passing += Pass;
        game.Stage.Passed += Look;
        Look();
        // How long that has been there doesn't matter.
        foreach (var text in _shown.Keys.ToArray())
            _shown[text] = double.NegativeInfinity;
    }

    /// <summary>What the player does meanwhile.</summary>
    public string Deed { get; set; } = "";

    /// <summary>Whoever leaves before that makes a flash of what has just come.</summary>
    public bool IsAllRead => _shown.Values.All(since => _now - since >= Short);

    /// <summary>A line for each screen and moment, with some of its words.</summary>
    /// <param name="except">Screens that may flash.</param>
    public string Describe(params IReadOnlyCollection<string> except) => string.Join('\n', Find(except));

    private IEnumerable<string> Find(IReadOnlyCollection<string> except) =>
        _found
            .Where(flash => !except.Contains(flash.Screen) && !IsPassingPanel(flash))
            .GroupBy(static flash => (flash.Deed, flash.Screen, flash.IsGap, Math.Round(flash.At, 1)))
            .Select(static group =>
                Invariant(
                    $"{group.Key.Deed}: {group.Key.Screen} {(group.Key.IsGap ? "is gone" : "shows")} for {group.Max(static one => one.Seconds):0.00} s: {string.Join(" | ", group.Select(static one => one.Text).Take(4))}"
                )
            );

    public void Dispose()
    {
        _game.Stage.Passing -= Pass;
        _game.Stage.Passed -= Look;
    }

    private void Pass(double seconds) => _now += seconds;

    private void Look()
    {
        if (_changes == _game.Stage.Stage.Changes)
            return;
        _changes = _game.Stage.Stage.Changes;
        var texts = Read();
        foreach (var (text, since) in _shown.Where(one => !texts.Contains(one.Key)).ToArray())
        {
            _shown.Remove(text);
            _left[text] = _now;
            Note(text, since, isGap: false);
        }
        foreach (var text in texts.Where(text => _shown.TryAdd(text, _now)))
        {
            if (_left.Remove(text, out var since))
                Note(text, since, isGap: true);
        }
    }

    private void Note((string Screen, string Text) what, double since, bool isGap)
    {
        if (_now - since < Short)
            _found.Add(new(Deed, what.Screen, what.Text, isGap, since, _now - since));
    }

    /// <summary>On the way from the first tab to the last one all others pass by.</summary>
    private static bool IsPassingPanel(Flash flash) =>
        flash.Seconds < Passing && flash.Screen.EndsWith("Panel", StringComparison.Ordinal);

    /// <summary>Numbers may count, and single letters are tiles.</summary>
    private HashSet<(string Screen, string Text)> Read()
    {
        var found = new HashSet<(string, string)>();
        var stage = _game.Stage.Stage;
        StageSearch.Find(stage, item =>
        {
            if (
                item.Get<TextGraphic>() is { Text: var text }
                && text.Count(char.IsLetter) > 2
                && !text.Any(char.IsDigit)
                && Group.AlphaIn(item) > Readable
                && StageTouch.AreaOf(item).Size.Y > Least
                && StageSight.IsInSight(stage, item)
            )
                found.Add((ScreenOf(item), text));
            return false;
        });
        return found;
    }

    private static string ScreenOf(SceneObject item)
    {
        var names = new List<string>();
        for (var at = item; at is not null; at = at.Parent)
            names.Insert(0, at.Name);
        var root = names.FindIndex(static name => name is "DialogRoot" or "Panels" or "GameboardRoot");
        return names[Math.Min(root + 1, names.Count - 1)];
    }

    private sealed record Flash(string Deed, string Screen, string Text, bool IsGap, double At, double Seconds);
}
