using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>An answer with games has come, and none of it has been taken over yet.</summary>
public sealed record GamesFetchedEvent(FetchGamesResponse GamesResponse) : IEvent;
