using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Plays clips of a puppet one after the other, once in its life.</summary>
public sealed class RigAnimationSequencer : Component
{
    /// <summary>Without one, the puppet of its own object.</summary>
    [Set]
    public Puppet? Target { get; set; }

    [Set]
    public bool Autoplay { get; set; }

    /// <summary>Each step waits only for its own delay.</summary>
    [Set]
    public bool Parallel { get; set; }

    [Set]
    public RigAnimationSequencerStep[] Animations { get; set; } = [];

    /// <summary>Tells the end after a fixed time, whatever still plays.</summary>
    [Set]
    public bool CallOnCompleteAfterDelay { get; set; }

    [Set]
    public float OnCompleteDelay { get; set; }

    [Set]
    public Signal OnComplete { get; set; } = new();

    public bool IsPlaying { get; private set; }

    public void Play()
    {
        if (IsPlaying)
            return;
        IsPlaying = true;
        var last = QueueAll();
        if (CallOnCompleteAfterDelay)
            StartRoutine(CompleteLater());
        else if (last is not null)
            last.Completed += OnComplete.Raise;
        else
            OnComplete.Raise();
    }

    protected override void OnCreated() => Target ??= Object.Get<Puppet>();

    protected override void OnStarted()
    {
        if (Autoplay)
            Play();
    }

    private PuppetTurn? QueueAll()
    {
        PuppetTurn? last = null;
        var sum = 0f;
        foreach (var step in Animations)
        {
            if (Target?.FindClip(step.AnimName) is not { } clip)
            {
                Log<RigAnimationSequencer>.Warn($"Cannot find animation named {step.AnimName}. Skipping.");
                continue;
            }
            last = Target.Queue(0, clip, step.Loop, Parallel ? step.Delay : sum + step.Delay);
            sum += clip.Length + step.Delay;
        }
        return last;
    }

    private IEnumerator<object?> CompleteLater()
    {
        yield return Wait.Seconds(OnCompleteDelay);
        OnComplete.Raise();
    }
}
