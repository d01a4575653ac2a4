using Brisko.EventBus.Interfaces;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>There is a game of which the player was told that it is on its way.</summary>
public sealed record NewGameCameLateEvent(NewGame Wish, GameModel Game) : IEvent;
