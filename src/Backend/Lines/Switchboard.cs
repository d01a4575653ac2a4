using Brisko.Core.QLogger;
using Microsoft.AspNetCore.Connections;

namespace Lexaloo.Backend;

/// <summary>The real-time connections: who is there, and how to reach him at once.</summary>
internal sealed class Switchboard(LocalBackend backend)
{
    private const string Version = "5 ";
    private const int MostFriends = 10_000;

    // Clients ask for a sign of life after ten seconds of silence.
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(1);

    private readonly List<Line> _lines = [];

    /// <summary>Whether something waits to be sent.</summary>
    public bool IsSpeaking
    {
        get
        {
            lock (_lines)
                return _lines.Exists(static line => line.IsSpeaking);
        }
    }

    public bool IsOnline(HqxId player)
    {
        lock (_lines)
            return _lines.Exists(line => line.Player == player);
    }

    public void Send(HqxId player, string text) => SendWhere(line => line.Player == player, text);

    /// <summary>Leaves out one of the player's devices.</summary>
    public void SendExcept(long install, HqxId player, string text) =>
        SendWhere(line => line.Player == player && line.Install != install, text);

    public async Task Speak(ConnectionContext connection)
    {
        var line = new Line(connection);
        var writing = line.Write();
        try
        {
            await Listen(line);
        }
        catch (Exception e) when (e is OperationCanceledException or IOException)
        {
            // The client has gone.
        }
        catch (Exception e) when (!backend.IsDisposed)
        {
            Log<Switchboard>.Error(e, "What a client said failed, and ends its line.");
        }
        line.Close();
        await Leave(line);
        await writing;
    }

    /// <summary>Tells the client who of those is there, and from now on when that changes.</summary>
    public void Follow(Line line, IReadOnlyCollection<HqxId> friends)
    {
        lock (_lines)
        {
            line.Friends.UnionWith(friends.Take(MostFriends - line.Friends.Count));
            line.LostFriends.ExceptWith(friends);
        }
        var online = friends.Where(friend => Partners.Has(friend) || IsOnline(friend)).ToList();
        if (online.Count > 0)
            line.Send(Presence(online, isOnline: true));
    }

    /// <summary>Ends all connections of a player who is no more.</summary>
    public void Cut(HqxId player)
    {
        lock (_lines)
            foreach (var line in _lines.FindAll(line => line.Player == player))
                line.Cut();
    }

    /// <summary>To the one the other is gone. He hears nothing before she leaves, or he would know when she blocked him.</summary>
    public void Part(HqxId one, HqxId other)
    {
        lock (_lines)
        {
            SendWhere(line => line.Player == one && line.Friends.Remove(other), Presence([other], isOnline: false));
            foreach (var line in _lines.Where(line => line.Player == other && line.Friends.Contains(one)))
                line.LostFriends.Add(one);
            if (!IsOnline(one))
                ForgetLost(one);
        }
    }

    private static string Presence(IEnumerable<HqxId> players, bool isOnline) =>
        $"pres uid:{string.Join(',', players.Select(Accounts.PidOf))} online:{(isOnline ? 1 : 0)}";

    private async Task Listen(Line line)
    {
        using var silence = new CancellationTokenSource(LongestSilence, backend.Clock);
        while (await line.Read(silence.Token) is { } text)
        {
            silence.CancelAfter(LongestSilence);
            var goesOn = false;
            // Whoever doesn't speak like a client is none.
            if (text.StartsWith(Version, StringComparison.Ordinal))
                await backend.TakeInHand(async () => goesOn = await Answer(line, text[Version.Length..]));
            if (!goesOn)
                return;
        }
    }

    /// <returns>Whether the connection goes on.</returns>
    private async Task<bool> Answer(Line line, string text)
    {
        if (text == "ping")
        {
            line.Send("pong");
            return true;
        }
        var (command, rest) = text.IndexOf(' ') is var blank and > 0 ? (text[..blank], text[blank..]) : (text, "");
        if (command == "session")
            return await BeginSession(line, rest);
        if (line.Player.IsEmpty())
            return false;
        await backend.Hear(line, command, rest);
        return true;
    }

    private async Task<bool> BeginSession(Line line, string text)
    {
        // The token comes with the network and the app that it is for.
        if (LineText.Field(text, "access_token").Split('|') is not ["nat", _, var app, var token])
            return Refuse(line, 1001, "Access token is missing");
        if (!line.Player.IsEmpty())
            return Refuse(line, 1202, "There is a session already", isEnd: false);
        Reply? refusal = null;
        long install = 0;
        var asked = await backend.DoInTurn(call =>
        {
            refusal = Accounts.Identify(call, token);
            install = Accounts.InstallOf(call, token);
        });
        var player = asked.Player;
        if (refusal != null)
            return Refuse(line, 1100, "The token isn't valid");
        bool isFirst;
        lock (_lines)
        {
            isFirst = !_lines.Exists(other => other.Player == player);
            (line.Player, line.Install) = (player, install);
            _lines.Add(line);
        }
        line.Send($"session gid:{app} uid:{Accounts.PidOf(player)} prior_sessions_closed:0");
        if (isFirst)
            SendWhere(other => other.Friends.Contains(player), Presence([player], isOnline: true));
        return true;
    }

    private static bool Refuse(Line line, int code, string message, bool isEnd = true)
    {
        line.Send(
            $$"""isys close:{{(isEnd ? 1 : 0)}} error:{"cmd":"session","errorCode":{{code}},"errorMessage":"{{message}}"}"""
        );
        return !isEnd;
    }

    private async Task Leave(Line line)
    {
        lock (_lines)
            if (!_lines.Remove(line) || _lines.Exists(other => other.Player == line.Player))
                return;
        if (!backend.IsDisposed)
            await backend.DoInTurn(call => Players.SetActive(call, line.Player));
        // The player may have come back meanwhile.
        lock (_lines)
            if (!IsOnline(line.Player))
            {
                SendWhere(other => other.Friends.Contains(line.Player), Presence([line.Player], isOnline: false));
                ForgetLost(line.Player);
            }
    }

    private void ForgetLost(HqxId player)
    {
        foreach (var line in _lines.Where(line => line.LostFriends.Remove(player)))
            line.Friends.Remove(player);
    }

    private void SendWhere(Predicate<Line> isMeant, string text)
    {
        lock (_lines)
            foreach (var line in _lines.FindAll(isMeant))
                line.Send(text);
    }
}
