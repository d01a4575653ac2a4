using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;
using Brisko.Core.QLogger;

namespace Lexaloo.Client;

/// <summary>
/// By which a second start hands its link to the game that has the profile. The system lets only the same user's programs
/// through.
/// </summary>
internal sealed class Doorbell : IDisposable
{
    private const int LongestLink = 4096;
    private const PipeOptions Options = PipeOptions.CurrentUserOnly | PipeOptions.Asynchronous;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private readonly CancellationTokenSource _end = new();
    private readonly string _name;
    private readonly Action<string> _open;

    /// <param name="folder">The profile's.</param>
    /// <param name="open">Takes the link, or an empty text. Called on any thread.</param>
    public Doorbell(string folder, Action<string> open)
    {
        (_name, _open) = (NameOf(folder), open);
        // A second start doesn't wait for frames.
#pragma warning disable RS0030
        _ = Task.Run(Listen);
#pragma warning restore RS0030
    }

    /// <returns>Whether the game has answered.</returns>
    public static async Task<bool> Ring(string folder, string link)
    {
        using var patience = new CancellationTokenSource(Patience);
        try
        {
            await using var pipe = new NamedPipeClientStream(".", NameOf(folder), PipeDirection.InOut, Options);
            await pipe.ConnectAsync(patience.Token);
            await pipe.WriteAsync(Encoding.UTF8.GetBytes(link + '\n'), patience.Token);
            return await pipe.ReadAsync(new byte[1], patience.Token) == 1;
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void Dispose() => _end.Cancel();

    private static string NameOf(string folder) =>
        $"lexaloo-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16]}";

    private async Task Listen()
    {
        NamedPipeServerStream? pipe = null;
        try
        {
            pipe = OpenPipe();
            while (true)
            {
                await using var rung = pipe;
                await rung.WaitForConnectionAsync(_end.Token);
                // The next one is there before this one closes, so that nobody rings in vain in between.
                pipe = OpenPipe();
                await TryAnswer(rung);
            }
        }
        catch (OperationCanceledException)
        {
            // The game ends.
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next one finds no game, and says that it is open.
            Log<Doorbell>.Warn(e, "A second start can't reach the game");
        }
        finally
        {
            if (pipe is not null)
                await pipe.DisposeAsync();
        }
    }

    private NamedPipeServerStream OpenPipe() =>
        new(
            _name,
            PipeDirection.InOut,
            NamedPipeServerStream.MaxAllowedServerInstances,
            PipeTransmissionMode.Byte,
            Options
        );

    private async Task TryAnswer(NamedPipeServerStream pipe)
    {
        try
        {
            await Answer(pipe);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException)
        {
            Log<Doorbell>.Info("A second start said nothing, or didn't wait for an answer: {0}", e.Message);
        }
    }

    private async Task Answer(NamedPipeServerStream pipe)
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(_end.Token);
        patience.CancelAfter(Patience);
        var link = new byte[LongestLink];
        var length = 0;
        while (length < link.Length && !link.AsSpan(0, length).Contains((byte)'\n'))
        {
            var read = await pipe.ReadAsync(link.AsMemory(length), patience.Token);
            if (read == 0)
                return;
            length += read;
        }
        _open(Encoding.UTF8.GetString(link, 0, length).Split('\n')[0]);
        await pipe.WriteAsync(new byte[1], patience.Token);
    }
}
