using Lexaloo.Bench;

/// <summary>The runtime begins with it in each process that names this program in DOTNET_STARTUP_HOOKS.</summary>
internal static class StartupHook
{
    public static void Initialize()
    {
        var recorder = new MethodRecorder();
        var name = Environment.GetCommandLineArgs().Contains("--backend") ? "backend" : "game";
        var file = Path.Combine(Environment.GetEnvironmentVariable(MethodsOfStart.Folder)!, $"{name}.mibc");
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            recorder.Write(file + ".new");
            File.Move(file + ".new", file);
        };
    }
}
