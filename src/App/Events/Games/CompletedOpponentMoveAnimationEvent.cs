/*
 * Signals that the animation of an opponent's move is complete.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CompletedOpponentMoveAnimationEvent : SingletonEvent<CompletedOpponentMoveAnimationEvent>;
