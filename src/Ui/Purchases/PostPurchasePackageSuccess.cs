using Brisko.EventBus.Interfaces;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>The player has just bought a package.</summary>
public sealed record PostPurchasePackageSuccess(PackageModel Package) : IEvent;
