namespace Lexaloo.Wire;

/// <summary>What a player gets, once, when he reaches a state of an introduction.</summary>
public sealed class FlagGift : IBackendRow
{
    public FtueFlagType Flag { get; set; }

    public FtueFlagState State { get; set; } = FtueFlagState.Granted;

    [PackageId]
    public string Package { get; set; } = "";

    string IBackendRow.RowId => $"{Flag} {State}";

    string? IBackendRow.Problem => Flag == FtueFlagType.InvalidType ? $"the gift {Package} names no flag" : null;
}
