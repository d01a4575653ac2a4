using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Lists whom a player has blocked, and lets him end that.</summary>
internal sealed class BlockedPage : IBackendFeature
{
    private const string Path = "pages/blocked";

    public void Map(Routes routes)
    {
        routes.Plain.Get(Path, Show);
        routes.Plain.Post(Path, Unblock, changes: HubletChangedElsewhereResponse.Player);
    }

    private static Reply Unblock(Call call)
    {
        Blocks.End(call, new HqxId(Page.ActionOf(call)));
        return Show(call);
    }

    private static Reply Show(Call call)
    {
        var blocked = Blocks.BlockedBy(call);
        return blocked.Count == 0
            ? Page.With(Page.Paragraph(call.Text("blocked_nobody")))
            : Page.With([Page.Paragraph(call.Text("blocked_about")), .. blocked.Select(ToRow)]);

        PageBlock ToRow(HqxId player) => Page.Row(NameOf(player), call.Text("blocked_end"), $"{player}");

        // By another name than then nobody would know him.
        string NameOf(HqxId player)
        {
            var name = call.Feature<Players>().ShownNameOf(call, player);
            return Blocks.NameAtBlock(call, player) is { } known && known != name
                ? call.Text("blocked_renamed", known, name)
                : name;
        }
    }
}
