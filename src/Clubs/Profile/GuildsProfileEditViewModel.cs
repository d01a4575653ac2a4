namespace Lexaloo.Clubs;

/// <summary>The screen around the form with which a leader changes his club.</summary>
public sealed class GuildsProfileEditViewModel : DialogViewModelBase, IUnfinished
{
    public bool IsUnfinished => Object.Below<GuildsProfileFormViewModel>().Any(static form => form.HasUpdatedFields);
}
