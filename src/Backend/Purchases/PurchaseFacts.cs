using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What the game itself asks about purchases for money: before them, and whether the player got what he paid for.</summary>
internal sealed class PurchaseFacts : IBackendFeature
{
    private static readonly TimeSpan TokenLife = TimeSpan.FromDays(1);

    public void Map(Routes routes)
    {
        routes.Hqx.Get("users/qstore_token", GiveToken);
        routes.Hqx.Post("risk/validate_products", Validate);
        routes.Hqx.Get("transaction_history", Confirm);
    }

    private static Reply GiveToken(Call call)
    {
        var (token, end) = call.Feature<Accounts>().AddToken(call, call.Player, TokenLife);
        return Reply.With(new QStoreTokenResponse { Token = token, Expiry = end.ToUnixTimeSeconds() });
    }

    private static Reply Validate(Call call)
    {
        if (ReadPackage(call.Question.ReadObject().TextAt("msg")) is not { } wish)
            return Reply.Refuse(StatusCodes.Status400BadRequest);
        var package = call.Feature<Packages>().Find(call, wish.TextAt("package_identifier") ?? "")?.Package;
        if (package == null || !Packages.Holds(package, wish["package_products"]))
            return Reply.Refuse(
                StatusCodes.Status422UnprocessableEntity,
                new HqxServiceError { Error = "package products do not match" }
            );
        call.Feature<Orders>().Expect(call, package.PackageIdentifier!);
        return Reply.Done;
    }

    private static Reply Confirm(Call call)
    {
        var id = call.Question.Query("transaction_identifier") ?? "";
        var orders = call.Feature<Orders>();
        return orders.FindAnswer(call, id) == null
            ? Reply.Refuse(StatusCodes.Status404NotFound)
            : Reply.With(orders.ShowGrant(call, id));
    }

    private static JObject? ReadPackage(string? message)
    {
        try
        {
            return message == null ? null : BackendJson.ReadSent(Convert.FromBase64String(message)) as JObject;
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            return null;
        }
    }
}
