/*
 * Answers clients of the ad server with ads from the game's own content. Select gives a slot only
 * when IsDue agrees, fills it from FindAds and lets AdRewards sign the ads without a picture.
 * Clients then report what they showed, Hear passes impressions to CountView, and the row it
 * writes in ad_views is what IsDue reads at the next selection; so a daily limit counts reported
 * views, not ads handed out. The same rows tell whether a player has ever had a banner, which
 * decides about offers and a bundle.
 */
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Picks ads for the players: all of them are the game's own. It counts what they see, but knows nothing else of them.
/// </summary>
internal sealed class HouseAds : IBackendFeature
{
    private const int MostReports = 10_000;
    private const string Banner = "banner";

    private readonly Tally _reports = new();

    /// <summary>
    /// One row for a player and a slot, holding only the last day with a view. Rows of past days
    /// must stay: HasSeenBanner goes by their mere presence.
    /// </summary>
    public IReadOnlyList<string> Schema =>
        [
            """
                create table ad_views (
                    player integer not null references accounts on delete cascade,
                    slot text not null,
                    day integer not null,
                    views integer not null,
                    primary key (player, slot)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        // Clients of the ad server send the token without a word before it.
        routes.Plain.Post("adEngine/getInitConfig", call => Refuse(call) ?? Configure(call), open: true);
        routes.Plain.Post("adEngine/selectAds", call => Refuse(call) ?? Select(call), open: true);
        routes.Plain.Post("adEngine/report", call => Refuse(call) ?? Hear(call), open: true);
        routes.Plain.Post("adEngine/completeActivity", call => Refuse(call) ?? AdRewards.Settle(call), open: true);
        routes.Status("What becomes of ads", _ => _reports.List());
        routes.On<ExperimentShown>(SellQuiet);
    }

    public static HouseAdSlot? FindSlot(Call call, string? name) =>
        call.Options.Content.Rows<HouseAdSlot>().FirstOrDefault(slot => slot.Id == name);

    /// <summary>
    /// Null lets the request go on. It has to come before the handlers that read call.Player; the
    /// second check runs only when the first had no objection.
    /// </summary>
    private static Reply? Refuse(Call call) =>
        Accounts.Identify(call, call.Question.Headers.Authorization.ToString()) ?? Players.RefuseUnknown(call);

    private static Reply Configure(Call call)
    {
        var answer = new JObject
        {
            ["name"] = "house",
            ["type"] = "uni",
            // A reward waits for a week until it can be given.
            ["incentivizedCreditRetryLimit"] = 2016,
        };
        // Listeners add to this very object, so they must hear of it before it is turned into the
        // reply.
        call.Tell(new AdsConfigured(answer));
        return Reply.With(answer);
    }

    private static Reply Select(Call call)
    {
        var asked = call.Question.ReadObject();
        var slots = new JArray();
        var errors = new JArray();
        // A name asked twice is answered once, and after twenty different names the rest appear in
        // neither list.
        foreach (var name in asked.TextsAt("adSlotNames").Distinct().Take(20))
        {
            if (FindSlot(call, name) is { } slot && IsDue(call, slot))
                slots.Add(Describe(call, slot));
            else
                errors.Add(
                    new JObject
                    {
                        ["adSlotName"] = name,
                        ["description"] = "nothing now",
                        ["unfulfilledCause"] = "1",
                    }
                );
        }
        return Reply.With(
            new JObject
            {
                ["adSlots"] = slots,
                ["errors"] = errors,
                ["clientStorage"] = new JObject(),
            }
        );
    }

    /// <summary>None for what the player uses already, such as a club or an address.</summary>
    internal static (int Index, HouseAd Item)[] FindAds(Call call, HqxId player, HouseAdSlot slot)
    {
        var isMember = Clubs.FindOf(call, player) is not null;
        var hasAddress = call.Data.Text($"select email from accounts where id = {player.Value}") is not null;
        var hasPartner = PlayFacts.HasPlayedPartner(call, player);
        // Index comes before Where, so a number is the place in the whole table, whoever asks: if
        // the second of three ads is left out, Describe numbers the others 1 and 3. A slot with
        // scenes takes only ads without a picture, any other only those with one.
        return
        [
            .. call
                .Options.Content.Rows<HouseAd>()
                .Index()
                .Where(ad =>
                    ad.Item.Picture is null == slot.HasScenes
                    && !(isMember && ad.Item.Id == "clubs")
                    && !(hasPartner && ad.Item.Id == "partners")
                    && !(hasAddress && ad.Item.Id == "keep_games")
                    && (ad.Item.LeastMoves == 0 || PlayFacts.HasPlayed(call, player, ad.Item.LeastMoves))
                ),
        ];
    }

    private static bool IsDue(Call call, HouseAdSlot slot)
    {
        var player = call.Player.Value;
        // Days are spans of 24 hours from the player's creation: with Day 2 the slot opens after
        // 172,800 seconds. Without a creation time he counts as new now, and slots with a Day
        // above 0 stay shut.
        var began = call.Data.Number($"select created from players where id = {player}") ?? call.Unix;
        if (call.Unix < began + slot.Day * (long)TimeSpan.FromDays(1).TotalSeconds)
            return false;
        var seen = call.Data.Number(
            $"select views from ad_views where player = {player} and slot = {slot.Id} and day = {Today(call)}"
        );
        // No row for today gives null, and null >= PerDay is false, so the slot is due. With
        // PerDay 3 it is due after two views and not after three; 0 means no limit.
        return slot.PerDay == 0 || !(seen >= slot.PerDay);
    }

    private static JObject Describe(Call call, HouseAdSlot slot)
    {
        var ads = FindAds(call, call.Player, slot);
        // Shuffles the fresh array, not the content. It may be empty, and the slot then goes out
        // without line items.
        call.Chance.Shuffle(ads);
        return new()
        {
            ["name"] = slot.Id,
            ["type"] = slot.Type,
            ["rotationInterval"] = slot.Seconds,
            ["interstitialCloseDelay"] = slot.Seconds,
            ["precacheTTL"] = (int)TimeSpan.FromDays(1).TotalSeconds,
            ["clickThroughEnabled"] = true,
            ["lineItems"] = new JArray(ads.Select(ad => Describe(call, ad.Index + 1, ad.Item))),
        };
    }

    private static JObject Describe(Call call, int number, HouseAd ad)
    {
        var creative = new JObject
        {
            ["id"] = number,
            ["type"] = ad.Picture is null ? "rich" : "image",
            ["redirect"] = ad.Link,
            ["closeAdOnClickthrough"] = true,
            ["trackingURLs"] = new JArray(ad.TrackingUrls),
            ["contents"] = new JArray(
                new JObject
                {
                    ["class"] = "content",
                    ["payload"] = ad.Picture,
                    ["text"] = call.Text($"ad_{ad.Id}_title"),
                    ["subtext"] = ad.Picture is null ? "" : call.Text($"ad_{ad.Id}_line"),
                }
            ),
        };
        var item = new JObject
        {
            ["id"] = number,
            ["impressionId"] = Guid.NewGuid().ToString(),
            ["creatives"] = new JArray(creative),
        };
        // Replaces the random impressionId with a signed one that completeActivity can check
        // later. The creative already hangs in the item, so what is added to it here goes out too.
        if (ad.Picture is null)
            AdRewards.Promise(call, item, creative);
        return item;
    }

    private static long Today(Call call) => GameDay.Of(call.Now).ToUnixTimeSeconds();

    private Reply Hear(Call call)
    {
        if (call.Question.ReadObject()["events"] is not JArray events)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        foreach (var report in events.OfType<JObject>().Take(MostReports))
        {
            var type = report.TextAt("type") ?? "";
            if (type == "impression" && FindSlot(call, report.TextAt("adSlotName")) is { } slot)
                CountView(call, slot);
            _reports.Add(type);
        }
        return Reply.Done;
    }

    private static void CountView(Call call, HouseAdSlot slot)
    {
        // Has to be asked before the insert, which leaves the very row it looks for.
        var isFirstBanner = slot.Id == Banner && !HasSeenBanner(call);
        // The right-hand sides see the old row: three views today become four, while three from an
        // earlier day become one.
        call.Data.Run(
            $"""
            insert into ad_views values ({call.Player.Value}, {slot.Id}, {Today(call)}, 1)
                on conflict do update set views = iif(day = excluded.day, views + 1, 1), day = excluded.day
            """
        );
        if (isFirstBanner)
            Offers.Announce(call, call.Player);
    }

    private static bool HasSeenBanner(Call call) =>
        call.Data.Number($"select 1 from ad_views where player = {call.Player.Value} and slot = {Banner}") is not null;

    /// <summary>Whoever has seen no banner yet can't know what he would pay for.</summary>
    private static void SellQuiet(Call call, ExperimentShown shown)
    {
        if (shown.Experiment == "lxo3_store_bundles" && !HasSeenBanner(call))
            shown.Variables["bundle_a_enabled"] = "false";
    }
}
