/*
 * Shows one player's seat and animates its changes: points count up or down to a new value, the
 * turn mark fades, and the thinking sign is switched on or off.
 */
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>A player's picture, name and points.</summary>
internal sealed class SeatView(SceneObject seat)
{
    private const float CountSeconds = 0.5f;
    private const float FadeSeconds = 0.2f;

    private readonly Group _turn = seat.Find("Turn")!.Get<Group>()!;
    private readonly SceneObject _thinking = seat.Find("Thinking")!;
    private readonly Label _text = seat.TextOf("Points");
    private int _points;
    private int _shownPoints;
    private Tween? _counting;

    public int Points
    {
        set
        {
            // Setting the same points again leaves a running count alone.
            if (_points == value)
                return;
            _points = value;
            _counting?.Kill();
            // Starts from the number on the label, not from the old target: a count from 10 to 30
            // that is stopped at 18 goes on from 18.
            _counting = Tweens.Value(() => _shownPoints, Count, value, CountSeconds).On(_text);
        }
    }

    public bool HasTurn
    {
        set => _turn.FadeTo(value ? 1 : 0, FadeSeconds);
    }

    public bool IsThinking
    {
        set => _thinking.Active = value;
    }

    private void Count(int points)
    {
        _shownPoints = points;
        _text.Text = $"{points}";
    }
}
