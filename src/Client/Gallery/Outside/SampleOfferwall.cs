using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Store;
using Lexaloo.Wire;

namespace Lexaloo.Client.Gallery;

/// <summary>A single offer, which is done as soon as somebody looks at it.</summary>
internal sealed class SampleOfferwall(IQSRService service) : HqxClient(service), IOfferwall
{
    public Task<bool> Connect(HqxId player, bool mayPersonalise) => Task.FromResult(true);

    public Task<bool> Request(string placement) => Task.FromResult(true);

    public Task Show() => Post<EmptyResponse>("offers/done");
}
