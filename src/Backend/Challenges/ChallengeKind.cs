using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// The challenges of a type. Their owner adds them to <see cref="Routes.ChallengeKinds"/>, and clients ask for them
/// together with all others.
/// </summary>
internal abstract class ChallengeKind
{
    // Enough for a hundred years of hours, and for eighty that begin together.
    private const int IdsOfNumber = 1_000_000;
    private const int IdsOfType = 80 * IdsOfNumber;
    private static readonly DateTimeOffset FirstHour = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public abstract ChallengeType Type { get; }

    /// <summary>Whether it is for each player by himself, like daily goals.</summary>
    public bool IsPersonal =>
        Type == ChallengeType.SeasonPassDooberEvent || $"{Type}".StartsWith("Personal", StringComparison.Ordinal);

    /// <returns>
    /// Those that run at any moment between the two times, with how far the player has got. Id, type, times and goals are
    /// enough.
    /// </returns>
    public abstract IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    );

    /// <summary>The id of a challenge that begins at a full hour.</summary>
    /// <param name="number">Tells apart those of a type that begin together; below 80.</param>
    protected int IdOf(DateTimeOffset start, int number = 0) => IdOf(Type, start, number);

    /// <inheritdoc cref="IdOf(DateTimeOffset, int)"/>
    internal static int IdOf(ChallengeType type, DateTimeOffset start, int number = 0) =>
        (int)type * IdsOfType + number * IdsOfNumber + (int)(start - FirstHour).TotalHours;

    /// <summary>What an id says.</summary>
    internal static (ChallengeType Type, DateTimeOffset Start) Read(long id) =>
        ((ChallengeType)(id / IdsOfType), FirstHour.AddHours(id % IdsOfNumber));
}
