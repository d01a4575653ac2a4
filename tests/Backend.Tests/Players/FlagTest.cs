using Google.Protobuf;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class FlagTest : IDisposable
{
    private readonly LocalBackend _backend = LocalBackend.Start(
        new BackendOptions
        {
            Content = new BackendContent(path =>
                path == "packed/backend-rows.json"
                    ? new MemoryStream(
                        System.Text.Encoding.UTF8.GetBytes(
                            BackendRows.Write([
                                new FlagGift { Flag = FtueFlagType.TileFreeze, Package = "lxo2_store_ftue" },
                            ])
                        )
                    )
                    : TestContent.Backend.Open(path)
            ),
        }
    );

    [Fact]
    public async Task A_flag_that_brings_something_is_known_before_and_brings_it_once()
    {
        using var ann = new Phone(_backend);
        await ann.Play();
        var before = Assert.Single((await Ask(ann, HttpMethod.Get, "ftue", ProtoGetFtueFlagsResponse.Parser)).Flags);
        Assert.Equal(
            (FtueFlagType.TileFreeze, FtueFlagState.Unassigned, true),
            (before.Type, before.State, before.IsGrant)
        );

        Assert.Equal(100u, (await Set(ann, FtueFlagState.Granted)).GrantedProducts[Wallet.Coins]);
        Assert.Empty((await Set(ann, FtueFlagState.FtueComplete)).GrantedProducts);

        // The same on another device, which hasn't heard of it.
        var again = await Set(ann, FtueFlagState.Granted);
        Assert.Empty(again.GrantedProducts);
        Assert.Equal(FtueFlagState.FtueComplete, Assert.Single(again.FailedFlags).State);
        _backend.Do(call => Assert.Equal(100, call.Feature<Wallet>().Count(call, new HqxId(1100), Wallet.Coins)));
    }

    [Fact]
    public async Task Only_features_that_there_are_can_be_unlocked()
    {
        using var ann = new Phone(_backend);
        await ann.Play();
        await Set(
            ann,
            FtueFlagState.Granted,
            """[{"feature_name":2,"seen":true},{"feature_name":123456,"seen":true}]"""
        );
        var flags = await Ask(ann, HttpMethod.Get, "ftue", ProtoGetFtueFlagsResponse.Parser);
        Assert.Equal(FeatureName.Chat, Assert.Single(flags.Features).FeatureName);
    }

    public void Dispose() => _backend.Dispose();

    private Task<ProtoPostFtueFlagsGrantResponse> Set(Phone phone, FtueFlagState state, string features = "null") =>
        Ask(
            phone,
            HttpMethod.Post,
            "ftue/grant",
            ProtoPostFtueFlagsGrantResponse.Parser,
            $$"""{"flags":[{"type":1,"state":{{(int)state}}}],"feature_flags":{{features}}}"""
        );

    private async Task<T> Ask<T>(Phone phone, HttpMethod method, string path, MessageParser<T> parser, string body = "")
        where T : IMessage<T>
    {
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(method, $"{_backend.Address}hqx/{path}");
        request.Headers.Add("Authorization", $"token {phone.Client.Session!.Token}");
        request.Content = new StringContent(body);
        var answer = await client.SendAsync(request, TestContext.Current.CancellationToken);
        return parser.ParseFrom(await answer.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken));
    }
}
