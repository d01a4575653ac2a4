namespace Lexaloo.Ui;

/// <summary>Data of a dialog that come from a row, which names the dialog in crash reports.</summary>
public interface IDialogContent
{
    string? ProtoId { get; }
}
