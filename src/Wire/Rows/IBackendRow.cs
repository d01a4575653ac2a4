namespace Lexaloo.Wire;

/// <summary>A class of rows that only the back end reads. Each row of a class has another id.</summary>
public interface IBackendRow
{
    string RowId { get; }

    /// <summary>What is wrong with the row; null for a sound one.</summary>
    string? Problem => null;
}
