using System.Text.RegularExpressions;

namespace Lexaloo.Tests;

/// <summary>What a view model publishes is there for the player, or for other code.</summary>
public partial class NothingUnshownTest
{
    /// <summary>What is published though nothing shows it, each with its reason.</summary>
    private static readonly string[] Unshown =
    [
        // Screens hear of each change, also while another one is shown.
        "ViewModelBase.IsViewModelStale",
        // Films are as long as they are.
        "VideoPlayerControllerViewModel.ChangePlaybackRate",
        // His own profile opens from the bar above his games.
        "UserViewModel.OnProfilePress",
        // A tile's state is for whoever looks from outside.
        "TileViewModel.IsTileOnBoard",
        // There is room for a picture alone.
        "StickerCellViewModel.Title",
        // Options are told apart by their words.
        "ScrollSelectOptionCellViewModel.Index",
        "ScrollToggleSelectOptionCellViewModel.Index",
        // Whoever looks at a ladder's tab or card knows what it belongs to.
        "SoloChallengeSequenceTabViewModel.SequenceId",
    ];

    /// <summary>Components that work and are tested, but that no screen has. Who changes one sees nothing of it in the game.</summary>
    private static readonly string[] Spare =
    [
        // For whoever builds the game: nothing of it is in a screen.
        "ScreenShot",
        "TallPhoneInitializer",
        "UIBinderViewer",
        // No template needs such a look or movement yet.
        "AnimatorParameterSetter",
        "DropDownOptionsBinder",
        "DropdownItemBroadcaster",
        "GameObjectLayerBinder",
        "MotionCustomEase",
        "ParticleSystemBinder",
        "SpriteGradient",
        "ToggleHapticFeedbackController",
        "ToggleValueChangedEvent",
        "TweenToTarget",
        "UIAnimationController",
        "UIAspectRatioFitterBinder",
        "UIButtonColorBinder",
        "UICanvasBinder",
        "UICanvasEnableSwitchBinder",
        "UIColorLerpBinder",
        "UIDownloadTextureBinder",
        "UIGradientSwitchBinder",
        "UIGradientTxt",
        "UIIDialogWSMParticles",
        "UIObjectLerpBinder",
        "UIParallaxAnimatorBinder",
        "UIParticleBinder",
        "UIParticleRotationBinder",
        "UIParticleShapeScaler",
        "UIResizeToImageBinder",
        "UITextColorLerpBinder",
        "UITextWaveEffect",
        "UIThemedButtonBinder",
        "UIThemedLocBinder",
        "UITimedBindQueueBinder",
        "UVImageScroller",
        "UpdateDelegate",
        // The lists of the game scroll, or show a few things, by other binders.
        "CountLimitSizeProvider",
        "NormalizedScrollableViewModel",
        "ScrollLoopPoolDriver",
        "UIAutoPlayCarouselBinder",
        "UIDeleteChildrenBinder",
        "UILayoutGroupBinder",
        "UILiteScrollEnableSwitchBinder",
        "UIRecyclableGridLayoutBinder",
        "UIScrollLockBinder",
        // Buttons, dialogs and clips name the sounds of the game.
        "AnimationChangeSnapshot",
        "AnimationSoundHandler",
        "PlaySoundSequence",
        "TriggerChangeSnapshot",
        "TriggerSoundBinder",
        "TriggerSoundGroupStop",
        "TriggerSoundStopBinder",
        // ScreenCanvasScaler, ScreenArea and MiddleColumn fit each screen into phones and windows.
        "AdLayoutSettings",
        "CameraCanvasScaler",
        "CanvasCameraSetter",
        "CanvasScalerTabletOverride",
        "ConstrainToCamera",
        "IPadCameraController",
        "KeyboardContentOffset",
        "LexaCanvasScalerController",
        "MeshMaskUI",
        "PreferLayoutGroup",
        "RectToCameraViewport",
        "RectToFullScreenImage",
        "ResolutionToRect",
        "SliderMaskChildAdjustment",
        // Each dialog moves in by SimpleDialogTweenController or one of its own kind.
        "NoDialogTweenController",
        "SecondaryDialogTweenController",
        // CanvasRaycaster and the handlers of single objects are enough for each screen.
        "CullingGraphicRaycaster",
        "DragEventsDetector",
        "GraphicRaycasterRegister",
        "GridGraphicRaycaster",
        // No figure of the game is moved by a rig.
        "RigAnimationController",
        "RigAnimationSequencer",
        "RigHidePlaceHolder",
    ];

    /// <summary>The code without comments, and without names that are only told of.</summary>
    private static readonly Dictionary<string, ILookup<string, string>> Spoken = NothingUnreadTest
        .Code.Where(static file => file.Key.EndsWith(".cs") && !file.Key.Contains("/Samples/"))
        .ToDictionary(
            static file => file.Key,
            static file =>
                Word()
                    .Matches(Unspoken().Replace(file.Value, ""))
                    .Select(static match => match.Value)
                    .ToLookup(static word => word)
        );

    private static readonly ILookup<string, string> Speakers = Spoken
        .SelectMany(static file => file.Value.Select(word => (word.Key, File: file.Key)))
        .ToLookup(static pair => pair.Key, static pair => pair.File);

    internal static readonly (string Name, string Base, string File)[] Classes =
    [
        .. from file in Spoken.Keys
        from match in ClassWithBase().Matches(NothingUnreadTest.Code[file])
        select (match.Groups[1].Value, match.Groups[2].Value, file),
    ];

    private static readonly ILookup<string, string> Heirs = Classes.ToLookup(
        static one => one.Base,
        static one => one.Name
    );

    private static readonly ILookup<string, string> Parents = Classes.ToLookup(
        static one => one.Name,
        static one => one.Base
    );

    private static IEnumerable<string> Clips =>
        Directory.EnumerateFiles(Path.Combine(Repository.Root, "assets/clips"), "*.xml", SearchOption.AllDirectories);

    private static readonly Dictionary<string, string> Templates = NothingUnreadTest
        .Code.Where(static file => file.Key.EndsWith(".xml"))
        .ToDictionary(static file => file.Key["assets/views/".Length..^".xml".Length], static file => file.Value);

    private static readonly Dictionary<string, string[]> WordsOf = Templates.ToDictionary(
        static template => template.Key,
        static template => Word().Matches(template.Value).Select(static match => match.Value).Distinct().ToArray()
    );

    /// <summary>What is written into one template, or makes a variant of it, may lie below its view model.</summary>
    private static readonly ILookup<string, string> Neighbours = Templates
        .SelectMany(static template =>
            Used()
                .Matches(template.Value)
                .SelectMany(match =>
                    new[] { (template.Key, match.Groups[2].Value) }.Concat(
                        match.Groups[1].Value == "base" ? [(match.Groups[2].Value, template.Key)] : []
                    )
                )
        )
        .ToLookup(static pair => pair.Item1, static pair => pair.Item2);

    /// <summary>Whoever uses a template may add to it what listens to its view model.</summary>
    private static readonly ILookup<string, string> Users = Templates
        .SelectMany(static template =>
            Used()
                .Matches(template.Value)
                .Where(static match => match.Groups[1].Value == "template")
                .Select(match => (Used: match.Groups[2].Value, User: template.Key))
        )
        .ToLookup(static pair => pair.Used, static pair => pair.User);

    private static readonly ILookup<string, string> TemplatesWith = WordsOf
        .SelectMany(static template => template.Value.Select(word => (word, template.Key)))
        .ToLookup(static pair => pair.word, static pair => pair.Key);

    [Fact]
    public void Everything_that_a_view_model_publishes_is_shown_or_read()
    {
        // What interfaces ask for, and what clips call.
        var asked = Spoken
            .Where(static file => Interface().IsMatch(NothingUnreadTest.Code[file.Key]))
            .SelectMany(static file => file.Value.Select(static word => word.Key))
            .Concat(
                Clips
                    .SelectMany(static file => Word().Matches(File.ReadAllText(file)))
                    .Select(static word => word.Value)
            )
            .Append(nameof(IDisposable.Dispose))
            .ToHashSet();
        var members = (
            from model in WithHeirs("ViewModelBase").ToHashSet()
            from one in Classes
            where one.Name == model
            from match in Member().Matches(NothingUnreadTest.Code[one.File])
            select (Model: model, one.File, Name: match.Groups[1].Value)
        )
            .Distinct()
            .ToList();
        var owners = members.ToLookup(static member => member.Name, static member => member.Model);
        var unshown = (
            from model in members.GroupBy(static member => member.Model)
            let family = WithHeirs(model.Key).ToHashSet()
            let shown = WordsShownBy(family)
            let friends = family.SelectMany(static name => Speakers[name]).ToHashSet()
            from member in model
            where !asked.Contains(member.Name) && !shown.Contains(member.Name)
            // Others may reach it without naming its class, unless they mean that of another one.
            let isOnly = owners[member.Name].Distinct().Count() == 1
            where !isOnly || !TemplatesWith[member.Name].Any()
            where
                !Speakers[member.Name]
                    .Any(file =>
                        file == member.File ? Spoken[file][member.Name].Skip(1).Any() : isOnly || friends.Contains(file)
                    )
            select $"{member.Model}.{member.Name}"
        ).ToList();
        var (news, old) = (unshown.Except(Unshown).ToList(), Unshown.Except(unshown).ToList());
        Assert.True(news.Count == 0, "Nothing shows or reads:\n" + string.Join('\n', news));
        Assert.True(old.Count == 0, "No longer unread, so it goes from the list:\n" + string.Join('\n', old));
    }

    [Fact]
    public void Every_component_is_in_a_template_or_made_by_code()
    {
        var spare = (
            from name in WithHeirs("Component").ToHashSet()
            where !TemplatesWith[name].Any()
            where !Speakers[name].Except(Classes.Where(one => one.Name == name).Select(static one => one.File)).Any()
            select name
        ).ToList();
        var (news, old) = (spare.Except(Spare).ToList(), Spare.Except(spare).ToList());
        Assert.True(news.Count == 0, "In no screen:\n" + string.Join('\n', news));
        Assert.True(old.Count == 0, "Used now, so it goes from the list:\n" + string.Join('\n', old));
    }

    /// <summary>Those that a template names, and what they are made of.</summary>
    internal static HashSet<string> ClassesIn(string template)
    {
        var found = Word().Matches(template).Select(static match => match.Value).ToHashSet();
        var left = new Queue<string>(found);
        while (left.TryDequeue(out var name))
            foreach (var one in Parents[name])
                if (found.Add(one))
                    left.Enqueue(one);
        return found;
    }

    private static IEnumerable<string> WithHeirs(string name) => Heirs[name].SelectMany(WithHeirs).Prepend(name);

    private static HashSet<string> WordsShownBy(HashSet<string> models)
    {
        var found = models.SelectMany(static model => TemplatesWith[model]).ToHashSet();
        var users = found.SelectMany(static template => Users[template]).ToList();
        var left = new Queue<string>(found);
        while (left.TryDequeue(out var template))
            foreach (var next in Neighbours[template])
                if (Templates.ContainsKey(next) && found.Add(next))
                    left.Enqueue(next);
        return [.. found.Concat(users).SelectMany(static template => WordsOf[template])];
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    [GeneratedRegex(@"//.*|NotifyPropertyChanged\(nameof\(\w+\)\)")]
    private static partial Regex Unspoken();

    [GeneratedRegex(
        @"^(?:public |internal )?(?:sealed |abstract |partial )*class (\w+)[^:{;]*:\s*(\w+)",
        RegexOptions.Multiline
    )]
    private static partial Regex ClassWithBase();

    [GeneratedRegex(@"\binterface \w")]
    private static partial Regex Interface();

    [GeneratedRegex("""\b(template|base)="([^"@]+)["]""")]
    private static partial Regex Used();

    [GeneratedRegex(
        @"^    public (?!override|sealed override|class|enum|record|const|event)[^=({;\n]*?(\w+)(?=\s*(?:=>|\{|\(|$))",
        RegexOptions.Multiline
    )]
    private static partial Regex Member();
}
