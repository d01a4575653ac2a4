using Brisko.EventBus.Interfaces;
using Lexaloo.Game;

namespace Lexaloo.Store;

/// <summary>The player has just bought a package.</summary>
public sealed record PostPurchasePackageSuccess(PackageModel Package) : IEvent;
