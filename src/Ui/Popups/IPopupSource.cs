namespace Lexaloo.Ui;

/// <summary>A manager with popups of its own.</summary>
public interface IPopupSource
{
    IEnumerable<PopupConfig> Popups { get; }
}
