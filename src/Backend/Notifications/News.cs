using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Puts the pages that rows describe into the experiment by which clients know them.</summary>
internal sealed class News : IBackendFeature
{
    public void Map(Routes routes) =>
        routes.On<ExperimentShown>(
            static (call, news) =>
            {
                if (news.Experiment == "lxo3_comms_center")
                    news.Variables["configuration"] = JsonConvert.SerializeObject(
                        call.Options.Content.Rows<NewsPage>().Select(page => Write(page, Inbox.FirstDayOf(call)))
                    );
            }
        );

    private static object Write(NewsPage page, DateTimeOffset began)
    {
        var start = began.AddDays(page.Day);
        return new
        {
            feature_id = page.Id,
            template_id = "a",
            header_left = $"news_{page.Id}_bar",
            title_text = $"news_{page.Id}_card",
            image_right = page.Picture,
            cta_type = "screenconfig",
            show_for_payers = true,
            show_for_free = true,
            start_date = start.ToUnixTimeSeconds(),
            end_date = start.AddDays(page.Days).ToUnixTimeSeconds(),
            comms_screen_config = new
            {
                commsHeaderParams = new { headerText = $"news_{page.Id}_bar", headerBackgroundColor = page.Color },
                modules = page.Modules.Select(JObject.FromObject),
            },
        };
    }
}
