using System.Numerics;
using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;
using static Lexaloo.Game.ProgressPointState;

namespace Lexaloo.Ui;

internal static class WidgetSamples
{
    [Sample]
    public static void Badges(ModelRoot root)
    {
        NotificationBadgeModel[] badges =
        [
            new() { BadgeDisplayType = BadgeDisplayType.Text, NumericValue = 3 },
            new() { BadgeDisplayType = BadgeDisplayType.Text, NumericValue = 150 },
            new() { BadgeDisplayType = BadgeDisplayType.BlankDot },
        ];
        foreach (var (index, badge) in badges.Index())
            Show("common/NotificationBadge", new(40 * (index - 1), 0), badge);
    }

    [Sample]
    public static void Prizes(ModelRoot root)
    {
        foreach (var (index, progress) in new[] { 0, 3, 7 }.Index())
            Show("common/PrizeBar", new(0, 60 * (1 - index)), progress, 7, PointsAt(progress));
    }

    [Sample]
    public static void TileWords(ModelRoot root)
    {
        foreach (var (index, word) in new[] { "OWL", "TOUCAN", "ARCHAEOPTERYX" }.Index())
        {
            var row = DesignScreen.Show(Content.Load<SceneObject>("common/TileWord").WaitInPlace()!);
            row.Box!.AnchoredPosition = new(-140, 50 * (1 - index));
            row.Get<TileWord>()!.SetWord(word, 12 * index);
        }
    }

    // Every other point has a prize.
    private static ProgressPointInfo[] PointsAt(int progress) =>
        [
            .. from point in Enumerable.Range(1, 7)
            select new ProgressPointInfo
            {
                ProgressPointState =
                    point % 2 == 0 ? Unrewarded
                    : point <= progress ? Completed
                    : Uncompleted,
            },
        ];

    private static void Show(string template, Vector2 at, params object?[] data)
    {
        var widget = DesignScreen.Show(Content.Load<SceneObject>(template).WaitInPlace()!);
        widget.Box!.AnchoredPosition = at;
        widget.Get<ViewModelBase>()!.Initialize(data);
    }
}
