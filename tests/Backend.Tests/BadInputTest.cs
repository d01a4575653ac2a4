using System.Collections;
using System.Net;
using System.Text;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Tests;

/// <summary>Asks for everything there is, as no client would.</summary>
public sealed class BadInputTest
{
    private static readonly string[] Values =
    [
        "",
        "-1",
        "1101",
        "99999999999999999999",
        "%00",
        "a,b",
        "'; drop table players",
    ];

    /// <summary>What requests are read by, as far as they aren't read into records.</summary>
    private static readonly string[] Keys =
    [
        .. "action batches mtx_transaction claimable_ids custom_attributes data delayed_until device game hqx_users metrics msg".Split(
            ' '
        ),
        .. "product_id product_ids profile receipt_pairs request_id token transaction_identifier type user".Split(' '),
    ];

    private static readonly string[] Bodies =
    [
        .. new[] { "[]", "{}", "[[1]]", "[7,\"x\"]", "1e99", "\"\"", "{\"store\":{}}", "[{\"hqx_id\":[]}]" }.Select(
            AllKeysWith
        ),
        "",
        "null",
        "[]",
        "{}",
        "\"text\"",
        "{\"a\":",
        new string('[', 5000),
        """{"game_data":{"rules":7},"move":{"game_id":100000,"move_index":-5,"text":null,"from_x":2147483647}}""",
        """{"move":{"game_id":100000,"user_id":1100,"move_index":0,"from_x":3,"to_x":-9,"text":"1,1,,x,*,9999999999"}}""",
        """{"opponent_id":1101,"random_seed":1,"game":{"game_data":{"game_lang":"xx","rack_size":-3,"board":"{"}}}""",
        """{"login":{"type":"EMAIL_TOKEN","id":"a@b.c","secret":""},"install_credentials":{"id":9,"secret":null}}""",
        """{"email":"@","auth_code":"","payload":{"value":null,"cas":"x"},"assignments":[null,{"experiment":null}]}""",
        """{"profile":{"username":[],"image":{"content":"%"},"age":1e99},"user":{"locale":{}},"flags":[null]}""",
        ListsOfNothing(),
    ];

    /// <summary>All lists that any record has, each with nothing in the place of a value.</summary>
    private static string ListsOfNothing()
    {
        var contracts = new DefaultContractResolver();
        var lists = typeof(DiscoverFriend)
            .Assembly.GetTypes()
            .Where(static type => type is { IsClass: true, IsAbstract: false, ContainsGenericParameters: false })
            .Select(contracts.ResolveContract)
            .OfType<JsonObjectContract>()
            .SelectMany(static contract => contract.Properties)
            .Where(static property =>
                property.PropertyType != typeof(string)
                && property.PropertyType!.IsAssignableTo(typeof(IEnumerable))
                && !property.PropertyType!.IsAssignableTo(typeof(IDictionary))
            )
            .Select(static property => property.PropertyName!)
            .Distinct();
        return $"{{{string.Join(',', lists.Select(static name => $"\"{name}\":[null]"))}}}";
    }

    private static string AllKeysWith(string value) =>
        $"{{{string.Join(',', Keys.Select(key => $"\"{key}\":{value}"))}}}";

    [Fact]
    public async Task Nothing_that_is_asked_makes_the_back_end_fail()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        using var ann = new Phone(backend);
        using var ben = new Phone(backend);
        await ann.Play();
        await ben.Play();
        await ann.Ask(WebMethod.Post, "hqx/games", new { opponent_id = 1101 });
        // Has an account, but hasn't come into the game yet.
        using var cat = new Phone(backend);
        await cat.Begin();

        Assert.Empty(await AskAll(backend, ann, backend.Routes.All));
        Assert.Empty(
            await AskAll(backend, cat, backend.Routes.All.Where(route => route.Words is not [.., "sessions", "create"]))
        );
        Assert.Equal(200, (await ann.Ask(WebMethod.Get, "hqx/games")).Status);
    }

    /// <returns>What made it fail.</returns>
    private static async Task<List<string>> AskAll(LocalBackend backend, Phone phone, IEnumerable<Route> routes)
    {
        using var client = new HttpClient();
        client.DefaultRequestHeaders.Add("Authorization", $"token {phone.Client.Session!.Token}");
        var failed = new List<string>();
        foreach (var route in routes)
        foreach (var value in route.Names == 0 && route.Verb != "GET" ? [""] : Values)
        foreach (var body in route.Verb == "GET" ? [""] : Bodies)
        {
            var path = string.Join('/', route.Words.Select(word => word.StartsWith('{') ? value : word));
            var query =
                route.Verb == "GET"
                    ? $"?id={value}&ids={value}&user_ids={value}&hqx_ids={value}&name={value}&game_ids={value}&users_target={value},1"
                    : "";
            var request = new HttpRequestMessage(new HttpMethod(route.Verb), backend.Address + path + query)
            {
                Content = new StringContent(body, Encoding.UTF8, "application/json"),
            };
            var answer = await client.SendAsync(request);
            if (answer.StatusCode == HttpStatusCode.InternalServerError)
                failed.Add($"{route.Verb} {path}{query} {body}");
        }
        return failed;
    }
}
