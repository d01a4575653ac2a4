namespace Lexaloo.Tests;

/// <summary>Those of the game.</summary>
internal static class Projects
{
    /// <summary>Each may stand on those before it.</summary>
    public static readonly string[] InOrder =
    [
        "Lightbox",
        "Kit",
        "Common",
        "Kit.Engine",
        "Simulation",
        "Services",
        "ContentTool",
        "Wire",
        "Backend",
        "Ads",
        "App",
        "Game",
        "Ui",
        "Board",
        "Store",
        "People",
        "Goals",
        "Clubs",
        "Solo",
        "Events",
        "Home",
        "Client",
    ];

    /// <summary>What stands above the libraries.</summary>
    public static IEnumerable<string> Features => InOrder.SkipWhile(static name => name != "App");
}
