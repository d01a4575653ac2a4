using Brisko.Core.QLogger;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What the player sees until the game is there: how far it is, or in plain words why it stopped.</summary>
public sealed class LoadingScreenViewModel : ViewModelBase, IStep
{
    // Its camera lies below all screens, or above all but the banners.
    private const int Ground = -1;
    private const int Top = 65;

    /// <summary>Of what is left of a step, so much is done in a second.</summary>
    private const float Haste = 6;

    private readonly TaskCompletionSource _never = new();
    private float _next;
    private TaskCompletionSource _tryAgain = new();

    /// <summary>Moves the logo; none while it stands still.</summary>
    [Set]
    public ClipPlayer? LogoAnimation { get; set; }

    [Set, RequireField]
    public Camera? Camera { get; set; }

    /// <summary>Whether home gets ready behind it.</summary>
    public bool HidesHome
    {
        get;
        set
        {
            field = value;
            PutInPlace();
        }
    }

    public bool IsSplashOver => LogoAnimation.OrNull() is not { IsPlaying: true };

    /// <summary>None while all goes well.</summary>
    public StartProblem? Problem { get; private set; }

    public LocKey? ErrorTitle => Problem?.Title;

    public LocKey? ErrorText => Problem?.Text;

    public IReadOnlyDictionary<string, object?>? ErrorValues => Problem?.Values;

    public string ErrorSign => Problem?.Sign ?? "";

    public bool IsStopped => Problem is not null;

    public bool CanTryAgain => Problem is { CanTryAgain: true };

    public LocKey Doing { get; private set; } = LocStartup.LoadingContentTier0;

    public IReadOnlyDictionary<string, object?>? DoingReplacements { get; private set; }

    /// <summary>From 0 to 1. It runs towards what will be done next, and so never stands still.</summary>
    public float Progress { get; private set; }

    /// <summary>Empty when nobody knows how much there is to do.</summary>
    public string Percent { get; private set; } = "";

    /// <param name="progress">From 0 to 1: how far the game will be next; no number when nobody knows.</param>
    public void UpdateProgress(LocKey key, float progress, IReadOnlyDictionary<string, object?>? replacements = null)
    {
        (Doing, DoingReplacements) = (key, replacements);
        _next = progress;
        if (float.IsNaN(progress))
            ShowProgress(0);
        Notify(nameof(DoingReplacements), nameof(Doing));
    }

    /// <summary>The game is there.</summary>
    public void Fill() => ShowProgress(_next = 1);

    void IStep.Step()
    {
        if (Progress != _next && !float.IsNaN(_next))
            ShowProgress(
                MathF.Abs(_next - Progress) < 0.002f
                    ? _next
                    : float.Lerp(Progress, _next, 1 - MathF.Exp(-Haste * Clock.Delta))
            );
    }

    /// <summary>Says what went wrong. Ends when the player wants to try again, which not every problem lets him.</summary>
    public Task HandleException(Exception error)
    {
        Log<LoadingScreenViewModel>.Error(error, "The start has stopped");
        Show(StartProblem.Of(error));
        return CanTryAgain ? _tryAgain.Task : _never.Task;
    }

    /// <summary>Says what is missing, or with none that all goes on.</summary>
    public void Show(StartProblem? problem)
    {
        if (Problem == problem)
            return;
        Problem = problem;
        PutInPlace();
        // What stands on the sheet hears nothing before the sheet is there.
        Notify(
            nameof(IsStopped),
            nameof(ErrorTitle),
            nameof(ErrorValues),
            nameof(ErrorText),
            nameof(ErrorSign),
            nameof(CanTryAgain)
        );
    }

    public void OnTryAgain()
    {
        Show(null);
        var wish = _tryAgain;
        _tryAgain = new TaskCompletionSource();
        wish.TrySetResult();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Initialize();
    }

    /// <summary>The title may lie over it already when something goes wrong.</summary>
    private void PutInPlace() => Camera.OrNull()?.Depth = IsStopped || HidesHome ? Top : Ground;

    private void ShowProgress(float progress)
    {
        Progress = progress;
        Percent = float.IsNaN(_next) ? "" : StringFormatUtility.FormatPercent(progress);
        Notify(nameof(Progress), nameof(Percent));
    }

    private void Notify(params string[] properties)
    {
        foreach (var property in properties)
            NotifyPropertyChanged(property);
    }
}
