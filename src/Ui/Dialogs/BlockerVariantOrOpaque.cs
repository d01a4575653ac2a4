using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>A <see cref="BlockerVariant"/>, or what a slow device shows for the dark one.</summary>
public enum BlockerVariantOrOpaque
{
    Dark = BlockerVariant.Dark,
    Light = BlockerVariant.Light,
    Transparent = BlockerVariant.Transparent,
    None = BlockerVariant.None,
    Opaque,
}
