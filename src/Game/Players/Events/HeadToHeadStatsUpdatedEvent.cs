/*
 * PlayerStatsManager dispatches it for each stored pair, player first, opponent second.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed record HeadToHeadStatsUpdatedEvent(HqxId HqxId1, HqxId HqxId2) : IEvent;
