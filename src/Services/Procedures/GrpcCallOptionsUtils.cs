using Brisko.Core.Util;
using Grpc.Core;

namespace Brisko.Plenk.Grpc;

public static class GrpcCallOptionsUtils
{
    /// <summary>Gives the channel's deadline to a call without one, unless it is too short to be meant.</summary>
    public static CallOptions WithDeadline(
        CallOptions callOptions,
        GrpcChannelConfiguration config,
        int minimumDeadlineMs
    ) =>
        config.DefaultDeadlineMs <= minimumDeadlineMs || callOptions.Deadline != null
            ? callOptions
            : callOptions.WithDeadline(TimeUtil.CurrentDateTime().AddMilliseconds(config.DefaultDeadlineMs));
}
