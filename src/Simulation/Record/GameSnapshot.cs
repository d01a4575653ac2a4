using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Objects;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record;

/// <summary>What a game's record says now. It shares nothing with it, so that another thread can read it meanwhile.</summary>
public sealed class GameSnapshot(IGameModel game) : IGameModel
{
    public long? Id { get; } = game.Id;
    public GameType GameType { get; } = game.GameType;
    public SimulationType SimulationType { get; } = game.SimulationType;
    public LocaleCode Language { get; } = game.Language;
    public long RandomSeed { get; } = game.RandomSeed;
    public IReadOnlyList<IUserModel> Users { get; } = [.. game.Users.Select(static user => new Player(user.HqxId))];
    public IUserModel? LocalPlayer { get; } = Player.Of(game.LocalPlayer);
    public IUserModel? Opponent { get; } = Player.Of(game.Opponent);
    public HqxId CreatedByUserId { get; } = game.CreatedByUserId;
    public bool IsParty { get; } = game.IsParty;
    public bool IsLegendaryLadder { get; } = game.IsLegendaryLadder;
    public IReadOnlyList<MoveData?>? Moves { get; } = game.Moves.CustomDeepCopy();

    public IReadOnlyList<IPendingPartialMoveData>? PendingPartialMoves { get; } =
        game.PendingPartialMoves.CustomDeepCopy();

    public bool IsDeclinedByLocalPlayer { get; } = game.IsDeclinedByLocalPlayer;
    public bool HasPlayerSeenGameOver { get; } = game.HasPlayerSeenGameOver;
    public int LastSeenMoveIndex { get; } = game.LastSeenMoveIndex;
    public IGameDataModel? GameData { get; } = game.GameData.CustomDeepCopy();

    private sealed record Player(HqxId HqxId) : IUserModel
    {
        public static Player? Of(IUserModel? player) => player is null ? null : new(player.HqxId);
    }
}
