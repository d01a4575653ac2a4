namespace Lexaloo.Goals;

/// <summary>Why a collection is left out.</summary>
[Flags]
public enum CollectionValidationError
{
    NoError = 0,
    DataParseError = 1,
    MissingCapstone = 2,
    MissingCollectionCoin = 4,
    MissingItemCoinProduct = 8,
    MissingItemProductType = 16,
    MissingItems = 32,
}
