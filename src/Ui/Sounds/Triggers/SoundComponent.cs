using System.Collections;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A component that has the sound system do something at the moments of its object's life.</summary>
public abstract class SoundComponent : WidgetBase, IAppNotices
{
    /// <summary>None while there is no sound.</summary>
    protected static SoundSystem? SoundSystem => ModelRoot?.Find<SoundSystem>();

    /// <summary>Nothing has to sound when the game ends and all objects go.</summary>
    protected bool IsGameShuttingDown { get; private set; }

    void IAppNotices.OnQuit() => IsGameShuttingDown = true;

    /// <summary>Does it now, or so many seconds after the object was enabled.</summary>
    protected void DoAfter(float seconds, Action action)
    {
        seconds += SoundSystem?.Config.DelayOnEnable ?? 0;
        if (seconds > 0)
            StartRoutine(Later());
        else
            action();

        IEnumerator Later()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }
}
