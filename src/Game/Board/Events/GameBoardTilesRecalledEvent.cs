using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>Tiles went back to the rack.</summary>
/// <param name="IsLocalPlayerAction">Else the opponent's move sent them back.</param>
public sealed record GameBoardTilesRecalledEvent(int NumTilesRecalled, bool IsLocalPlayerAction) : IEvent;
