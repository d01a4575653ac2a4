/*
 * Drives ads that the device runs itself: orders go out as method names through Call, and answers
 * come back as messages to Take. Start subscribes, sends the player's data and waits for a message
 * that reports success or failure. Ads register through Create under the handle that the device
 * returns, and messages about them are passed on by that handle. Rewards take a path of their own:
 * a credit is kept by its impression, validated by the device, and told to listeners when the
 * answer arrives.
 */
using System.Globalization;
using Brisko.Core.JsonUtil;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Members = System.Collections.Generic.Dictionary<string, object?>;

namespace Brisko.Ads.Engine;

/// <summary>Has the device run its own ads. On one that has none, there are none.</summary>
public sealed class AdsRunner(INativeAdLayer? layer, DeviceInfoBase device, DravContext context, ConsentManager consent)
    : AdsRunnerBase
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private readonly Dictionary<int, INativeAd> _ads = [];
    private readonly Dictionary<string, Credit> _credits = [];
    /// <summary>
    /// Null stands for success, a text for the problem. The first message about the start settles
    /// it, and later ones change nothing.
    /// </summary>
    private readonly TaskCompletionSource<string?> _started = new();

    public override bool Paused => Call("isPaused") is true;

    internal ConsentManager Consent => consent;

    public override async Task<string?> Start()
    {
        if (layer is null)
            return "This device has no ads of its own.";
        var start = TimeUtil.Clock.GetTimestamp();
        // This has to come before the call to "start", or an answer sent during that call would be
        // missed and the wait would run out.
        layer.MessageReceived += Take;
        var user = new Members();
        context.UserContext.AddToDictionary(user);
        Call("start", context.AppId, context.AppVersion, user, context.ExvoAttributes);
        // After 15 seconds the start counts as failed. The handler stays attached until the runner
        // is disposed, which DRAVManager does when a start fails.
        if (await Task.WhenAny(_started.Task, TaskUtil.Delay(Patience)) != _started.Task)
            return "The device's ads don't start.";
        if (await _started.Task is { } problem)
            return problem;
        InitializedResult = new(
            "native",
            TimeUtil.Clock.GetElapsedTime(start),
            new Dictionary<string, string>(),
            ExvoAssignments: ""
        );
        return null;
    }

    public override void Pause() => Call("pause");

    public override void Resume() => Call("resume");

    public override BannerAd CreateBannerAd(string slotName, BannerPlace? place) =>
        new NativeBannerAd(this, slotName, place, device);

    public override InterstitialAd CreateInterstitialAd(string slotName) =>
        new NativeFullScreenAd(this, AdSlotType.Interstitial, slotName);

    public override PrestitialAd CreatePrestitialAd(string slotName) =>
        new NativeFullScreenAd(this, AdSlotType.Prestitial, slotName);

    public override RewardedAd CreateRewardedAd(string slotName) =>
        new NativeFullScreenAd(this, AdSlotType.Rewarded, slotName);

    public override DynamicAdPlacement CreateDynamicAdPlacement(string slotName) =>
        new NativeDynamicAdPlacement(this, slotName);

    public override CustomContentLoader CreateCustomContentLoader(string slotName) =>
        new NativeCustomContentLoader(this, slotName);

    public override void SetGdprConsent(IReadOnlyDictionary<string, bool> statuses) => Call("setGDPRConsent", statuses);

    /// <summary>
    /// Without a layer this gives null, so Paused is then false and orders have no effect.
    /// </summary>
    internal object? Call(string method, params object?[] arguments) => layer?.Call(method, arguments);

    /// <returns>The number by which messages know it.</returns>
    internal int Create(INativeAd ad, string method, params object?[] arguments)
    {
        // The ad can be entered only after the call, since the handle comes from it. An answer
        // that isn't an int gives 0.
        var handle = Call(method, arguments) is int number ? number : 0;
        _ads[handle] = ad;
        return handle;
    }

    internal void Destroy(string method, int handle)
    {
        // The device is told only while the handle is known, so a repeated call does nothing.
        if (_ads.Remove(handle))
            Call(method, handle);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && layer is not null)
            layer.MessageReceived -= Take;
        base.Dispose(disposing);
    }

    private void Take(string name, string text)
    {
        // A message whose condition fails, such as an impression that can't be read, goes on to
        // the default branch.
        switch (name)
        {
            case "OnMediatorSdkInitializationFinished":
                _started.TrySetResult(null);
                break;
            case "OnSessionStartFailure":
                _started.TrySetResult(text);
                break;
            case "OnDidTrackImpressionData" when ReadImpression(text) is { } impression:
                Track(impression);
                break;
            // The split stops at eight parts, so the last one keeps its colons:
            // "a:b:c:d:e:f:g:h:i" ends with "h:i".
            case "OnMakeTrackCall" when text.Split(':', 8) is { Length: 8 } words:
                Count(new(words[0], words[1], words[2], words[3], words[4], words[5], words[6], words[7]));
                break;
            // The credit is stored before the device is asked, because Settle would drop an answer
            // that finds no credit.
            case "OnCreditAvailable" when AdRecords.Read<UniDravCredit>(text) is { ImpressionId: not "" } credit:
                _credits[credit.ImpressionId] = credit;
                Call("validateCredit", credit.ImpressionId);
                break;
            case "OnValidationSuccess" or "OnValidationFailure":
                Settle(Json.Deserialize(text) as Members ?? []);
                break;
            default:
                TakeOfAd(name, text);
                break;
        }
    }

    private void TakeOfAd(string name, string text)
    {
        // What isn't read as an ad's message is tried as custom content, with words between bars:
        // "12|menu|x" goes to the loader with handle 12.
        if (NativeAdMessage.Read(name, text) is { } message)
        {
            if (message.Handle is { } handle && _ads.TryGetValue(handle, out var ad))
                ad.Take(message);
            else
                Log<AdsRunner>.Warn("{0} is about an ad that is gone.", name);
        }
        else if (
            text.Split('|') is var words
            && int.TryParse(words[0], CultureInfo.InvariantCulture, out var number)
            && _ads.GetValueOrDefault(number) is NativeCustomContentLoader loader
        )
            loader.Take(name, words);
    }

    private void Settle(Members answer)
    {
        // Finding the credit also removes it, so a second answer for the same impression is
        // dropped.
        if (!_credits.Remove(CollectionsUtil.GetString(answer, "impressionId", ""), out var credit))
            return;
        // The reward decides, not the name of the message: without one, the answer carries the
        // error's code and text.
        var validated = CollectionsUtil.GetDictionary(answer, "reward") is { } reward
            ? new CreditAnswer(AdEntityMapper.ToReward(reward))
            : new CreditAnswer(
                null,
                CollectionsUtil.GetString(answer, "errorCode", ""),
                CollectionsUtil.GetString(answer, "errorMsg", "")
            );
        if (validated.IsSettled)
            Call("notifyCreditProcessed", credit.ImpressionId);
        Tell(credit, validated);
    }

    /// <summary>
    /// The two members are JSON texts inside JSON, so each is parsed again. If either can't be
    /// read, there is no impression.
    /// </summary>
    private static AdImpressionData? ReadImpression(string text) =>
        Json.Deserialize(text) is Members data
        && AdRecords.Read<AdImpressionDetails>(CollectionsUtil.GetString(data, "impressionDetails")) is { } details
        && AdRecords.Read<AdRevenueDetails>(CollectionsUtil.GetString(data, "revenueDetails")) is { } revenue
            ? new(details, revenue)
            : null;
}
