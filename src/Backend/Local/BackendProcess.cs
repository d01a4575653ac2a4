using System.Globalization;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Brisko.Core.QLogger;
using Microsoft.AspNetCore.Connections;

namespace Lexaloo.Backend;

/// <summary>The back end as a program of its own. It serves the clients of a folder, and ends after the last of them.</summary>
public static class BackendProcess
{
    /// <summary>Names the client that has started it. Without one it belongs to the terminal where it was started.</summary>
    public const string ClientVariable = "LEXALOO_CLIENT";

    private const string LockName = "backend.lock";
    private const string StoppedName = "stopped";
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    /// <summary>Whether somebody has stopped the back end of this folder since it last started.</summary>
    public static bool WasStopped(string folder) => File.Exists(Path.Combine(folder, StoppedName));

    /// <summary>Whether the one that doesn't answer yet looks through what it has kept.</summary>
    internal static bool IsGettingReady(string folder) => DataFile.IsBeingRead(DataIn(folder));

    /// <summary>Whether there is one for this folder, though it may not answer yet.</summary>
    internal static bool Runs(string folder)
    {
        if (!Directory.Exists(folder))
            return false;
        using var free = TryTake(folder);
        return free == null;
    }

    /// <returns>None while one runs for this folder; until it is disposed, none can.</returns>
    internal static IDisposable? TryTake(string folder) => LockFile.TryTake(Path.Combine(folder, LockName));

    /// <summary>Where players find their e-mails.</summary>
    public static string LettersIn(string folder) => Path.Combine(folder, "letters");

    /// <summary>Data that couldn't be read, and was put aside for new ones.</summary>
    public static string? SpoiledIn(string folder) => DataFile.FindSpoiled(DataIn(folder));

    private static string DataIn(string folder) => Path.Combine(folder, LocalBackend.DataName);

    /// <summary>Runs until it is stopped, or its clients have ended.</summary>
    /// <param name="startTime">Where its clock begins; now without one.</param>
    public static BackendProblem Run(string folder, BackendContent content, DateTimeOffset? startTime = null)
    {
        try
        {
            var address = BackendAddress.Of(folder);
            // Who finds it taken isn't needed.
            using var folderLock = TryTake(folder);
            if (folderLock == null)
                return BackendProblem.None;
            File.Delete(Path.Combine(folder, StoppedName));
            BackendLog.Begin(folder);
            var guests = new Guests();
            var letters = new LetterBox(LettersIn(folder), LetterBox.Open, TimeProvider.System);
            using var backend = LocalBackend.Start(
                new BackendOptions
                {
                    Folder = folder,
                    Port = address.Port,
                    LinePort = address.LinePort,
                    Secret = address.Secret,
                    Clock = startTime is { } time ? new ShiftedTime(time) : TimeProvider.System,
                    Seed = Environment.TickCount,
                    Content = content,
                    Post = letters.Add,
                    LetterUsed = letters.NoteUse,
                    AddressLeft = letters.Forget,
                    ClientSeen = guests.Add,
                }
            );
            if (Serve(guests, backend))
                File.WriteAllText(Path.Combine(folder, StoppedName), "");
            return BackendProblem.None;
        }
        catch (Exception e)
        {
            Log<LocalBackend>.Error(e, "The back end can't run.");
            return e switch
            {
                InvalidDataException => BackendProblem.NewerData,
                AddressInUseException or SocketException => BackendProblem.PortTaken,
                IOException { InnerException: AddressInUseException } => BackendProblem.PortTaken,
                _ => BackendProblem.FolderClosed,
            };
        }
    }

    /// <returns>Whether somebody has stopped it.</returns>
    private static bool Serve(Guests guests, LocalBackend backend)
    {
        var client = Environment.GetEnvironmentVariable(ClientVariable);
        if (int.TryParse(client, CultureInfo.InvariantCulture, out var id))
            guests.Add(id);
        using var stopped = new ManualResetEventSlim();
        // What ends a client in a terminal reaches everything that it has started.
        using var interrupt = On(PosixSignal.SIGINT, ends: client == null);
        using var quit = On(PosixSignal.SIGQUIT, ends: client == null);
        using var hangUp = On(PosixSignal.SIGHUP, ends: client == null);
        using var terminate = On(PosixSignal.SIGTERM, ends: true);

        var alone = TimeSpan.Zero;
        var step = TimeSpan.FromSeconds(1);
        var memory = new SpareMemory();
        while (alone < Patience)
        {
            if (stopped.Wait(step))
                return true;
            memory.GiveBack();
            backend.TakeNewRows();
            alone = guests.HaveLeft ? alone + step : TimeSpan.Zero;
        }
        return false;

        PosixSignalRegistration On(PosixSignal signal, bool ends) => PosixSignalRegistration.Create(signal, context =>
            {
                context.Cancel = true;
                if (ends)
                    stopped.Set();
            });
    }
}
