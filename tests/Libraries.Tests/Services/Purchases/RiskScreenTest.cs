/*
 * Checks that the back end's answers to "initialize" and "screen" decide whether a purchase gets
 * as far as the store. Each test sets the answers in the client and calls Buy, which reports
 * whether the store was asked. The last answer is remembered for each person and used while the
 * back end is silent.
 */
using Brisko.Payments.IAP;

namespace Lexaloo.Tests.Services.Purchases;

public sealed class RiskScreenTest : IDisposable
{
    private readonly Shop _shop = new();

    /// <summary>
    /// Without a clear yes from "initialize", "screen" is asked and refuses with an errorMessage;
    /// "perhaps" is no yes. With no screen_result at all, even an empty answer from "screen" does
    /// not help. A failed auth_result stops the purchase unless the vendors name STRIPE.
    /// </summary>
    [Theory]
    [InlineData("""{"screen_result":{"success":true}}""", "{}", null)]
    [InlineData("""{"screen_result":{"success":false}}""", "{}", null)]
    [InlineData("""{"screen_result":{"success":false}}""", """{"errorMessage":"no"}""", "RiskScreenFailed")]
    [InlineData("""{"screen_result":{"success":"perhaps"}}""", """{"errorMessage":"no"}""", "RiskScreenFailed")]
    [InlineData("{}", "{}", "RiskScreenFailed")]
    [InlineData(
        """{"screen_result":{"success":true},"auth_result":{"success":false}}""",
        "{}",
        "PrePurchaseAuthFailed"
    )]
    [InlineData(
        """{"screen_result":{"success":true},"auth_result":{"success":false},"vendors":[{"name":"STRIPE"}]}""",
        "{}",
        null
    )]
    public void The_back_end_decides_who_may_buy_what(string opened, string screen, string? error)
    {
        _shop.Client.Answers["initialize"] = (200, opened);
        _shop.Client.Answers["screen"] = (200, screen);
        _shop.Start();
        Assert.Equal(error == null, Buy());
        Assert.Equal(error == null ? 0 : 1, _shop.Heard.Count(heard => heard.StartsWith($"Failed {error} ")));
        // A refusal is also reported to the back end, once; a purchase that reached the store is
        // not.
        Assert.Equal(error == null ? 0 : 1, _shop.Client.AskedOf("failed_transactions").Count());
    }

    [Fact]
    public void Its_last_word_counts_while_it_is_silent()
    {
        _shop.Start();
        var yes = _shop.Client.Answers["initialize"];
        // The start alone leaves no answer to fall back on, so silence now means no.
        _shop.Client.Answers["initialize"] = (0, "");
        Assert.False(Buy());
        _shop.Client.Answers["initialize"] = yes;
        Assert.True(Buy());
        _shop.Client.Answers["initialize"] = (500, "");
        Assert.True(Buy());
        // The yes belonged to person 42, and 43 has none yet.
        _shop.Client.LogIn(43);
        Assert.False(Buy());

        _shop.Client.LogIn(42);
        _shop.Client.Answers["initialize"] = (200, """{"screen_result":{"success":false}}""");
        _shop.Client.Answers["screen"] = (200, """{"errorMessage":"no"}""");
        Assert.False(Buy());
        // The latest answer was a no, and it has replaced the earlier yes.
        _shop.Client.Answers["initialize"] = (0, "");
        Assert.False(Buy());
    }

    public void Dispose() => _shop.Dispose();

    /// <returns>Whether the store was asked.</returns>
    private bool Buy()
    {
        // The calls add up over the whole test, so only a rise shows that this purchase got
        // through.
        var before = _shop.Plugins.CallsOf("purchase").Count();
        _ = _shop.Purchaser.Purchase(new PurchaseRequest(Shop.Pack));
        var isAsked = _shop.Plugins.CallsOf("purchase").Count() > before;
        // The answer ends the purchase, which would otherwise still be under way at the next call.
        if (isAsked)
            _shop.Plugins.Answer(StandInPlugins.Purchase, """{"RESULT_CODE":-1,"RESPONSE_CODE":1}""");
        return isAsked;
    }
}
