/*
 * Signals a click on the reward flow's button to join a club.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class RewardFlowJoinClubButtonClickedEvent : SingletonEvent<RewardFlowJoinClubButtonClickedEvent>;
