using Brisko.Core.ErrorHandling;

namespace Brisko.Core.Util;

/// <summary>The id of a player on a social network; unset by default and when made from a text that names nobody.</summary>
public readonly record struct Snuid : IComparable<Snuid>
{
    private readonly string? _snuid;

    public Snuid(string? snuid)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(snuid);
        checks.True(snuid != "0", "'0' is invalid Snuid");
        checks.True(snuid != "1", "'1' is invalid Snuid");
        _snuid = checks.IsSuccessful ? snuid : null;
    }

    public int CompareTo(Snuid other) => string.CompareOrdinal(_snuid, other._snuid);

    public override string ToString() => _snuid ?? "not set";
}
