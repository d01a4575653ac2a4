/*
 * Signals that daily challenge games were fetched, without carrying them.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DailyChallengeGamesSuccessfullyFetchedEvent
    : SingletonEvent<DailyChallengeGamesSuccessfullyFetchedEvent>;
