/*
 * Carries the updated games; GamePollingManager then works out its interval again.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record GamesUpdatedEvent(params IReadOnlyList<GameModel> Games) : IEvent;
