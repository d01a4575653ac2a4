using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Simulation.Record;

/// <summary>A game's record, as far as the simulation reads it.</summary>
public interface IGameModel
{
    long? Id { get; }
    GameType GameType { get; }
    SimulationType SimulationType { get; }
    LocaleCode Language { get; }
    long RandomSeed { get; }

    /// <summary>The players in seat order; may be a new list on every read.</summary>
    IReadOnlyList<IUserModel> Users { get; }

    /// <summary>Null where no player sits at this device, as on a server.</summary>
    IUserModel? LocalPlayer { get; }

    IUserModel? Opponent { get; }
    HqxId CreatedByUserId { get; }

    /// <summary>The players of a party take no turns.</summary>
    bool IsParty { get; }

    bool IsLegendaryLadder { get; }

    /// <summary>By move index; a move that has not arrived leaves an empty slot.</summary>
    IReadOnlyList<MoveData?>? Moves { get; }

    /// <summary>Power-up steps that the back end has not confirmed yet.</summary>
    IReadOnlyList<IPendingPartialMoveData>? PendingPartialMoves { get; }

    bool IsDeclinedByLocalPlayer { get; }
    bool HasPlayerSeenGameOver { get; }
    int LastSeenMoveIndex { get; }
    IGameDataModel? GameData { get; }
}
