using System.Net.Sockets;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>A client's real-time connection, line by line.</summary>
internal sealed class Ear : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly LocalBackend _backend;
    private readonly TcpClient _client;
    private readonly StreamReader _reader;

    public Ear(LocalBackend backend)
    {
        _backend = backend;
        _client = new TcpClient("127.0.0.1", backend.LinePort);
        _reader = new StreamReader(_client.GetStream());
    }

    public void Say(string line) => _client.GetStream().Write([.. $"{line}\r\n".Select(letter => (byte)letter)]);

    /// <returns>Null when the other side has ended the connection.</returns>
    public async Task<string?> Hear()
    {
        using var patience = new CancellationTokenSource(Patience);
        return await _reader.ReadLineAsync(patience.Token);
    }

    public Task<string?> LogIn(Phone phone) => LogIn(phone.Client.Session!.Token!);

    /// <summary>Once all has been told that was to be told before, which this device doesn't hear.</summary>
    public async Task<string?> LogIn(string token)
    {
        using var patience = new CancellationTokenSource(Patience);
        while (_backend.IsAtWork)
        {
            patience.Token.ThrowIfCancellationRequested();
            await Task.Yield();
        }
        Say($"5 session access_token:nat|47|7|{token} cid:3");
        return await Hear();
    }

    /// <summary>On another device of the player.</summary>
    public Task<string?> LogIn(HqxId player)
    {
        var token = "";
        _backend.Do(call =>
        {
            var accounts = call.Feature<Accounts>();
            token = accounts.AddToken(call, player, accounts.AddInstall(call, player, null).Identifier).Token;
        });
        return LogIn(token);
    }

    public void Dispose()
    {
        _reader.Dispose();
        _client.Dispose();
    }
}
