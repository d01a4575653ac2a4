namespace Lexaloo.Game;

/// <summary>How a game with a practice partner began, for what is counted.</summary>
public static class PracticePartnersGameContext
{
    public const string Autorematch = "autorematch";
    public const string Autostart = "autostart";
    public const string Manual = "manual";
    public const string Rematch = "rematch";
}
