namespace Lightbox;

/// <summary>Raises events so that one listener that throws is logged and the others are still called.</summary>
internal static class Listeners
{
    public static void Call(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                HostLog.Exception(error, listener.Target as StageItem);
            }
        }
    }

    public static void Call<T>(Action<T>? listeners, T value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(value);
            }
            catch (Exception error)
            {
                HostLog.Exception(error, listener.Target as StageItem);
            }
        }
    }
}
