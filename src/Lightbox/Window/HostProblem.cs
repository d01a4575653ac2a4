namespace Lightbox;

/// <summary>The machine lacks something that the app can't do without; the message says what, in one line.</summary>
public sealed class HostProblem(string message) : Exception(message)
{
    /// <summary>Turns the failure to load a native library into its name.</summary>
    public static HostProblem? From(Exception? error)
    {
        for (; error is not null; error = error.InnerException)
        {
            if (error is HostProblem problem)
                return problem;
            if (error is DllNotFoundException missing)
                return new(missing.Message.Split('\n')[0].Trim());
        }
        return null;
    }
}
