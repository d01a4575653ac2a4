using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Gives what the place of a scene has promised to whoever has seen it, once.</summary>
internal sealed class AdRewards : IBackendFeature
{
    private const string QuietForGood = "lxo3_iap_no_third_party_ads";

    // Clients ask no more after it.
    private const int NotOwed = 40961;

    // Clients ask again after a while.
    private const int NotNow = 0;

    // Two devices may both show the last scene of a day, and nobody watches one in vain.
    private const int MoreThanOffered = 2;

    // The player's clock may be a little faster.
    private const int Shortest = Scenes.Seconds - 1;

    public IReadOnlyList<string> Schema =>
        [
            "create table ad_keys (key text not null)",
            """
                create table ad_rewards (
                    claim text not null primary key,
                    player integer not null references accounts on delete cascade,
                    slot text not null,
                    time integer not null
                ) without rowid;
                """,
            "drop table ad_rewards",
            """
                create table seen_scenes (
                    impression text not null primary key,
                    player integer not null references accounts on delete cascade,
                    surface text not null,
                    time integer not null
                ) without rowid;
                create index scenes_of_players on seen_scenes (player, time);
                """,
            "alter table seen_scenes add used integer not null default 0",
            """
                create table last_scenes (
                    player integer primary key references accounts on delete cascade,
                    over integer not null
                )
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Post("drav_optimistic_grant", static call =>
            Settle(call, call.Question.Query("impression_id") ?? "", call.Question.Query("surface_name") ?? "")
                ? Reply.Done
                : Reply.Refuse(StatusCodes.Status409Conflict)
        );
        routes.On<PackageAsked>(AgreeToBanners);
        routes.On<ExperimentShown>(OfferBanners);
    }

    public void Begin(Call call)
    {
        if (call.Data.Text($"select key from ad_keys") is null)
            call.Data.Run($"insert into ad_keys values ({Secrets.New()})");
    }

    /// <summary>For what the player asks himself after a scene.</summary>
    /// <returns>Whether he has seen one today that has given nothing yet.</returns>
    public static bool Use(Call call, HqxId player, WatchToEarnSurfacingPoint surface) =>
        call.Data.Run(
            $"""
            update seen_scenes set used = 1 where impression = (
                select impression from seen_scenes where player = {player.Value} and surface = {surface.ToString()}
                    and used = 0 and time > {call.Unix - (long)TimeSpan.FromDays(1).TotalSeconds}
                limit 1
            )
            """
        ) > 0;

    /// <summary>Those for which the player has got what he asked, since the start of the UTC day.</summary>
    public static long CountUsedToday(Call call, HqxId player, WatchToEarnSurfacingPoint surface) =>
        call.Data.Number(
            $"""
            select count(*) from seen_scenes
            where player = {player.Value} and surface = {surface.ToString()} and used = 1
                and time >= {call.Unix - (long)call.Now.UtcDateTime.TimeOfDay.TotalSeconds}
            """
        ) ?? 0;

    /// <summary>Signs the name of a scene, so that nobody else can have seen it.</summary>
    public static void Promise(Call call, JObject item, JObject creative)
    {
        var name = $"{call.Player.Value}.{call.Unix}.{Guid.NewGuid():N}";
        var signature = Sign(call, name);
        item["impressionId"] = $"{name}.{signature}";
        creative["adSlotOverrides"] = new JObject
        {
            ["w2eRewardClaim"] = item["impressionId"],
            ["w2eRewardClaimSignature"] = signature,
            // The game shows its own scenes, and says itself whether they were seen.
            ["w2eProviderPayload"] = "house",
            ["w2eProviderPayloadSignature"] = "house",
            ["w2eRewards"] = new JArray(DescribeReward()),
        };
    }

    /// <summary>Only who has bought quiet for good gets something for banners, once.</summary>
    private static void AgreeToBanners(Call call, PackageAsked asked)
    {
        if (asked.Package == "lxo3_enable_banner_ads_for_coins_package")
            asked.IsAgreed =
                call.Feature<Wallet>().Count(call, call.Player, QuietForGood) > 0
                && Packages.LastTime(call, asked.Package) is null;
    }

    /// <summary>Nobody is asked to give up what he has just paid for.</summary>
    private static void OfferBanners(Call call, ExperimentShown shown)
    {
        if (
            shown.Experiment == "lxo3_enable_banner_ads_for_coins"
            && call.Feature<Wallet>().OwnedSince(call, call.Player, QuietForGood) is > 0 and var bought
            && int.TryParse(
                shown.Variables.GetValueOrDefault("days_after_purchase"),
                CultureInfo.InvariantCulture,
                out var days
            )
            && call.Now >= DateTimeOffset.FromUnixTimeSeconds(bought).AddDays(days)
        )
            shown.Variables["offer_enabled"] = "true";
    }

    /// <summary>A repeat is answered alike.</summary>
    public static Reply Settle(Call call)
    {
        var asked = call.Question.ReadObject()["activityPayload"] as JObject ?? [];
        var claim = asked.TextAt("w2eRewardClaim") ?? "";
        if (Settle(call, claim, asked.TextAt("surfaceName") ?? ""))
            return Reply.With(new JObject { ["reward"] = DescribeReward() });
        // Somebody else plays on the device now. Whoever has seen the scene there may come back.
        var code = claim.StartsWith($"{call.Player.Value}.", StringComparison.Ordinal) ? NotOwed : NotNow;
        return Reply.With(
            new JObject
            {
                ["errors"] = new JArray(new JObject { ["code"] = code, ["description"] = "nothing is owed" }),
            }
        );
    }

    private static bool Settle(Call call, string impression, string surface)
    {
        if (!IsPromised(call, impression))
            return false;
        if (call.Data.Number($"select 1 from seen_scenes where impression = {impression}") is not null)
            return true;
        if (
            call.Options.Content.Rows<HouseAdSurface>().FirstOrDefault(place => place.Id == surface) is not { } place
            || CountToday(call, surface) is var seen && seen >= place.PerDay + MoreThanOffered
        )
            return false;
        if (!HadTimeFor(call, impression))
            return false;
        call.Data.Run($"insert into seen_scenes values ({impression}, {call.Player.Value}, {surface}, {call.Unix}, 0)");
        if (place.Packages is { Length: > 0 } packages)
            call.Feature<Wallet>()
                .AddClaimable(
                    call,
                    call.Player,
                    packages[Math.Min(seen, packages.Length - 1)],
                    $"ad {impression}",
                    new() { ClaimType = new(ClaimType.WatchToEarn) }
                );
        else
            call.Tell(new SceneSeen(call.Player, Enum.Parse<WatchToEarnSurfacingPoint>(surface)));
        return true;
    }

    /// <summary>The scene was picked for the player. He may have no connection for weeks, or sleep during it.</summary>
    private static bool IsPromised(Call call, string impression) =>
        impression.Split('.') is [var player, _, _, var signature]
        && IsSigned(call, impression[..^(signature.Length + 1)], signature)
        && player == $"{call.Player.Value}";

    private static long TimeOf(string impression) => long.Parse(impression.Split('.')[1], CultureInfo.InvariantCulture);

    /// <summary>One scene at a time: it has begun after it was picked, and after the last one was over.</summary>
    private static bool HadTimeFor(Call call, string impression)
    {
        var (player, picked) = (call.Player.Value, TimeOf(impression));
        // Times to come are those of a clock that was turned back, and say nothing.
        var last = call.Data.Number($"select over from last_scenes where player = {player} and over <= {call.Unix}")
            ?? 0;
        var over = picked > call.Unix ? call.Unix : Math.Max(picked, last) + Shortest;
        if (over > call.Unix)
            return false;
        call.Data.Run($"insert or replace into last_scenes values ({player}, {over})");
        return true;
    }

    // The day of whoever offers scenes.
    private static long CountToday(Call call, string surface)
    {
        var now = TimeZoneInfo.ConvertTime(call.Now, TimeUtils.PstTimeZoneInfo);
        var midnight = call.Unix - (long)now.TimeOfDay.TotalSeconds;
        return call.Data.Number(
            $"""
            select count(*) from seen_scenes
                where player = {call.Player.Value} and surface = {surface} and time >= {midnight}
            """
        ) ?? 0;
    }

    // What it is depends on where the scene is shown.
    private static JObject DescribeReward() =>
        new()
        {
            ["type"] = "scene",
            ["value"] = "1",
            ["validity"] = "",
            ["validitySignature"] = "",
        };

    private static bool IsSigned(Call call, string name, string signature) =>
        CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Sign(call, name)),
            Encoding.UTF8.GetBytes(signature)
        );

    private static string Sign(Call call, string name)
    {
        var key = call.Data.Text($"select key from ad_keys")!;
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(name)));
    }
}
