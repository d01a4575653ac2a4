namespace Lexaloo.Events;

public static class CrosswordsConstants
{
    /// <summary>What its key is called.</summary>
    public const string BackspaceKey = "Backspace";
}
