/*
 * Parses the event's configuration when it is first asked for, and keeps it until the next
 * response.
 */
using Newtonsoft.Json;

namespace Lexaloo.Events;

public sealed class VadevIdeveChallengeModel : ChallengeModel
{
    private VadevIdeveChallengeConfigData? _config;

    [JsonIgnore]
    public VadevIdeveChallengeConfigData? Config => _config ??= GetChallengeConfigData<VadevIdeveChallengeConfigData>();

    public override void Update(ChallengeResponse response)
    {
        base.Update(response);
        // Otherwise Config would go on giving the old rules.
        _config = null;
    }
}
