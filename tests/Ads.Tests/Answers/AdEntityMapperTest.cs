/*
 * Checks how AdEntityMapper turns loosely typed JSON into a configuration, into slots and into the
 * ads within them. Each test writes its JSON inline and Parse makes it the dictionary that the
 * mapper takes. Where only a slot matters, ReadItems puts its members into a whole answer and
 * returns the ads of that one slot. Many cases are about input that is missing, misplaced or of
 * the wrong kind, for which the mapper is expected to fall back or skip, not to throw.
 */
using Brisko.Ads.Engine;
using Brisko.Core.JsonUtil;
using Members = System.Collections.Generic.Dictionary<string, object?>;
using Runner = Brisko.Ads.Engine.InitializationConfiguration.Implementation;

namespace Lexaloo.Tests.Ads;

public sealed class AdEntityMapperTest
{
    /// <summary>
    /// The first row alone has a known type, a name and a precacheTTL, and its capitals show that
    /// the case of the type does not matter. Each other row spoils one of the three.
    /// </summary>
    [Theory]
    [InlineData("""{"type": "UNI", "name": "house", "precacheTTL": 3600}""", Runner.UniDrav)]
    [InlineData("""{"type": "uni", "name": "house"}""", Runner.Native)]
    [InlineData("""{"type": "uni", "precacheTTL": 3600}""", Runner.Native)]
    [InlineData("""{"type": "other", "name": "house", "precacheTTL": 3600}""", Runner.Native)]
    [InlineData("""{"name": "house", "precacheTTL": 3600}""", Runner.Native)]
    [InlineData("""{"type": null, "name": "house", "precacheTTL": 3600}""", Runner.Native)]
    public void Only_a_whole_configuration_lets_the_engine_run(string answer, Runner expected)
    {
        var configuration = AdEntityMapper.ToConfiguration(Parse(answer));

        Assert.Equal(expected, configuration.Type);
        // Four of the Native rows do send 3600, yet the default of 5 is expected: without a known
        // type and a name the settings are not kept.
        Assert.Equal(expected == Runner.UniDrav ? 3600 : 5, configuration.GetConfig("precacheTTL", 5));
    }

    /// <summary>
    /// The text "12" is read as a number, but the text "true" is not read as a boolean. A list or a
    /// null also gives the caller's default.
    /// </summary>
    [Fact]
    public void Settings_of_another_kind_count_as_missing()
    {
        var configuration = AdEntityMapper.ToConfiguration(
            Parse("""{"type": "uni", "name": "x", "a": "12", "b": 2.5, "c": "true", "d": true, "e": [], "f": null}""")
        );

        Assert.Equal(12, configuration.GetConfig("a", 0));
        Assert.Equal(2.5f, configuration.GetConfig("b", 0f));
        Assert.False(configuration.GetConfig("c", false));
        Assert.True(configuration.GetConfig("d", false));
        Assert.Equal(7, configuration.GetConfig("e", 7));
        Assert.Equal("none", configuration.GetConfig("f", "none"));
    }

    /// <summary>
    /// Four line items make three ads, since the bare 3 is skipped, and the first one's two
    /// creatives make a single ad from the first of them.
    /// </summary>
    [Fact]
    public void A_creative_has_settings_of_its_own()
    {
        var items = ReadItems(
            """
            "name": "hint", "type": "banner", "rotationInterval": 9, "providerTimeout": [{"value": 7}],
            "lineItems": [
                {"id": 1, "creatives": [{"type": "image", "adSlotOverrides": {"rotationIntervals": 20, "type": "rewarded"}}, {"type": "rich"}]},
                {"id": "2", "creatives": [{"adSlotOverrides": {"rotationInterval": 20}}]},
                {}, 3
            ]
            """
        );

        // An override is read under rotationIntervals, with an s. The second ad has it without, so
        // the slot's 9 stays.
        Assert.Equal([20, 9, 9], items.Select(item => item.RotationInterval));
        // The text "2" is read as a number, and a missing id becomes 0.
        Assert.Equal([1, 2, 0], items.Select(item => item.LineItemId));
        // The timeout comes from the value inside a list, and the toast's 5 is a default, as the
        // slot does not set it.
        Assert.All(items, item =>
            Assert.Equal((7, 5, "hint"), (item.ProviderTimeout, item.ToastDuration, item.AdSlotName))
        );
        // The override turns the slot's banner into a rewarded ad, and only that ad gets a credit.
        Assert.Equal((AdSlotType.Rewarded, AdCreativeType.Image), (items[0].Type, items[0].CreativeType));
        Assert.NotNull(items[0].IncentivizedCredit);
        Assert.Null(items[1].IncentivizedCredit);
    }

    /// <summary>
    /// The claim and the rewards stand once on the slot and are shared, while the impression comes
    /// from each line item.
    /// </summary>
    [Fact]
    public void A_reward_is_owed_for_each_impression_of_its_own()
    {
        var items = ReadItems(
            """
            "name": "hint", "type": "rewarded", "w2eRewardClaim": "claim", "w2eRewardClaimSignature": "signed",
            "w2eProviderPayload": "payload", "w2eRewards": [{"type": "coins", "value": 5}],
            "lineItems": [
                {"impressionId": "a"},
                {"impressionId": "b", "creatives": [{"adSlotOverrides": {"w2eProviderPayloadSignature": "too"}}]}
            ]
            """
        );

        Assert.Equal(["a", "b"], items.Select(item => item.IncentivizedCredit!.ImpressionId));
        // The first lacks w2eProviderPayloadSignature and stays incomplete; the second gets it
        // from its creative's override.
        Assert.Equal([false, true], items.Select(item => item.IncentivizedCredit!.IsComplete));
        // The reward's value is sent as the number 5 and kept as text.
        Assert.All(items, item =>
            Assert.Equal(("claim", "5"), (item.IncentivizedCredit!.RewardClaim, item.IncentivizedReward!.Value))
        );
    }

    /// <summary>
    /// Opacity is sent in percent and kept from 0 to 1, so 50 becomes 0.5 even as text, 150 is cut
    /// to 1 and -5 to 0. Without one the content is opaque.
    /// </summary>
    [Theory]
    [InlineData("", 1f)]
    [InlineData(""" "opacity": 150 """, 1f)]
    [InlineData(""" "opacity": -5 """, 0f)]
    [InlineData(""" "opacity": "50" """, 0.5f)]
    public void Contents_are_at_most_opaque(string content, float expected)
    {
        var items = ReadItems($$""" "lineItems": [{"creatives": [{"contents": [{ {{content}} }]}]}] """);

        Assert.Equal(expected, Assert.Single(Assert.Single(items).AdContents!).Opacity);
    }

    /// <summary>
    /// Errors are matched to slots by name. Slot a keeps its ad beside the error, b exists only
    /// through its error and so has no ads, and the error without a name is dropped, as is the 5
    /// among the slots.
    /// </summary>
    [Fact]
    public void What_the_server_lacks_is_told_by_slot()
    {
        var slots = AdEntityMapper.ToSlots(
            new(
                "request",
                Parse(
                    """
                    {
                        "adSlots": [{"name": "a", "lineItems": [{}]}, 5],
                        "errors": [
                            {"adSlotName": "a", "description": "late"},
                            {"adSlotName": "b", "unfulfilledCause": "01"},
                            {"description": "whose?"}
                        ]
                    }
                    """
                )
            )
        )!;

        Assert.Equal(["a", "b"], slots.Keys);
        Assert.Equal(("late", 1), (slots["a"].ErrorMessage, slots["a"].Ads.Count));
        Assert.Equal(
            ("01", "request", 0),
            (slots["b"].ServerUnfulfilledBitmask, slots["b"].RequestId, slots["b"].Ads.Count)
        );
        // An answer without a body gives null, not an empty map.
        Assert.Null(AdEntityMapper.ToSlots(new("request", null)));
    }

    /// <summary>
    /// Takes the members of a slot without their braces, and fails unless exactly one slot comes
    /// out.
    /// </summary>
    private static IReadOnlyList<LineItem> ReadItems(string slot) =>
        Assert.Single(AdEntityMapper.ToSlots(new("request", Parse($$"""{"adSlots": [{ {{slot}} }]}""")))!).Value.Ads;

    /// <summary>
    /// The cast demands a JSON object at the root.
    /// </summary>
    private static Members Parse(string answer) => (Members)Json.Deserialize(answer)!;
}
