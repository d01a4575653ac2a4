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
            new() { Title = Text("dialog_error_title"), CtaText = Text("dialog_ok") }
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
            new() { Title = Text("dialog_error_title") }
        );

    [Sample]
    public static void WithLists(ModelRoot root) =>
        Show(
            new Vector2(0, 200),
            TooltipVerticalPosition.Below,
            new(),
            new() { Title = Text("update_available_title") },
            "ui/ListTooltip",
            Lines("stickers/owl", "stickers/robot"),
            LocMain.Key("dialog_error_title"),
            Lines("pictures/coin")
        );

    [Sample]
    public static void WithPictures(ModelRoot root) =>
        Show(
            new Vector2(0, 200),
            TooltipVerticalPosition.Below,
            new(),
            new() { Title = Text("update_available_title") },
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

    private static TooltipListData[] Lines(params string[] pictures) =>
        [
            .. pictures.Select(static picture => new TooltipListData(
                new AssetRef<Sprite>(picture),
                LocMain.Key("update_available_title")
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
                Description = Text("dialog_error_body"),
            }
        );
        tooltip.StartShowAnimation(BlockerVariant.Dark);
    }

    private static (string Package, string Key) Text(string key) => ("Main", key);
}
