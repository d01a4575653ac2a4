namespace Lexaloo.Ui;

public enum TransformComponent
{
    Position,
    Rotation,
    Scale,
    Height,
    Width,
    OffsetMin,
    OffsetMax,
    AnchorMin,
    AnchorMax,
    SizeDelta,
}
