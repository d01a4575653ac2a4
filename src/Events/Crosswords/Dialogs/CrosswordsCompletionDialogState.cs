namespace Lexaloo.Events;

public enum CrosswordsCompletionDialogState
{
    /// <summary>Offers a club.</summary>
    ClubsUpsell = 0,
    CompletedWithTrophies = 1,
    CompletedWithoutTrophies = 2,
}
