using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What is particular about a mode of the game. All that isn't said here goes as in the classic one.</summary>
internal abstract class GameKind
{
    public abstract GameType Type { get; }

    /// <summary>Games of super score are classic ones with surprises.</summary>
    public bool IsClassic => Type is GameType.Classic or GameType.VadevIdeve;

    /// <summary>Whether the mode's answers to a move or a used power-up carry the game's data.</summary>
    public virtual bool AnswersWithData => false;

    /// <summary>Whether a game is of this kind.</summary>
    /// <param name="data">As it is stored, which is little of what a client has sent.</param>
    public abstract bool Is(string createType, GameDataModel data);

    /// <summary>Sets board and rules of a new game, or refuses it.</summary>
    /// <param name="sent">What the client wants; none of it counts unless it is taken over here.</param>
    public virtual Reply? Begin(Call call, StoredGame game, GameDataModel sent) => null;

    /// <summary>Adds to a move that the referee has found right what only the back end knows, before it is stored.</summary>
    /// <param name="referee">Has just played the move without that.</param>
    /// <returns>Whether the move has to be played anew, since the addition changes what it counts.</returns>
    public virtual bool AddTo(Call call, StoredGame game, MoveData move, Referee referee) => false;

    /// <summary>For whom the rules look at the game when somebody moves.</summary>
    public virtual HqxId ViewerOf(StoredGame game, HqxId mover) => mover;

    /// <summary>The opponent's name in a text of the inbox: as it is, or a text of a theme that clients translate.</summary>
    public virtual object NameOpponent(Call call, StoredGame game, HqxId player) =>
        call.Feature<Players>().FindOrGone(call, game.OpponentOf(player)) is var other
        && other.FirstName is { Length: > 0 } name
            ? name
            : other.Name ?? "";

    /// <param name="place">Among the opponents of the theme.</param>
    protected static object NameInTheme(string theme, int? place) =>
        new { bundleName = theme, keyName = $"bot_name_index_{place}" };

    /// <summary>Whether the player, who moves last, can have more moves in a lost game.</summary>
    public virtual bool SellsMoves => false;

    /// <returns>In coins, for the next one; null when there is none.</returns>
    public virtual int? PriceOfMove(Call call, StoredGame game, int bought) => null;

    /// <summary>How long a game waits for a move before the player has given up; null for ever.</summary>
    public virtual TimeSpan? PatienceOf(Call call, StoredGame game) =>
        TimeSpan.FromSeconds(call.Setting("ClassicGameDurationSeconds", 1_209_600));

    /// <summary>
    /// When a game may end that its rules say is over. It is asked again then; <see cref="GameBook.EndIfOver"/> ends it
    /// sooner.
    /// </summary>
    public virtual DateTimeOffset EndOf(Call call, StoredGame game) => call.Now;

    /// <summary>Whether the player's client makes the partner's moves too.</summary>
    public virtual bool IsPartnerMovedByClient => false;

    /// <summary>Whether the last move, or a used power-up, ends the game at once.</summary>
    public virtual bool HasEnded(Call call, StoredGame game) => false;
}
