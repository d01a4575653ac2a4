using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>The board is to say what its bar is about.</summary>
public sealed class DailyChallengeTooltipFtueEvent : SingletonEvent<DailyChallengeTooltipFtueEvent>;
