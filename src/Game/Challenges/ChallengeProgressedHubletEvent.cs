/*
 * Carries a progress message from its hublet topic to ChallengesManager.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed record ChallengeProgressedHubletEvent(ChallengeHubletProgressResponse Progress) : IEvent;
