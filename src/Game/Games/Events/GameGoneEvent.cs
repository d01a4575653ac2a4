using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>The player can't go on with a game that ran on this device. <see cref="GameModel.Absence"/> says why.</summary>
/// <param name="IsMissed">He has moved in it, or wants to now.</param>
public sealed record GameGoneEvent(GameModel Game, bool IsMissed) : IEvent;
