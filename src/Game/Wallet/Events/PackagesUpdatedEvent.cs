/*
 * Announces the packages, at login once their products are linked.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record PackagesUpdatedEvent(IReadOnlyCollection<PackageModel> Packages) : IEvent;
