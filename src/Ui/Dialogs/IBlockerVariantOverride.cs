using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>A view model whose data decide what lies behind its dialog.</summary>
public interface IBlockerVariantOverride
{
    /// <summary>None where the dialog's row decides.</summary>
    BlockerVariant? BlockerVariantOverride { get; }
}
