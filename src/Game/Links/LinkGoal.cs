namespace Lexaloo.Game;

/// <summary>Where a link leads, for who follows it now.</summary>
public sealed class LinkGoal
{
    private LinkGoal(string? refusal = null) => Refusal = refusal;

    /// <summary>What the player has open gives way.</summary>
    public static LinkGoal Elsewhere { get; } = new();

    /// <summary>The player is there already, or it opens over what he looks at.</summary>
    public static LinkGoal Here { get; } = new();

    /// <summary>It is over, gone, or not open for him yet.</summary>
    public static LinkGoal Nowhere { get; } = new("LinkLeadsNowhere");

    /// <summary>The standard dialog that says so; none for a link that leads somewhere.</summary>
    public string? Refusal { get; }

    public static LinkGoal ElsewhereIf(bool isOpen) => isOpen ? Elsewhere : Nowhere;

    /// <summary>With a reason of its own.</summary>
    public static LinkGoal NowhereBecause(string dialog) => new(dialog);
}
