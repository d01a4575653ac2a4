using System.Collections;
using System.Numerics;

namespace Lexaloo.Board;

/// <summary>Names the words of a staged move until the next touch, beside the place that was tapped.</summary>
public sealed class StagedMoveWordsFormedViewModel : ViewModelBase, IStep
{
    private const float PopSeconds = 0.15f;
    private const float Distance = 12;

    // The letters between are still to be read.
    private const float DistanceBelow = 32;

    private Action? _onDisabled;
    private Sequence? _sequence;
    private bool _isTouched;

    /// <summary>Fades with it.</summary>
    [Set, RequireField]
    public Group? WordsFormedInfoGroup { get; set; }

    /// <summary>The widget stays within.</summary>
    [Set, RequireField]
    public Box? Window { get; set; }

    public string Words { get; private set; } = "";

    public string HeaderLocKey { get; private set; } = "";

    public bool IsValid { get; private set; }

    /// <param name="icon">What was tapped.</param>
    /// <param name="onDisabled">Comes when it begins to close.</param>
    public void Enable(Box icon, Action onDisabled)
    {
        _sequence?.Kill(complete: true);
        (_onDisabled, _isTouched) = (onDisabled, true);
        WordsFormedInfoGroup!.Alpha = 0;
        Object.Active = true;
        StartRoutine(Appear(icon));
    }

    // The touch that opened it doesn't count.
    void IStep.Step()
    {
        var wasTouched = _isTouched;
        _isTouched = Touches.Count > 0;
        if (_isTouched && !wasTouched)
            Disable();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<StagedMoveInfoWidget>(data, out var info))
            return;
        Words = string.Join(" + ", info.Words);
        HeaderLocKey = (info.Valid ? "valid_word_" : "invalid_word_") + (info.Words.Count > 1 ? "plural" : "singular");
        IsValid = info.Valid;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private IEnumerator Appear(Box icon)
    {
        // Until then nobody knows its size.
        yield return Wait.Frame;
        StandBeside(icon);
        _sequence = new Sequence()
            .Append(Place.ScaleTo(1, PopSeconds).Ease(Ease.OutBack).From(Vector3.Zero))
            .Join(WordsFormedInfoGroup!.FadeTo(1, PopSeconds));
    }

    private void Disable()
    {
        if (_onDisabled is not { } tell)
            return;
        _onDisabled = null;
        _sequence?.Kill(complete: true);
        tell();
        _sequence = new Sequence()
            .Append(Place.ScaleTo(0, PopSeconds).Ease(Ease.Linear))
            .Join(WordsFormedInfoGroup!.FadeTo(0, PopSeconds))
            .Call(() => Object.Active = false);
    }

    /// <summary>Above it, where it hides no letter, else below; and to the right, if that is wide enough.</summary>
    private void StandBeside(Box icon)
    {
        var window = Window!.Area;
        var at = Window.ToLocal(icon.Position).AsVector2();
        var size = Box!.Area.Size;
        var isAbove = at.Y + Distance + size.Y <= window.Top;
        Box.Pivot = new(Math.Clamp((at.X + size.X - window.Right) / size.X, 0, 1), isAbove ? 0 : 1);
        Box.Position = Window.ToWorld(new(at.X, at.Y + (isAbove ? Distance : -DistanceBelow), 0));
    }
}
