namespace Lexaloo.Game;

/// <summary>A game of teams.</summary>
public sealed class GamePartyModel
{
    public int MaxPerTeam { get; set; }
}
