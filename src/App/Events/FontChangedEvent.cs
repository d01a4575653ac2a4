using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>Texts have to be set anew, since what their fonts can write has changed.</summary>
public sealed class FontChangedEvent : SingletonEvent<FontChangedEvent>;
