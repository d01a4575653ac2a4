using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player has laid out other tiles, or in other places.</summary>
public sealed record GameboardStagedMoveUpdatedEvent(
    StagedMoveInfo OldMoveInfo,
    StagedMoveInfo NewMoveInfo,
    bool IsTileDragging
) : IEvent;
