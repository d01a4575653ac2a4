using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets other binders bind one after the other.</summary>
public sealed class UITimedBindQueueBinder : UIBinderBase
{
    private Routine? _playing;

    /// <summary>Only while this is true, if it is set.</summary>
    [Set, Gives(typeof(bool))]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, RequireField]
    public UIBinderBase?[] BinderQueue { get; set; } = [];

    /// <summary>Seconds after each. Without them the next one follows at once, or when an animation is over.</summary>
    [Set]
    public float[] BindDurations { get; set; } = [];

    /// <summary>Seconds before the first.</summary>
    [Set]
    public float StartDelay { get; set; }

    protected override void OnBind()
    {
        // One that was cut off may play again.
        if (!Object.IsActive || _playing is { IsOver: false })
            return;
        if (string.IsNullOrEmpty(BindProperty.PropertyName) || GetPropertyValue<bool>(BindProperty))
            _playing = StartRoutine(Play());
    }

    private IEnumerator<object?> Play()
    {
        if (StartDelay > 0)
            yield return Wait.Seconds(StartDelay);
        for (var i = 0; i < BinderQueue.Length; i++)
        {
            var binder = BinderQueue[i];
            binder?.ForceBind();
            if (i < BindDurations.Length && BindDurations[i] > 0)
                yield return Wait.Seconds(BindDurations[i]);
            else
                while (binder is IAsynchronousBinder asynchronous && !asynchronous.IsBindComplete())
                    yield return Wait.Frame;
        }
    }
}
