using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Says for a moment that the time of a game or a puzzle is over, to whoever is there to read it.</summary>
public sealed class TimesUpBannerDialogViewModel : DialogViewModelBase
{
    private const float Seconds = 2;

    /// <summary>Longer than any such time is. Who has touched nothing since may have closed the laptop.</summary>
    private const float LongestThought = 200;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        CloseAfter(StartRoutine(WaitForReader()));
    }

    private static IEnumerator<object?> WaitForReader()
    {
        var begin = Clock.RealNow;
        for (var isAway = begin - Clock.LastInput > LongestThought; isAway; isAway = Clock.LastInput <= begin)
            yield return Wait.Seconds(Seconds / 4);
        yield return Wait.Seconds(Seconds);
    }
}
