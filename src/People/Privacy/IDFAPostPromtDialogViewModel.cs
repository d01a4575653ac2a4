namespace Lexaloo.People;

/// <summary>Leads those who have said no to where they can change that.</summary>
public sealed class IDFAPostPromtDialogViewModel : IDFAPrePromptDialogViewModel;
