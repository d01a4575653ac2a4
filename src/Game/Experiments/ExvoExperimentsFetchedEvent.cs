/*
 * Carries the names whose assignments succeeded; ExvoManager dispatches it after saving them.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record ExvoExperimentsFetchedEvent(IReadOnlyList<string> ExperimentNames) : IEvent;
