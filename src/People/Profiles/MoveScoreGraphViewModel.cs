using System.Numerics;

namespace Lexaloo.People;

/// <summary>Draws how the points of a player's moves have developed, if need be beside those of another.</summary>
public sealed class MoveScoreGraphViewModel : ViewModelBase
{
    private const int PointsOfLine = 5;

    private MoveScoreGraphModel _model = new([]);

    [Set, RequireField]
    public Box? GraphLineContainer { get; set; }

    public bool HasOpponent => _model.OpponentMoveScores is not null;
    public string MyAverageMoveScore => Format(_model.MyMoveScores);
    public string OpponentAverageMoveScore => Format(_model.OpponentMoveScores ?? []);
    public double TopGraphValue =>
        _model.MyMoveScores.Concat(_model.OpponentMoveScores ?? []).DefaultIfEmpty().Max() + 1;

    public double MiddleGraphValue => (TopGraphValue + BottomGraphValue) / 2;

    public double BottomGraphValue =>
        Math.Max(_model.MyMoveScores.Concat(_model.OpponentMoveScores ?? []).DefaultIfEmpty().Min() - 1, 0);

    public bool HasLines => MyLine.Count > 0 || OpponentLine.Count > 0;

    /// <summary>Nothing without five values.</summary>
    public IReadOnlyList<Vector3> MyLine => Draw(_model.MyMoveScores);
    public IReadOnlyList<Vector3> OpponentLine => Draw(_model.OpponentMoveScores ?? []);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out MoveScoreGraphModel model))
            return;
        _model = model;
        base.InitializeInternal(parent, data);
        LayoutPass.Now(GraphLineContainer!);
        NotifyEverything();
    }

    protected override void OnBoxChanged()
    {
        base.OnBoxChanged();
        NotifyEverything();
    }

    private static string Format(double[] scores) =>
        ComparedValue.AverageOf(scores.LastOrDefault())?.ToString("0.0", StringFormatUtility.Culture) ?? "–";

    private Vector3[] Draw(double[] values)
    {
        if (values.Length != PointsOfLine)
            return [];
        var area = GraphLineContainer!.Area;
        var unit = area.Height / (TopGraphValue - BottomGraphValue);
        return
        [
            .. values.Select(
                (value, i) =>
                    new Vector3(
                        area.X + area.Width * i / (PointsOfLine - 1),
                        area.Y + (float)((value - BottomGraphValue) * unit),
                        0
                    )
            ),
        ];
    }
}
