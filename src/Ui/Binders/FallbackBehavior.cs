namespace Lexaloo.Ui;

/// <summary>What a binder does with its target when it has nothing to show there.</summary>
public enum FallbackBehavior
{
    DoNotChange,

    /// <summary>As the target was at first.</summary>
    SetDefault,
    DisableTarget,
}
