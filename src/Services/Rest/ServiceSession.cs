using Brisko.Core.ErrorHandling;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Common;

/// <summary>A player who is logged in, and the token that proves it. Its owner replaces it as a whole at every login.</summary>
public sealed class ServiceSession
{
    private TimeSpan? _life;
    private long _tokenTime;

    public ServiceSession(string? password, Vrid vrid, Snid snid, Snuid snuid, long? deviceIdentifier)
    {
        if (!Preconditions.True(vrid != default, "The Vrid passed in cannot be a default Vrid"))
            return;
        Password = password;
        Vrid = vrid;
        Snid = snid;
        Snuid = snuid;
        DeviceIdentifier = deviceIdentifier;
    }

    /// <summary>Raised for every token, also one that replaces another.</summary>
    public event EventHandler? TokenSet;

    public event EventHandler? PidChanged;

    public string? Password { get; }

    public Vrid Vrid { get; }

    public Pid PlayerId { get; private set; }

    /// <summary>The network by which the player logged in.</summary>
    public Snid Snid { get; }

    public Snuid Snuid { get; }

    public string? Token { get; private set; }

    public DateTime Expires { get; private set; }

    public bool HasToken => Token != null;

    /// <summary>Whether the token has been here for as long as it is good. The device's date may be wrong, and says nothing.</summary>
    public bool HasRunOut => TimeUtil.Clock.GetElapsedTime(_tokenTime) >= _life;

    public bool HasPlayerId { get; private set; }

    public long? DeviceIdentifier { get; }

    /// <param name="life">How long it is good from now on, if that is known.</param>
    public void SetToken(string token, DateTime expires, TimeSpan? life = null)
    {
        if (!Preconditions.NotNull(token, "token"))
            return;
        Token = token;
        Expires = expires;
        (_life, _tokenTime) = (life, TimeUtil.Clock.GetTimestamp());
        EventsUtil.SafeInvoke(TokenSet, Log<ServiceSession>.Instance, this, EventArgs.Empty);
    }

    public void SetPlayerId(Pid playerId)
    {
        var isChanged = playerId != PlayerId;
        PlayerId = playerId;
        HasPlayerId = true;
        if (isChanged)
            EventsUtil.SafeInvoke(PidChanged, Log<ServiceSession>.Instance, this, EventArgs.Empty);
    }
}
