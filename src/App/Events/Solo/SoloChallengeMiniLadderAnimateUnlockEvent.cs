/*
 * Cues the unlock animation on the mini ladder, naming no step.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class SoloChallengeMiniLadderAnimateUnlockEvent
    : SingletonEvent<SoloChallengeMiniLadderAnimateUnlockEvent>;
