using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <summary>A part of the game needs other content than before.</summary>
public sealed record DLCSystemBackgroundRefreshRequest(IGameDLCSystem DlcSystem) : IEvent;
