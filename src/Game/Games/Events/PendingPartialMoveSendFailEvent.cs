/*
 * Carries the step that couldn't be sent, with its game and product.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public sealed record PendingPartialMoveSendFailEvent(
    string ProductIdentifier,
    GameModel Game,
    PendingPartialMoveData Step
) : IEvent;
