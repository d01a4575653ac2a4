/*
 * Carries the ids of challenges that were updated or are newly shown.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record ChallengesUpdatedEvent(IReadOnlyList<int> ChallengesIds) : IEvent;
