namespace Lexaloo.Board;

/// <summary>Two players meet: nobody gets to another game from there.</summary>
public interface IStartOfGameViewModel : IShow, INowOrNever
{
    GameModel? Game { get; }
}
