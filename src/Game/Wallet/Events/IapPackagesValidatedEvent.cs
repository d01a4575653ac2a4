using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The device's store has told the prices of packages.</summary>
public sealed class IapPackagesValidatedEvent : SingletonEvent<IapPackagesValidatedEvent>;
