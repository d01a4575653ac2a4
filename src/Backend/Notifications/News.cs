using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Puts the pages and dialogs that rows describe into the experiments by which clients know them.</summary>
internal sealed class News : IBackendFeature
{
    // A client asks for the dialogs of its language. Their texts are the game's, so all are the same.
    private static readonly string[] Languages = ["en", "de", "es", "fr", "gb", "it", "pt"];

    public void Map(Routes routes) => routes.On<ExperimentShown>(Show);

    private static void Show(Call call, ExperimentShown shown)
    {
        var content = call.Options.Content;
        if (shown.Experiment == "lxo3_comms_center")
            shown.Variables["configuration"] = JsonConvert.SerializeObject(
                content.Rows<NewsPage>().Select(page => Write(page, Inbox.FirstDayOf(call)))
            );
        else if (shown.Experiment == "lxo3_inapp_dialogs")
        {
            var dialogs = JsonConvert.SerializeObject(
                from dialog in content.Rows<NewsDialog>()
                where dialog.Package is null || Packages.LastTime(call, dialog.Package) is null
                select Write(dialog, Inbox.FirstDayOf(call))
            );
            foreach (var language in Languages)
                shown.Variables[$"dialogs_{language}"] = dialogs;
        }
    }

    private static InAppDialogData Write(NewsDialog dialog, DateTimeOffset began)
    {
        var start = began.AddDays(dialog.Day);
        return new()
        {
            Identifier = dialog.Id,
            BackgroundImage = dialog.Picture,
            HeaderText = $"news_{dialog.Id}_title",
            MessageText = $"news_{dialog.Id}_text",
            CtaButtonText = $"news_{dialog.Id}_button",
            CtaButtonLink = dialog.Link,
            ScheduleStart = $"{start:u}",
            ScheduleFinish = $"{start.AddDays(dialog.Days):u}",
        };
    }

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
