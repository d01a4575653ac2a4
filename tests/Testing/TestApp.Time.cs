using Lightbox;

namespace Lexaloo.Tests;

/// <summary>How time passes: frame by frame, and never past an answer that is on its way.</summary>
public sealed partial class TestApp
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>An answer is on its way, or being read, or something is worked out beside the frames.</summary>
    private bool IsBusy => Connection.IsBusy || Answers?.Open > (_delays?.Waiting ?? 0) || Workers.AreBusy;

    /// <summary>Somebody goes on with the next frame, and may ask for more then.</summary>
    private bool HasWork => Stage.Stage.Context.HasWork;

    /// <summary>Lets time pass, frame by frame.</summary>
    public void Run(double seconds)
    {
        for (var frames = Math.Round(seconds / FrameSeconds); frames > 0; frames--)
            Frame(TimeSpan.FromSeconds(FrameSeconds));
    }

    /// <summary>Lets time pass at once, as for an app that lay in a pocket.</summary>
    public void Skip(TimeSpan time) => Frame(time);

    /// <summary>
    /// Waits for answers of the back end, which take as long as they take, and then for whatever else is on its way. The
    /// clock stands still.
    /// </summary>
    public void Until(Func<bool> condition)
    {
        WaitFor(condition);
        HearAnswers();
    }

    /// <summary>Runs frames until the task has ended, however it ends.</summary>
    public T Wait<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Answers come before time goes on, and whoever goes on with them does so, however busy the machine is.
    /// </summary>
    private void HearAnswers()
    {
        var patience = new Patience();
        while (IsBusy || HasWork)
        {
            WaitFor(() => !IsBusy);
            ThrowIfOver(patience);
            Frame(TimeSpan.Zero);
        }
    }

    private void WaitFor(Func<bool> condition)
    {
        var patience = new Patience();
        while (!condition())
        {
            _errors.AddRange(TestProcess.TakeErrors());
            FailForErrors();
            ThrowIfOver(patience);
            Frame(TimeSpan.Zero);
            Thread.Yield();
        }
    }

    private void ThrowIfOver(Patience patience)
    {
        if (patience.IsOver())
            throw new TimeoutException(
                "What the test waits for doesn't happen."
                    + (_madeLate.Count > 0 ? $" Asked for after the login: {string.Join(", ", _madeLate)}." : "")
                    + $" Shown is:\n{Stage.Describe()}"
            );
    }

    private void Frame(TimeSpan time)
    {
        if (time > TimeSpan.Zero)
            HearAnswers();
        Clock.Advance(time);
        _root.RealtimeScheduler.Update();
        _root.Update();
        if (IsBusy)
            Stage.StandStill();
        else
            Stage.Frame();
    }
}
