/*
 * Counts each showing of the fast play toaster under fixed names, when FastPlayInfoDialogViewModel
 * has its data.
 */
namespace Lexaloo.Board;

/// <summary>What is counted of short games.</summary>
public static class FastPlayTaxonomy
{
    private const string FastPlay = "fast_mode";
    private const string FastPlayToaster = "ftue_toaster";

    public static void TrackToasterView() => Counters.Count(FastPlay, "gameboard", FastPlayToaster, "viewed");
}
