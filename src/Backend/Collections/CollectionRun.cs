namespace Lexaloo.Backend;

/// <summary>Eight weeks of a collection. Each run has a number of its own, also when the same things come round again.</summary>
internal readonly record struct CollectionRun(int Id)
{
    public const string AnyToken = "collection_token";

    /// <summary>That of January 2026, so that no clock is too far behind for a number above 0.</summary>
    private const int First = 100;

    /// <summary>Two seasons.</summary>
    private static readonly TimeSpan Length = TimeSpan.FromDays(56);

    private static readonly TimeSpan TimeToExchange = TimeSpan.FromDays(30);

    public DateTimeOffset Start => GoalCalendar.First + (Id - First) * Length;

    public DateTimeOffset End => Start + Length;

    /// <summary>From then on players can't exchange its tokens any more.</summary>
    public DateTimeOffset LastExchange => End + TimeToExchange;

    /// <summary>What its things are paid with.</summary>
    public string Token => $"{AnyToken}_{Id}";

    public CollectionRun Previous => new(Id - 1);

    public static CollectionRun Of(DateTimeOffset time) => new(First + GoalCalendar.CountSince(time, Length));

    /// <returns>None for another product.</returns>
    public static CollectionRun? OfToken(string product) =>
        product.Split('_') is ["collection", "token", var number] && int.TryParse(number, out var id)
            ? new CollectionRun(id)
            : null;
}
