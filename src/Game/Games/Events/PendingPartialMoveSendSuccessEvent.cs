/*
 * Tells by move and step index which partial move was sent.
 */
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

public sealed record PendingPartialMoveSendSuccessEvent(
    string ProductIdentifier,
    GameModel Game,
    int MoveIdx,
    int PartialMoveIdx
) : IEvent;
