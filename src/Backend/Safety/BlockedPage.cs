using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Lists whom a player has blocked, and lets him end that.</summary>
internal sealed class BlockedPage : IBackendFeature
{
    private const string Path = "pages/blocked";
    private const string Sure = "sure:";

    public void Map(Routes routes)
    {
        routes.Plain.Get(Path, Show);
        routes.Plain.Post(Path, Act, changes: HubletChangedElsewhereResponse.Player);
    }

    /// <summary>Who slips lets nobody in: the first press only asks.</summary>
    private static Reply Act(Call call)
    {
        var action = Page.ActionOf(call);
        if (!action.StartsWith(Sure, StringComparison.Ordinal))
            return Page.With(
                Page.Paragraph(call.Text("blocked_end_ask", NameOf(call, new HqxId(action)))),
                Page.DangerButton(call.Text("blocked_end"), Sure + action)
            );
        Blocks.End(call, new HqxId(action[Sure.Length..]));
        return Show(call);
    }

    private static Reply Show(Call call)
    {
        var blocked = Blocks.BlockedBy(call);
        return blocked.Count == 0
            ? Page.With(Page.Paragraph(call.Text("blocked_nobody")))
            : Page.With([Page.Paragraph(call.Text("blocked_about")), .. blocked.Select(ToRow)]);

        PageBlock ToRow(HqxId player) => Page.Row(NameOf(call, player), call.Text("blocked_end"), $"{player}");
    }

    /// <summary>By another name than then nobody would know him.</summary>
    private static string NameOf(Call call, HqxId player)
    {
        var name = call.Feature<Players>().ShownNameOf(call, player);
        return Blocks.NameAtBlock(call, player) is { } known && known != name
            ? call.Text("blocked_renamed", known, name)
            : name;
    }
}
