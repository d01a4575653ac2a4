/*
 * Shows one short text, pops it in and takes it away again after a while. Say starts a routine
 * that shows the text, waits, and then either empties Text or calls Say for the text that follows.
 * Say and Dismiss both stop the last routine first, so an old wait can't clear a newer text.
 */
using System.Numerics;

namespace Lexaloo.Events;

/// <summary>Says a word over a puzzle for a moment.</summary>
public sealed class PuzzlePraiseViewModel : ViewModelBase
{
    private const float SmallestText = 0.4f;
    private const float PopSeconds = 0.25f;

    private static readonly string[] Praises =
    [
        "word_search_AmazingMomentAnimation",
        "word_search_GreatJobMomentAnimation",
        "word_search_KeepGoingAnimation",
        "word_search_YouGotThisMomentAnimation",
    ];

    private Routine? _routine;
    private Tween? _pop;

    public string Text { get; private set; } = "";

    public bool IsSaying => Text != "";

    /// <summary>One word of praise or the other.</summary>
    public void Praise() => Say(LocMain.Text(Praises[ModelRoot.Plenk.Get<Random>().Next(Praises.Length)]));

    /// <param name="next">Follows it.</param>
    public void Say(string text, float seconds = 1, string? next = null)
    {
        StopRoutine(_routine);
        _routine = StartRoutine(SayFor(text, seconds, next));
    }

    /// <summary>It would stand in the way.</summary>
    public void Dismiss()
    {
        StopRoutine(_routine);
        Show("");
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private IEnumerator<object?> SayFor(string text, float seconds, string? next)
    {
        Show(text);
        // A pop still under way would go on scaling the new text. It ends first, and the scale
        // goes back to one, which is where the next pop has to arrive from 0.4.
        _pop?.Kill();
        Place.LocalScale = Vector3.One;
        _pop = Place.ScaleTo(SmallestText, PopSeconds).From().Ease(Ease.OutBack).On(this);
        yield return Wait.Seconds(seconds);
        // The follower gets the same seconds and has none of its own, so the chain ends after two
        // texts.
        if (next is null)
            Show("");
        else
            Say(next, seconds);
    }

    private void Show(string text)
    {
        if (Text == text)
            return;
        Text = text;
        NotifyEverything();
    }
}
