using System.Globalization;
using System.Net;
using System.Text;

namespace Lexaloo.Backend;

/// <summary>What goes on in the back end, for whoever develops with it.</summary>
internal sealed class StatusPage : IBackendFeature
{
    private const string Head = """
        <!doctype html><html lang="en"><meta charset="utf-8"><title>Local back end</title>
        <style>
          body { font: 15px/1.4 system-ui; margin: 2em; max-width: 60em }
          table { border-collapse: collapse } td { padding: .1em 1.5em .1em 0; vertical-align: top }
          pre { white-space: pre-wrap }
        </style><h1>Local back end</h1>
        """;

    private Routes _routes = null!;

    public void Map(Routes routes)
    {
        _routes = routes;
        routes.Plain.Get("_local/status", Show, open: true);
    }

    /// <summary>Whoever knows the back end's secret.</summary>
    public static bool IsOpenTo(Call call) => (call.Question.Query("secret") ?? "") == call.Options.Secret;

    private Reply Show(Call call)
    {
        if (!IsOpenTo(call))
            return Reply.Refuse(403);
        var page = new StringBuilder(Head).Append(CultureInfo.InvariantCulture, $"<p>{call.Now:u}</p>");
        var lists = _routes.StatusLists.ConvertAll(static list => (WebUtility.HtmlEncode(list.Title), list.Rows));
        foreach (var (title, _) in lists)
            page.Append(CultureInfo.InvariantCulture, $"<a href=\"#{title}\">{title}</a> &#183; ");
        foreach (var (title, list) in lists)
        {
            page.Append(CultureInfo.InvariantCulture, $"<h2 id=\"{title}\">{title}</h2><table>");
            foreach (var row in list(call))
            {
                var (name, value) = (WebUtility.HtmlEncode(row.Name), WebUtility.HtmlEncode($"{row.Value}"));
                if (row.Details is { } details)
                    name = $"<details><summary>{name}</summary><pre>{WebUtility.HtmlEncode(details)}</pre></details>";
                page.Append(CultureInfo.InvariantCulture, $"<tr><td>{name}</td><td>{value}</td></tr>\n");
            }
            page.Append("</table>");
        }
        return new Reply(200, Encoding.UTF8.GetBytes(page.ToString())) { ContentType = "text/html; charset=utf-8" };
    }
}
