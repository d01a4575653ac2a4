/*
 * Cues the introductory animation of the solo challenge's mini ladder.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SoloChallengeMiniLadderIntroAnimationEvent
    : SingletonEvent<SoloChallengeMiniLadderIntroAnimationEvent>;
