namespace Lightbox;

/// <summary>Tells the components on the stage what happens to the app as a whole.</summary>
internal sealed class AppNotices(Stage stage)
{
    public void Pause(bool paused)
    {
        stage.Mixer.IsResting = paused;
        Tell(listener => listener.OnPause(paused));
        // The system may end a paused app without another word.
        if (paused)
            stage.Host.Preferences.Save();
    }

    public void Focus(bool focused)
    {
        // What the player holds would hang on the pointer when the app comes back.
        if (!focused)
            stage.Pointers.CancelAll();
        stage.Host.IsInFront = focused;
        // The notices have called the player, and here he is.
        if (focused)
            stage.Host.Notices.WithdrawAll();
        Tell(listener => listener.OnFocus(focused));
    }

    /// <inheritdoc cref="IAppNotices.Finish"/>
    public bool Finish()
    {
        var isDone = true;
        Tell(listener => isDone &= listener.Finish());
        return isDone;
    }

    public void Quit()
    {
        Tell(static listener => listener.OnQuit());
        stage.Host.Preferences.Save();
    }

    public void LowMemory() => Tell(static listener => listener.OnLowMemory());

    public void OpenedByLink(string link) => Tell(listener => listener.OnOpenedByLink(link));

    private void Tell(Action<IAppNotices> notice)
    {
        stage.MakeCurrent();
        stage.LongWork.Finish();
        foreach (var root in stage.Roots.ToArray())
        {
            foreach (var listener in root.Below<IAppNotices>())
            {
                if (listener is not Component { IsOn: true } component)
                    continue;
                try
                {
                    notice(listener);
                }
                catch (Exception error)
                {
                    HostLog.Exception(error, component);
                }
            }
        }
    }
}
