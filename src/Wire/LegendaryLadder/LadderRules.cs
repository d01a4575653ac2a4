namespace Lexaloo.Wire;

/// <summary>What a run costs and brings. There is one row.</summary>
public sealed class LadderRules : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>Who plays for all opponents.</summary>
    [BackendRowId(typeof(Partner))]
    public string Opponent { get; set; } = "";

    /// <summary>In each event.</summary>
    public int FreeRuns { get; set; }

    /// <summary>In coins, for each further one.</summary>
    public int RunCost { get; set; }

    /// <summary>Extra moves in each event that cost nothing.</summary>
    public int FreeMoves { get; set; }

    /// <summary>In coins, for the extra moves of one game.</summary>
    public int[] MoveCosts { get; set; } = [];

    /// <summary>For all target scores of a run.</summary>
    [PackageId]
    public string NormalBox { get; set; } = "";

    /// <summary>For beating all opponents of a run too.</summary>
    [PackageId]
    public string BonusBox { get; set; } = "";

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        RunCost < 1 || MoveCosts.Length == 0 || Array.Exists(MoveCosts, static cost => cost < 1)
            ? "runs or extra moves on the ladder cost nothing"
            : null;
}
