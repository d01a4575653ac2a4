/*
 * Keeps one row for each badge a player has won; picture and kind stay in the content and are
 * added when a badge is read. Award only hands the wallet a product. The row comes from Keep,
 * which hears of given products, and a push tells the player the first time. BadgesOf reads the
 * rows back for the badges request and for a shown player. A badge whose product isn't in the
 * content is missing from both.
 */
using System.Globalization;
using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// What players have won once and keep to show. A badge is a product "badge_4" with a package of the same name; its source
/// says what kind it is.
/// </summary>
internal sealed class Badges : IBackendFeature
{
    /// <summary>
    /// These numbers are stored in the table and make up product names, so 9 is "badge_9". Changing
    /// one would turn badges already won into others.
    /// </summary>
    public const int DayOfGoals = 1;
    public const int GoalStreak = 2;
    public const int WeekOfGoals = 3;
    public const int DailyBox = 4;
    public const int LoginWeek = 5;
    public const int CrosswordWithoutHelp = 6;
    public const int MonthOfWordSearches = 7;
    public const int WeekOfWordWheels = 8;
    public const int Race = 9;
    public const int Tower = 10;
    public const int SoloStars = 11;
    public const int Ladder = 12;
    public const int SoloOpponents = 13;

    private const string Prefix = "badge_";
    private const int Latest = 4;

    /// <summary>
    /// The key of player and badge is what makes a second win change nothing in Keep. Nothing here
    /// refers to accounts, so Forget has to delete the rows.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table badges (
                    player integer not null,
                    badge integer not null,
                    time integer not null,
                    primary key (player, badge)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("badges", Show);
        routes.On<ProductGiven>(Keep);
        routes.On<PlayerShown>(
            (call, shown) =>
            {
                // Newest first, so the front of the list is the latest. Min keeps the range within
                // a list of fewer than four.
                var all = BadgesOf(call, shown.User.Id);
                shown.User.BadgeCount = all.Count;
                shown.User.LatestBadges = all[..Math.Min(Latest, all.Count)];
            }
        );
    }

    public void Forget(Call call, HqxId player) => call.Data.Run($"delete from badges where player = {player.Value}");

    /// <summary>Gives it once; it counts only the first time.</summary>
    public static void Award(Call call, HqxId player, int badge) =>
        call.Feature<Wallet>().Give(call, player, $"{Prefix}{badge}", $"badge {badge}");

    /// <param name="product">As "badge_4".</param>
    public static bool Has(Call call, HqxId player, string product) => TimeOf(call, player, product) is not null;

    /// <inheritdoc cref="TimeOf(Call, HqxId, int)"/>
    public static long? TimeOf(Call call, HqxId player, string product) =>
        IdOf(product) is { } badge ? TimeOf(call, player, badge) : null;

    /// <returns>When the player won it.</returns>
    public static long? TimeOf(Call call, HqxId player, int badge) =>
        call.Data.Number($"select time from badges where player = {player.Value} and badge = {badge}");

    /// <returns>None for one that isn't there.</returns>
    public static Badge? Find(Call call, int badge) => Fill(call, new Badge { BadgeId = badge });

    private static Reply Show(Call call) =>
        call.Question.QueryNumber("user_id") is { } player
            ? Reply.With(new BadgesResponse { Badges = BadgesOf(call, new HqxId(player)) })
            : Reply.Refuse(400);

    private static void Keep(Call call, ProductGiven news)
    {
        if (news.Line.ProductType != CoinProductType.Badge)
            return;
        // Said even for a badge he already has. The insert then changes 0 rows, so his first time
        // stays and no second push goes out.
        news.IsKept = true;
        if (
            IdOf(news.Line.ProductIdentifier!) is { } badge
            && call.Data.Run($"insert or ignore into badges values ({news.Player.Value}, {badge}, {call.Unix})") > 0
        )
            call.Push([news.Player], "hqx|badge-won", Find(call, badge)!);
    }

    /// <summary>The latest first.</summary>
    private static List<BadgeUserDataResponse> BadgesOf(Call call, HqxId player) =>
        [
            .. call
                .Data.All(
                    $"select badge, time from badges where player = {player.Value} order by time desc, badge desc",
                    row =>
                        Fill(
                            call,
                            new BadgeUserDataResponse
                            {
                                BadgeId = row.GetInt32(0),
                                InventoryItem = new()
                                {
                                    AwardedAt = row.GetInt64(1).ToString(CultureInfo.InvariantCulture),
                                },
                            }
                        )
                )
                .OfType<BadgeUserDataResponse>(),
        ];

    /// <summary>
    /// Fills in the caller's own object and returns it, or null when the content has no such
    /// product; BadgesOf drops those nulls with OfType.
    /// </summary>
    private static T? Fill<T>(Call call, T badge)
        where T : Badge
    {
        var id = $"{Prefix}{badge.BadgeId}";
        if (!call.Options.Content.Economy.Products.TryGetValue(id, out var product))
            return null;
        badge.ImageName = product.Picture;
        badge.Type = new(product.Source.StringEnumOrDefault<BadgeType>());
        return badge;
    }

    /// <summary>
    /// The product must begin with the prefix, whose six characters are cut off by length alone.
    /// "badge_12" gives 12, and "badge_x" gives none.
    /// </summary>
    private static int? IdOf(string product) =>
        int.TryParse(product[Prefix.Length..], CultureInfo.InvariantCulture, out var id) ? id : null;
}
