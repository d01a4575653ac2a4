namespace Lexaloo.Home;

/// <summary>On the board.</summary>
public sealed class AfterTurnGameboardDialogViewModel : AfterTurnDialogViewModelBase;
