/*
 * Signals a click that skips joining a club in the reward flow.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class RewardFlowSkipJoinClubFlowButtonClickedEvent
    : SingletonEvent<RewardFlowSkipJoinClubFlowButtonClickedEvent>;
