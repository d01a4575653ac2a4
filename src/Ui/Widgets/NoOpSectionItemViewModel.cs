namespace Lexaloo.Ui;

/// <summary>For cells that always look the same.</summary>
public sealed class NoOpSectionItemViewModel : ViewModelBase;
