using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Hublet;

public sealed class SessionEstablishedEventArgs(long appId, Pid playerId, bool priorSessionClosed) : EventArgs
{
    public long AppId { get; } = appId;

    public Pid PlayerId { get; } = playerId;

    /// <summary>Whether the server has ended this player's earlier sessions.</summary>
    public bool PriorSessionClosed { get; } = priorSessionClosed;
}
