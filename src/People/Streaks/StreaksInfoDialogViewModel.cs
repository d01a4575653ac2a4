namespace Lexaloo.People;

/// <summary>Tells what the flames mean, a row of small ones above a row of large ones.</summary>
public sealed class StreaksInfoDialogViewModel : DialogViewModelBase
{
    private const int InFirstRow = 4;

    public static IEnumerable<int> LowerLevels => Levels.Take(InFirstRow);

    public static IEnumerable<int> HigherLevels => Levels.Skip(InFirstRow);

    private static IEnumerable<int> Levels => Enumerable.Range(1, ModelRoot.StreaksUIManager.Thresholds.Count);
}
