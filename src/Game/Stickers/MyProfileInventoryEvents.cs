using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The player has looked at new things that he owns.</summary>
public sealed class MyProfileInventoryEvents : SingletonEvent<MyProfileInventoryEvents>;
