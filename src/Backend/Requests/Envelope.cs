namespace Lexaloo.Backend;

/// <summary>In what the kit's services wrap their answers.</summary>
internal static class Envelope
{
    public static Reply Around(Reply reply) =>
        reply with
        {
            Value = new Dictionary<string, object?>
            {
                ["success"] = !reply.IsRefusal,
                ["http_code"] = reply.Status,
                ["status_code"] = reply.IsRefusal ? reply.Status : 0,
                [reply.IsRefusal ? "error_data" : "data"] = reply.Value ?? new Dictionary<string, object>(),
            },
        };
}
