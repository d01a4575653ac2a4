using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>A friend has come or gone.</summary>
public sealed record HubletPresenceEvent(Vrid Vrid, bool IsOnline) : IEvent;
