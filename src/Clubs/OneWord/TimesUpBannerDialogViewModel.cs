namespace Lexaloo.Clubs;

/// <summary>Says that the time is up, and goes by itself.</summary>
public sealed class TimesUpBannerDialogViewModel : DialogViewModelBase
{
    private const float Seconds = 1.6f;

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        StartRoutine(CloseSoon());
    }

    private IEnumerator<object?> CloseSoon()
    {
        yield return Wait.Seconds(Seconds);
        Close();
    }
}
