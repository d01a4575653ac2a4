using System.Numerics;
using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

internal static class TooltipSamples
{
    [Sample]
    public static void Plain(ModelRoot root) => Show(new Vector2(0, 200), TooltipVerticalPosition.Below, new(), new());

    [Sample]
    public static void WithButton(ModelRoot root) =>
        Show(
            new Vector2(130, -200),
            TooltipVerticalPosition.Above,
            new() { CtaMethod = static () => { }, HasNewFeatureBadge = true },
            new() { Title = Text("goals_hint_title"), CtaText = Text("dialog_ok") }
        );

    [Sample]
    public static void WithPicture(ModelRoot root) =>
        Show(
            new Vector2(-130, 0),
            TooltipVerticalPosition.Below,
            new()
            {
                IconImage = Content.Load<Sprite>("stickers/owl").WaitInPlace(),
                ShowPointer = true,
                PointerStartDelay = 0,
            },
            new() { Title = Text("goals_hint_title") }
        );

    [Sample]
    public static void WithLists(ModelRoot root) =>
        Show(
            new Vector2(0, 200),
            TooltipVerticalPosition.Below,
            new(),
            new() { Title = Text("goals_hint_title") },
            "ui/ListTooltip",
            Lines(("stickers/light-bulb", "word_finder_product"), ("stickers/bullseye", "heat_map_product")),
            LocMain.Key("tab_store"),
            Lines(("pictures/coin", "lxo2_store_iap_coin"))
        );

    [Sample]
    public static void WithPictures(ModelRoot root) =>
        Show(
            new Vector2(0, 200),
            TooltipVerticalPosition.Below,
            new(),
            new() { Title = Text("goals_hint_title") },
            "ui/ImageGridTooltip",
            [
                new ImageCellInfo[]
                {
                    new(new AssetRef<Sprite>("stickers/owl"), "Hoot", "1"),
                    new(new AssetRef<Sprite>("stickers/robot"), "Ada", "12"),
                    new(new AssetRef<Sprite>("pictures/coin")),
                },
            ]
        );

    /// <summary>Shows how a tile is laid.</summary>
    [Sample]
    public static async Task Hand(ModelRoot root)
    {
        root.DialogManager.SpawnDialogWithData<TooltipDialogHelpingHandViewModel>(
            TooltipDialogHelpingHandViewModel.HandAnimation.TapAndDrag,
            () => new Vector3(Display.Width * 0.3f, Display.Height * 0.3f, 0),
            () => new Vector3(Display.Width * 0.6f, Display.Height * 0.6f, 0),
            5f,
            true,
            1f,
            "A"
        );
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    private static TooltipListData[] Lines(params (string Picture, string Text)[] lines) =>
        [
            .. lines.Select(static line => new TooltipListData(
                new AssetRef<Sprite>(line.Picture),
                LocMain.Key(line.Text)
            )),
        ];

    private static void Show(
        Vector2 at,
        TooltipVerticalPosition side,
        CosmeticTooltipSettings look,
        LocalizationTooltipSettings texts,
        string template = "ui/Tooltip",
        params object[] data
    )
    {
        var screen = new SceneObject("Screen");
        screen.Add<Canvas>();
        screen.Add<ScreenCanvasScaler>();
        screen.Add<CanvasRaycaster>();
        var button = Content.Load<SceneObject>("common/SmallButton").WaitInPlace()!.Clone(screen);
        button.Box!.AnchoredPosition = at;
        button.Add<ComponentHighlight>().CreateHighlight();
        var tooltip = Content.Load<SceneObject>(template).WaitInPlace()!.Clone(button).Get<TooltipViewModel>()!;
        tooltip.Initialize(data);
        tooltip.SetViewProperties(
            new FunctionalTooltipSettings { DismissOnTapOutside = true, HighlightItem = button.Place },
            look with
            {
                VerticalPosition = side,
            },
            texts with
            {
                Description = Text("goals_hint"),
            }
        );
        tooltip.StartShowAnimation(BlockerVariant.Dark);
    }

    private static (string Package, string Key) Text(string key) => ("Main", key);
}
