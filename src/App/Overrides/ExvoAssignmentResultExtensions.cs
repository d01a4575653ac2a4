using Brisko.Plenk.Services.EXVO;
using Brisko.ProtoDB;

namespace Lexaloo.App;

public static class ExvoAssignmentResultExtensions
{
    /// <summary>What an override writes for the player's variant; none when it has nothing for it.</summary>
    public static string? GetValue(this EXVOAssignmentResult assignment, ProtoDataOverride dataOverride) =>
        string.IsNullOrEmpty(dataOverride.VariableName)
            ? dataOverride.GetValueForString(assignment.Variant ?? "")
            : assignment.Variables?.GetValueOrDefault(dataOverride.VariableName);

    /// <inheritdoc cref="GetValue"/>
    public static byte[]? GetBinary(this EXVOAssignmentResult assignment, ProtoDataOverride dataOverride) =>
        string.IsNullOrEmpty(dataOverride.VariableName)
            ? dataOverride.GetBinaryForString(assignment.Variant ?? "")
            : null;
}
