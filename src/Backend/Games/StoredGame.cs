using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A game as it lies in the data file, with all its moves.</summary>
/// <param name="Players">The first begins.</param>
internal sealed record StoredGame(
    long Id,
    string CreateType,
    IReadOnlyList<HqxId> Players,
    long RandomSeed,
    GameDataModel Data
) : IGameModel
{
    private readonly GameRecordUser[] _users = [.. Players.Select(player => new GameRecordUser(player))];

    public required GameKind Kind { get; init; }

    public long Created { get; init; }

    /// <summary>When the last move was made, or the game.</summary>
    public long LastAction { get; set; }

    /// <summary>When the time for the next move began anew; 0 if it never did.</summary>
    public long RestedUntil { get; init; }

    public bool IsOver { get; set; }

    public List<MoveData> Moves { get; init; } = [];

    public HqxId PlayerToMove => Players[Moves.Count % Players.Count];

    /// <summary>For whom the simulation looks at the game.</summary>
    public HqxId Viewer { get; set; }

    public LocaleCode Language => Data.GameLang.IsValid ? Data.GameLang.Value : LocaleCode.EN;

    long? IGameModel.Id => Id;
    GameType IGameModel.GameType => Kind.Type;
    SimulationType IGameModel.SimulationType => Kind.Type.GetSimulationType();
    IReadOnlyList<IUserModel> IGameModel.Users => _users;
    IUserModel? IGameModel.LocalPlayer => Array.Find(_users, user => user.HqxId == Viewer);
    IUserModel? IGameModel.Opponent => Array.Find(_users, user => user.HqxId != Viewer);
    HqxId IGameModel.CreatedByUserId => Players[0];
    bool IGameModel.IsParty => false;
    bool IGameModel.IsLegendaryLadder => Kind.Type == GameType.LegendaryLadder;
    IReadOnlyList<MoveData?> IGameModel.Moves => Moves;
    IReadOnlyList<IPendingPartialMoveData>? IGameModel.PendingPartialMoves => null;
    bool IGameModel.IsDeclinedByLocalPlayer => false;
    bool IGameModel.HasPlayerSeenGameOver => false;
    int IGameModel.LastSeenMoveIndex => -1;
    IGameDataModel IGameModel.GameData => Data;

    /// <param name="before">The number of the first move that doesn't count.</param>
    public bool HasMoved(HqxId player, int before = int.MaxValue) =>
        Moves.Take(before).Any(move => move.UserId == player);

    public HqxId OpponentOf(HqxId player) => Players.FirstOrDefault(other => other != player);
}
