namespace Lexaloo.Board;

public interface IStartOfGameViewModel
{
    GameModel? Game { get; }
}
