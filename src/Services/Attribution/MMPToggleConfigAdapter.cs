using Brisko.Plenk.Services.EXVO;

namespace Brisko.Metrics.UserAcquisition;

/// <summary>Asks which networks may measure.</summary>
public sealed class MMPToggleConfigAdapter(EXVOServiceBase exvoService)
{
    private const string Experiment = "all_games_mmp_config";

    /// <exception cref="InvalidDataException">Says why nobody knows.</exception>
    public async Task<IReadOnlyDictionary<string, string>> GetMMPToggleConfigAsync()
    {
        var answer = await exvoService.Assignments([Experiment]);
        if (!answer.IsSuccessful)
            throw new InvalidDataException($"{answer.ErrorInfo}");
        if (!answer.Assignments.TryGetValue(Experiment, out var assignment))
            throw new InvalidDataException("missing experiment");
        return assignment is { IsSuccessful: true, Variables: { Count: > 0 } variables }
            ? variables
            : throw new InvalidDataException("no values returned");
    }
}
