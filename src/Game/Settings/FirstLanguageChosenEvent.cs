using Lexaloo.Common.Events;

namespace Lexaloo.Game;

/// <summary>The player wants to play in another language first. The back end hears of it only now.</summary>
public sealed class FirstLanguageChosenEvent : SingletonEvent<FirstLanguageChosenEvent>;
