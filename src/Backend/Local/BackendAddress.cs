using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Brisko.Core.JsonUtil;
using Newtonsoft.Json;

namespace Lexaloo.Backend;

/// <summary>
/// Where the back end of a folder listens, whether it runs or not, and by what its clients know it. Whoever comes first
/// chooses.
/// </summary>
/// <param name="LinePort">Of the real-time connection.</param>
public sealed record BackendAddress(int Port, int LinePort, string Secret)
{
    // No system hands these out by itself.
    private const int FirstPort = 20_000;
    private const int LastPort = 29_999;
    private const string FileName = "address.json";

    /// <summary>With a slash at its end.</summary>
    [JsonIgnore]
    public string Url => string.Create(CultureInfo.InvariantCulture, $"http://127.0.0.1:{Port}/");

    /// <summary>For a client that starts. Where another program has taken a port meanwhile, others are chosen.</summary>
    /// <inheritdoc cref="Of(string)"/>
    public static BackendAddress ForClient(string folder)
    {
        BackendFolder.Make(folder);
        // As long as this one has it, no back end of the folder can use the ports.
        using var free = BackendProcess.TryTake(folder);
        return Of(folder, isInUse: free == null);
    }

    /// <exception cref="IOException">The folder can't be written.</exception>
    /// <exception cref="UnauthorizedAccessException">The folder can't be written.</exception>
    public static BackendAddress Of(string folder) => Of(folder, isInUse: true);

    private static BackendAddress Of(string folder, bool isInUse)
    {
        BackendFolder.Make(folder);
        var file = Path.Combine(folder, FileName);
        using var _ = BackendFolder.WaitForLock(folder, "address.lock");
        if (File.Exists(file) && Read(file) is { } known && (isInUse || IsFree(known.Port) && IsFree(known.LinePort)))
            return known;
        var port = FreePort();
        var chosen = new BackendAddress(port, FreePort(except: port), Secrets.New());
        BackendFolder.WriteSecretly(file, JsonConvert.SerializeObject(chosen));
        return chosen;
    }

    // The game's first frame waits for this, and a serializer takes a while to get ready.
    private static BackendAddress? Read(string file) =>
        Json.Deserialize(File.ReadAllText(file)) is Dictionary<string, object?> address
        && address.GetValueOrDefault(nameof(Port)) is long and > 0 and <= ushort.MaxValue and var port
        && address.GetValueOrDefault(nameof(LinePort)) is long and > 0 and <= ushort.MaxValue and var linePort
        && address.GetValueOrDefault(nameof(Secret)) is string { Length: > 0 } secret
            ? new BackendAddress((int)port, (int)linePort, secret)
            : null;

    private static int FreePort(int except = 0)
    {
        while (true)
        {
            var port = RandomNumberGenerator.GetInt32(FirstPort, LastPort + 1);
            if (port != except && IsFree(port))
                return port;
        }
    }

    private static bool IsFree(int port)
    {
        try
        {
            using var listener = new TcpListener(IPAddress.Loopback, port);
            listener.Start();
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
