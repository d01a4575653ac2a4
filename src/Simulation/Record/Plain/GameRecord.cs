using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record.Plain;

/// <summary>The record of a game that is played without the app's list of games: on a server, in tools and tests.</summary>
public sealed class GameRecord : IGameModel
{
    private readonly GameRecordUser[] _users;

    /// <param name="localPlayer">Empty where no player sits at this device.</param>
    public GameRecord(IEnumerable<HqxId> users, HqxId localPlayer = default)
    {
        _users = [.. users.Select(id => new GameRecordUser(id))];
        LocalPlayer = Array.Find(_users, user => user.HqxId == localPlayer);
        Opponent = Array.Find(_users, user => user.HqxId != localPlayer);
        CreatedByUserId = _users.Length > 0 ? _users[0].HqxId : HqxId.Empty;
    }

    public long? Id { get; init; }
    public GameType GameType { get; init; }
    public SimulationType SimulationType => GameType.GetSimulationType();
    public LocaleCode Language { get; init; } = LocaleCode.EN;
    public long RandomSeed { get; init; }
    public IReadOnlyList<IUserModel> Users => _users;
    public IUserModel? LocalPlayer { get; }
    public IUserModel? Opponent { get; }
    public HqxId CreatedByUserId { get; init; }
    public bool IsParty { get; init; }
    public bool IsLegendaryLadder => GameType == GameType.LegendaryLadder;

    /// <summary>A move is added here once it has been played.</summary>
    public List<MoveData?> Moves { get; } = [];

    public List<PendingPartialMove> PendingPartialMoves { get; } = [];
    public bool IsDeclinedByLocalPlayer =>
        Moves is [.., { IsDecline: true } move] && LocalPlayer is { } player && move.UserId == player.HqxId;
    public bool HasPlayerSeenGameOver { get; set; }
    public int LastSeenMoveIndex { get; set; } = -1;
    public GameRecordData GameData { get; init; } = new();

    IReadOnlyList<MoveData?> IGameModel.Moves => Moves;
    IReadOnlyList<IPendingPartialMoveData> IGameModel.PendingPartialMoves => PendingPartialMoves;
    IGameDataModel IGameModel.GameData => GameData;
}
