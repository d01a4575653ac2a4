using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What is particular about a mode of the game. All that isn't said here goes as in the classic one.</summary>
internal abstract class GameKind
{
    public abstract GameType Type { get; }

    /// <summary>Whether the mode's answers to a move or a used power-up carry the game's data.</summary>
    public virtual bool AnswersWithData => false;

    /// <summary>Whether a new game is of this kind.</summary>
    public abstract bool Is(string createType, GameDataModel data);

    /// <summary>Sets board and rules of a new game, or refuses it.</summary>
    public virtual Reply? Begin(Call call, StoredGame game) => null;

    /// <summary>Adds to a move before it is stored.</summary>
    public virtual void AddTo(Call call, StoredGame game, MoveData move) { }

    /// <summary>Whether a game that its rules say is over may end yet.</summary>
    public virtual bool MayEnd(Call call, StoredGame game) => true;

    /// <summary>Whether the last move, or a used power-up, ends the game at once.</summary>
    public virtual bool HasEnded(Call call, StoredGame game) => false;
}
