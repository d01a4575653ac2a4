/*
 * Opens the terms dialog on demand, through the root's TOSUIManager.
 */
namespace Lexaloo.People;

internal static class TermsSamples
{
    [Sample]
    public static void Terms(ModelRoot root) => root.TOSUIManager.ShowDialog();
}
