using System.Globalization;
using Brisko.Core.JsonUtil;
using Brisko.Payments.IAP.Impl;

namespace Lexaloo.Tests.Services.Purchases;

/// <summary>The plug-ins of a store: a test sees what they are told, and answers for them.</summary>
internal sealed class StandInPlugins : INativePlugins, INativePlugin
{
    public const int Initialization = 0;
    public const int Products = 1;
    public const int Purchase = 2;
    public const int Restore = 3;
    public const int Finish = 4;
    public const int NativeLog = 5;

    private readonly List<Action<Dictionary<string, object?>?>> _callbacks = [];

    /// <summary>As in "purchase {…} inapp ".</summary>
    public List<string> Calls { get; } = [];

    /// <summary>Whether the store says at once that it is there.</summary>
    public bool IsThere { get; set; } = true;

    /// <summary>By the words of <see cref="Calls"/>.</summary>
    public IEnumerable<string> CallsOf(string method) =>
        Calls.Where(call => call.Split(' ')[0] == method).Select(call => call[(method.Length + 1)..]);

    public INativePlugin? Create(string className, params object?[] arguments) => IsMissing ? null : this;

    public bool IsMissing { get; set; }

    public string RegisterCallback(Action<Dictionary<string, object?>?> callback)
    {
        _callbacks.Add(callback);
        return $"{_callbacks.Count}";
    }

    public void UnregisterCallback(string id) => _callbacks[int.Parse(id, CultureInfo.InvariantCulture) - 1] = _ => { };

    public void Call(string method, params object?[] arguments)
    {
        Calls.Add($"{method} {string.Join(' ', arguments)}");
        if (method is "startServiceConnection" or "bindService" && IsThere)
            Answer(Initialization, """{"status":true}""");
        else if (method == "getProductDetailsAsync")
            Answer(
                Products,
                $$"""
                {"status":true,"products":[{"productId":"{{Shop.Pack}}","title":"550 coins","description":"d",
                "price":"4,99 €","price_currency_code":"EUR","price_amount_micros":"4990000"}]}
                """
            );
    }

    /// <param name="callback">The place of the store's newest one.</param>
    public void Answer(int callback, string? json) =>
        _callbacks[_callbacks.Count - 7 + callback](Json.Deserialize(json) as Dictionary<string, object?>);
}
