using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class DailyChallengeTooltipFtueEvent : SingletonEvent<DailyChallengeTooltipFtueEvent>;
