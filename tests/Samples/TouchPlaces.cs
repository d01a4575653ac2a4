using System.Numerics;
using Lexaloo.Board;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

/// <summary>
/// Where each button lies from left to right, and how large it is. How far down it lies depends on what stands above it,
/// which may come in another number each time.
/// </summary>
internal sealed class TouchPlaces
{
    private const float Tolerance = 1.5f;

    /// <summary>What a window that gets another size leaves as it is, by a part of its path.</summary>
    private static readonly (string Path, string Why)[] Exceptions =
    [
        ("/BonusSquare/Tooltip/", "It stays at its square. A larger board has room for it at another."),
    ];

    private readonly SortedSet<string> _screens = [];

    /// <summary>By their paths and words.</summary>
    private readonly Dictionary<string, Vector3> _places = [];

    public TouchPlaces(TestStage stage)
    {
        foreach (var button in stage.Stage.Roots.SelectMany(static root => root.Below<BasicButtonBase>()))
        {
            var item = button.Object;
            // What stands by itself on the canvas of a sample has no place on a screen.
            if (
                button.IsOn
                && item.IsShown
                && (item.Above<ScreenArea>() is not null || item.Above<DialogBase>() is not null)
                && item.Below<Graphic>().Any(static graphic => graphic.Depth >= 0)
                && !Array.Exists(Exceptions, exception => item.Path.Contains(exception.Path, StringComparison.Ordinal))
            )
            {
                var area = StageTouch.AreaOf(item);
                var words = string.Join(' ', item.Below<TextGraphic>().Select(static text => text.Text));
                _places[$"{item.Path} \"{words}\""] = new(area.X, area.Width, area.Height);
                _screens.Add(
                    (
                        item.Above<DialogBase>()
                        ?? item.Above<ScreenViewModel>()
                        ?? item.Above<BoardFitter>() as Component
                    )?.Name
                        ?? ""
                );
            }
        }
    }

    /// <summary>The panels, dialogs and boards that have some.</summary>
    public string Screens => string.Join(' ', _screens);

    /// <summary>A line for each button that both have in another place, or in another size.</summary>
    public IEnumerable<string> FindMoved(TouchPlaces other) =>
        from pair in _places
        where other._places.TryGetValue(pair.Key, out var there) && Vector3.Distance(pair.Value, there) > Tolerance
        select $"{pair.Key}: {pair.Value:0} and {other._places[pair.Key]:0}";
}
