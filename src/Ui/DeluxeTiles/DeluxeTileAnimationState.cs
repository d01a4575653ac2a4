namespace Lexaloo.Ui;

/// <summary>What a moving tile is doing.</summary>
public enum DeluxeTileAnimationState
{
    None,
    Idle,
    Drag,
    Drop,
    Meld,
}
